using CSV;

namespace Zell.Scene;

/// <summary>A chest on a map that the battle server keeps in step.</summary>
// The rest is not built yet.
public sealed partial class BattleChestUnit : FixedUnit
{
    public enum State
    {
        Normal = 0,
        Opening = 1,
        Opened = 2,
    }

    public State CurState { get; private set; }

    public CSVMapCollectPoint? CollectData { get; set; }

    public void FinishOpen() => ChangeOpenState(State.Opened);

    public void AbortOpen() => ChangeOpenState(State.Normal);

    /// <summary>Only the server closes an opened chest.</summary>
    public void ChangeOpenState(State s)
    {
        if (CurState != State.Opened)
            CurState = s;
    }
}

using CSV;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>A box in a raided home. Unless it needs no tool, its lock has to be picked.</summary>
public sealed class NetHomeRobBox(long srl, CSVHomeBuildModel model, int cellId, int ori, int color)
    : NetHomeBuildBox(srl, model, cellId, ori, color)
{
    public bool IsOpened { get; private set; } = model is { sInitialItem.Length: > 1, iUnlockerID: <= 0 };

    /// <summary>The picks that have broken in its lock.</summary>
    public int BrokenPicks { get; private set; }

    public void OnPickBroken() => BrokenPicks++;

    public void OnOpened() => IsOpened = true;

    public override void StartInteract()
    {
        if (ModelData is { iUnlockerID: < 1, sInitialItem: "" })
            return;

        if (IsOpened)
            Post(UIMsg.MsgCode.OnOpenBuildBox, BuildSrl);
        else
            Post(UIMsg.MsgCode.StartUnlockNpcHomeBox, this);
    }
}

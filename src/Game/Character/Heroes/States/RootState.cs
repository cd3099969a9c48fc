namespace Zell.Character.Battle.Player.Hero;

/// <summary>Holds the states of a hero, and knows which one runs.</summary>
public sealed class RootState
{
    readonly Dictionary<EHeroState, AbstractSingleState> m_dic = [];

    /// <summary>Null while one state gives way to the next.</summary>
    public AbstractSingleState? CurrState { get; private set; }

    public void Add(AbstractSingleState state) => m_dic.Add(state.Kind, state);

    public void Switch(EHeroState state)
    {
        var left = CurrState;
        CurrState = null;
        left?.Exit();
        CurrState = m_dic.GetValueOrDefault(state);
        CurrState?.Enter();
    }

    /// <summary>Takes a step, and answers which state should take over from the one that runs after it.</summary>
    public EHeroState? Update()
    {
        CurrState?.Update();
        return CurrState?.CheckFunc();
    }
}

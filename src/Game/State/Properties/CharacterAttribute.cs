using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The attributes of one character by their numbers. What was never set is 0.</summary>
public sealed class CharacterAttribute
{
    readonly Dictionary<int, float> m_attr_dict = [];

    public float MoveSpeed
    {
        get => this[EAttrType.Speed];
        set => this[EAttrType.Speed] = value;
    }

    public float CurHP
    {
        get => this[EAttrType.Hp];
        set => this[EAttrType.Hp] = value;
    }

    public float MaxHP
    {
        get => this[EAttrType.HpMAx];
        set => this[EAttrType.HpMAx] = value;
    }

    public float TurnSpeed
    {
        get => this[EAttrType.RotateSpeed];
        set => this[EAttrType.RotateSpeed] = value;
    }

    public float Infect
    {
        get => this[EAttrType.Infect];
        set => this[EAttrType.Infect] = value;
    }

    public float this[int kind]
    {
        get => m_attr_dict.GetValueOrDefault(kind);
        set => m_attr_dict[kind] = value;
    }

    public float this[EAttrType kind]
    {
        get => this[(int)kind];
        set => this[(int)kind] = value;
    }

    /// <summary>Takes what the server tells; what it doesn't mention stays. A change of infection is shown over the main player.</summary>
    public void Refresh(IList<PBAttrValue> data)
    {
        foreach (var item in data)
        {
            if (item.type == (int)EAttrType.Infect)
                ShowInfection(item.value - Infect);
            this[item.type] = item.value;
        }

        Limit(data);
    }

    /// <summary>Takes what the server tells of a hero. The hit points of a living hero don't become 0 this way.</summary>
    public void RefreshHero(IList<PBAttrValue> data)
    {
        foreach (var item in data)
        {
            if (item.type != (int)EAttrType.Hp || item.value != 0 || !m_attr_dict.ContainsKey(item.type))
                this[item.type] = item.value;
        }

        Limit(data);
    }

    /// <summary>Takes values of the game's tables as they are.</summary>
    public void RefreshCsv(List<(int, float)> data)
    {
        foreach (var (kind, value) in data)
            this[kind] = value;
    }

    void Limit(IList<PBAttrValue> data)
    {
        foreach (var item in data)
            LimitValue(item.type);
    }

    void LimitValue(int kind)
    {
        switch ((EAttrType)kind)
        {
            case EAttrType.Hp:
                CurHP = MathF.Max(0, m_attr_dict.ContainsKey((int)EAttrType.HpMAx) ? MathF.Min(CurHP, MaxHP) : CurHP);
                break;
            case EAttrType.HungerMax or EAttrType.BrainMax or EAttrType.ThirstyMax:
                this[kind] = MathF.Max(0, this[kind]);
                break;
        }
    }

    static void ShowInfection(float change)
    {
        if (change != 0 && SceneUnitContainer.MainPlayer is { } player)
            WyxGameService.messageBus.Post(BuffManager.CreateDamageDisplay(player, (int)change, UIFloatTextMsg.EUITextMsgCode.Infect));
    }
}

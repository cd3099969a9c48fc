using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The bubble of another player. It hangs above his name.</summary>
public sealed class NetPlayerChatBubbleCtrl(SceneObject parent, Camera? uiCamera) : NetPlayerChatBubbleBaseCtrl(parent, uiCamera)
{
    public static bool IsValidUnit(int unitSrl) => SceneUnitContainer.GetUnit<NetPawn>(unitSrl) is not null;

    public void Reset(int unitSrl) => UnitSrl = unitSrl;

    protected override float GetBubbleY() => 60;
}

/// <summary>The player's own bubble. It makes room for the signs of his needs.</summary>
public sealed class MainPlayerChatBubbleCtrl : NetPlayerChatBubbleBaseCtrl
{
    /// <summary>Below this part of a bar, a need shows over the head.</summary>
    const float Needy = 0.3f;

    public MainPlayerChatBubbleCtrl(SceneObject parent, Camera? uiCamera) : base(parent, uiCamera) => myRoot.Name = "MainPlayerChatBubble";

    public override void RefreshChatWord(ChatBubbleData data)
    {
        UnitSrl = data.mUnitSrl;
        base.RefreshChatWord(data);
    }

    /// <summary>What a place makes him say comes only once, so that goes first.</summary>
    public override void OnUpdate()
    {
        if (Voices.Current.IsHeard(Voice.Remark) || (IsIdle && Voices.Current.IsHeard(Voice.Fight)))
            Show(false);
        else
            base.OnUpdate();
    }

    protected override float GetBubbleY() =>
        NetData.Instance.MainPlayerData is { csvData: var role } player
        && (player.CurBrain < Needy * role.iMaxBrain || player.CurHunger < Needy * role.iMaxHunger
            || player.CurThirsty < Needy * role.iMaxThirsty)
            ? 90
            : 20;
}

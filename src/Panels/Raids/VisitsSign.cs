using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Stands below the hour while there is something to read about who has been at the player's home.</summary>
sealed class VisitsSign : INUICtrl
{
    readonly SceneObject self;

    public VisitsSign(SceneObject root)
    {
        self = root;
        root.Get<Button>()!.Clicked = static () => Post(UIMsg.MsgCode.OpenHomeAttackRecords, NetData.Instance.UnreadVisits);
    }

    public void OnUpdate() => self.SetActive(NetData.Instance is { UnreadVisits: not null, MainPlayerData.IsHome: true });
}

using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Stands below the hour while there is something to read about who has been at the player's home.</summary>
sealed class VisitsSign : INUICtrl
{
    /// <summary>The height of the button above it which calls the next ones in.</summary>
    const float Step = 36;

    readonly SceneObject self;
    readonly Vector3 place;

    public VisitsSign(SceneObject root)
    {
        self = root;
        place = root.Transform.LocalPosition;
        root.Get<Button>()!.Clicked = static () => Post(UIMsg.MsgCode.OpenHomeAttackRecords, NetData.Instance.UnreadVisits);
    }

    public void OnUpdate()
    {
        var isShown = NetData.Instance is { UnreadVisits: not null, MainPlayerData.IsHome: true };
        self.SetActive(isShown);
        if (isShown)
            self.Transform.LocalPosition = NetData.Instance.ZWaveState is { CanBeCalled: true } ? place - Vector3.UnitY * Step : place;
    }
}

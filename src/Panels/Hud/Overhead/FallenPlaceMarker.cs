using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Points to what the player or a friend has lost by his death on this shared map, while it is out of sight.</summary>
sealed class FallenPlaceMarker(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    const string Bag = "UI/Texture/ItemIcon/backpack";

    static readonly Color friendly = new(0.56f, 0.75f, 0.42f);

    PosMarker? own;
    PosMarker? friends;

    static NetData State => NetData.Instance;

    static Vector3? Sought =>
        State is { FallenAt: { } fallen, MainPlayerData: { } player } && player.RoleZombieMapIdLst.Contains(player.CurMapId)
            ? Unseen(fallen)
            : null;

    static Vector3? SoughtByFriend => State.FriendFallenAt is { } fallen ? Unseen(fallen) : null;

    public void OnUpdate()
    {
        Point(ref own, Sought, Tools.ParseColor(LocalData.Instance.Globals.RoleZombieMapLevelIconColor));
        Point(ref friends, SoughtByFriend, friendly);
    }

    /// <summary>From some places the things of the fallen are brought to the way in, or somebody has taken them.</summary>
    static Vector3? Unseen(FallenPlace fallen) => State.MainPlayerData?.CurMapCfg?.sMapRes == fallen.Scene
        && UdpUnitWrapper.LiesAnythingAt(fallen.Place) && !Tools.IsInViewport(fallen.Place) ? fallen.Place : null;

    void Point(ref PosMarker? marker, Vector3? place, Color color)
    {
        if (place is not null)
            marker ??= PosMarker.InField(uiRoot, uiCamera, color, Bag).Leading();
        marker?.Follow(place);
    }
}

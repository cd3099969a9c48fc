using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Points to what the player has lost by his death on this shared map, while it is out of sight.</summary>
sealed class FallenPlaceMarker(SceneObject uiRoot, Camera? uiCamera) : INUICtrl
{
    PosMarker? marker;

    static Vector3? Sought =>
        NetData.Instance is { FallenAt: { } fallen, MainPlayerData: { } player } && player.CurMapCfg?.sMapRes == fallen.Scene
        && player.RoleZombieMapIdLst.Contains(player.CurMapId) && !Tools.IsInViewport(fallen.Place)
            ? fallen.Place
            : null;

    public void OnUpdate()
    {
        var place = Sought;
        if (place is not null && marker is null)
        {
            var globals = LocalData.Instance.Globals;
            marker = PosMarker.InField(
                uiRoot, uiCamera, Tools.ParseColor(globals.RoleZombieMapLevelIconColor), globals.RoleZombieMapLevelIconPath);
        }

        marker?.Follow(place);
    }
}

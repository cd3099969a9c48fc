using Zell.Scene;

namespace Zell.Character;

/// <summary>Also sets off for the map for which the player needed the stamina.</summary>
public sealed class PlayerBuyPowerNMapMoveCallback(int mapId, int mountId, int gold, bool isGoldBuy = true)
    : PlayerBuyPowerCallback(gold, isGoldBuy)
{
    public override void Run()
    {
        base.Run();
        MainMapSceneContainer.RequestMove(mapId, mountId);
        StartWait();
    }
}

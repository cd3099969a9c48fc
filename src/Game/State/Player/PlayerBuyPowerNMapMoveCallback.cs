using Wyx.Services;
using Zell.Messages;
using Zell.Network;

namespace Zell.Character;

/// <summary>Also sets off for the map for which the player needed the stamina.</summary>
public sealed class PlayerBuyPowerNMapMoveCallback(int mapId, int mountId, int gold, bool isGoldBuy = true)
    : PlayerBuyPowerCallback(gold, isGoldBuy)
{
    public override void Run()
    {
        base.Run();
        NetworkManager.Instance.MapProxy?.ProtoMapMoveRequest(new() { goMapId = mapId, walkType = mountId });
        WyxGameService.messageBus.Post(UIMsg.NetWait_START);
    }
}

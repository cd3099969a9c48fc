using Game.ServerCore.pb;
using Zell.Network;

/// <summary>Sends requests to the logic server.</summary>
public sealed class LogicSender(IPacketSender sender) : NodeModuleProxy(sender)
{
    public void C2SHeroTreat(long heroNetSrl) => C2SHeroTreat(new C2SHeroTreat { targetId = heroNetSrl });
}

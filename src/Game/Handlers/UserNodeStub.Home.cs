using Game.ServerCore.pb;
using Zell.GameData;

namespace Zell.Network;

partial class UserNodeStub
{
    static void TakeHome(ProtoEnterMapResponse ret)
    {
        State.MyHomeData = new MyNetHomeLand(State.MainPlayerData!.PlayerId, 0);
        State.MyHomeData.ResetBuildings(ret.homeBuildings);
    }
}

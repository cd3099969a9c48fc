using Game.ServerCore.pb;
using Zell.GameData;

namespace Zell.Network;

partial class UserNodeStub
{
    static void TakeDrawings(ProtoEnterMapResponse ret) => State.MainPlayerData!.Drawing = new NetDrawing(ret.drawings);
}

using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

partial class BaseMapInfoCtrl
{
    /// <summary>Looks for a new team for a dungeon once the player has left his old one.</summary>
    public sealed class UICallBack(int map) : UIResponseCallBack
    {
        public int mapId { get; } = map;

        public static void LeaveAndSearch(int mapId)
        {
            NetworkManager.Instance.UIResponseCallBack = new UICallBack(mapId);
            NetworkManager.Instance.LoginProxy?.ProtoOutTeamRequest(new());
            EndWait();
        }

        public void Run()
        {
            NetData.Instance.AllTeamMapStateDatas?.ClearDungeon(mapId);
            NetworkManager.Instance.LoginProxy?.ProtoSearchTeamRequest(new() { dungeonId = mapId });
        }

        public void Run(List<ProtoGentesMember> members)
        {
        }
    }
}

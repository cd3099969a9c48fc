using CSV;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The rest room, where those of the player's people wait whom he doesn't play.</summary>
public sealed class NetHomeBuildCouch(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public HashSet<int> UnlockedRoles { get; } = [];

    public HashSet<int> RestRoles { get; } = [];

    public void InitRoleList(ProtoHomeRestRoomFunction info)
    {
        RestRoles.Clear();
        RestRoles.UnionWith(info.restRoles.Select(role => role.roleId));
        UnlockedRoles.UnionWith(info.unlockedRoles);
    }

    public override void StartInteract()
    {
        if (IsInOwnHome)
            Open(UIMsg.MsgCode.OnOpenCouch, BuildSrl);
    }
}

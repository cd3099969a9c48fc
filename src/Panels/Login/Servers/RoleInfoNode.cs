using Engine;
using NetFileUtils;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A role of the player and the server on which it lives.</summary>
public sealed class RoleInfoNode(SceneObject root) : InfoNode<GameRoleInfo>(root)
{
    GameServerInfo? mServerData;

    private protected override void Show(GameRoleInfo role)
    {
        mServerData = NetFileMgr.ServerList?.Find(server => server.ServerID == role.ServerID);
        MarkLast(role.ServerID);
        mRoleIcon.Picture =
            ResourceManager.Instance.UIAsset?.GetSprite(TextFormat.Fill(PathDef.ServerListPath.RoleIcon, Math.Max(1, role.RoleModelId)));
        mRoleIcon.Object.Find<Label>("name").Plain = role.RoleName;
        mRoleIcon.Object.Find<Label>("level").Text = LevelTexts.Of(role.RoleLevel);
        mServerName.Text = mServerData?.ServerName ?? "";
    }

    private protected override void Choose(GameRoleInfo role)
    {
        if (mServerData is not null)
        {
            ServerChoice.Take(mServerData);
            return;
        }

        ServerChoice.Clear();
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.ShowTipMsg, "未找到对应服务器"));
    }
}

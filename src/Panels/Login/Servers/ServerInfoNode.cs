using System.Globalization;
using Engine;
using NetFileUtils;
using Zell.AssetLoad;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A server, how full it is, and the role that the player has there.</summary>
public sealed class ServerInfoNode(SceneObject root) : InfoNode<GameServerInfo>(root)
{
    static readonly string[] mColorStr = ["ffffff", "77e15a", "f0c55c", "f14949"];
    static readonly string[] mStateStr = ["维护", "空闲", "拥挤", "爆满"];

    private protected override void Show(GameServerInfo server)
    {
        SetRoleInfo(server);
        mServerName.Text = server.ServerName;
        var isKnown = int.TryParse(server.ServerStatus, CultureInfo.InvariantCulture, out var state) && (uint)state < mStateStr.Length;
        mUIRoot.Find<Label>("ServerState").Text = isKnown ? $"[{mColorStr[state]}]{mStateStr[state]}[-]" : "";
        MarkLast(server.ServerID);
    }

    private protected override void Choose(GameServerInfo server) => ServerChoice.Take(server);

    void SetRoleInfo(GameServerInfo server)
    {
        var role = NetFileMgr.RoleInfoLst?.Find(role => role.ServerID == server.ServerID);
        mRoleIcon.Object.SetActive(role is not null);
        if (role is null)
            return;

        mRoleIcon.Picture =
            ResourceManager.Instance.UIAsset?.GetSprite(TextFormat.Fill(PathDef.ServerListPath.RoleIcon1, Math.Max(1, role.RoleModelId)));
        mRoleIcon.Object.Find<Label>("name").Plain = role.RoleName;
    }
}

using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Network;

/// <summary>Handles what the logic server sends. Each topic has a file of its own.</summary>
public sealed partial class UserNodeStub : CompanyStub
{
    static NetData State => NetData.Instance;

    static LocalData Tables => LocalData.Instance;

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>What lacks a field never reaches its handler, which would leave the game's state half-changed.</summary>
    public override T Deserialize<T>(Stream s) => RequiredFields.Check(base.Deserialize<T>(s));

    protected override void OnProtoLogicPingResponse(PBCMD code, ProtoLogicPingResponse ret) =>
        NetworkManager.Instance.OnHeartbeatBack(ESocketCode.Logic, ret.svrDttm);

    protected override void OnS2CApplyEnterMap(PBCMD code, S2CApplyEnterMap ret) =>
        NetworkManager.Instance.CreateAndConnectBattleClient(ret);

    protected override void OnProtoNoticeMessageResponse(PBCMD code, ProtoNoticeMessageResponse ret) => ServerNotice.Show(ret);

    /// <summary>Does what a panel wanted done with the answer.</summary>
    static void RunItemCallback(ProtoMessage answer) => NetworkManager.Instance.RunItemCallback(answer);

    /// <summary>Does so only for a panel that waits for just this answer.</summary>
    static void RunAwaiting(ProtoMessage answer)
    {
        if (NetworkManager.Instance.Awaits(answer))
            RunItemCallback(answer);
    }

    static void PlaySound(string path) => ResourceManager.Instance.LoadInstance(new UISoundClipLoadReq(path, null, int.MaxValue));
}

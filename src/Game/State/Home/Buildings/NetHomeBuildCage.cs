using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>A cage that holds another player for a while.</summary>
public sealed class NetHomeBuildCage : NetHomeBuild
{
    double mfDataRecvTime;
    int mnSvrCdTime;

    public NetHomeBuildCage(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori) =>
        SlashItem = ReadParam(2, "家园Cage").ElementAtOrDefault(1);

    public ProtoBasePlayerInfo? Prisoner { get; private set; }

    /// <summary>Seconds until the prisoner is free.</summary>
    public int TimeLeft => SecondsLeft(mnSvrCdTime, mfDataRecvTime);

    /// <summary>The item with which the prisoner is hit.</summary>
    public int SlashItem { get; }

    public void InitData(ProtoHomeCageFunction? info)
    {
        if (info is not null)
        {
            Prisoner = info.otherPlayerInfo;
            mnSvrCdTime = info.cdTime;
            mfDataRecvTime = Time.Real;
        }
    }

    public void UpdatePrisoner()
    {
        if (TimeLeft < 1)
            HomeSceneContainer.UpdateBuildState(BuildSrl);
    }

    public override void StartInteract()
    {
        if (!IsInOwnHome)
            return;

        PlayInteractiveSound();
        if (Prisoner is null)
            ShowTip("txt_homecage_no_prisoner");
        else if (TimeLeft >= 1 && NetData.Instance.GetStockCount(SlashItem) > 0)
            Post(CharacterMsg.MsgCode.OnCageBuildSlash, this);
        else if (TimeLeft >= 1)
            ShowTip("txt_no_slash_cage_item");
    }
}

using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The line of a merchant at the home, and a marker that leads to him for a while, until the player has seen him.</summary>
public sealed class NUIMerchantEvtTalk : NUINpcEvtTalk
{
    /// <summary>Seconds after which the marker has been understood.</summary>
    const float MarkerTime = 15;

    readonly IHomeMerchant mDataProvider;

    /// <summary>The player has met him before, so he needn't say who he is.</summary>
    readonly bool isKnown;
    PosMarker? mPosMarker;
    float markerLeft = MarkerTime;

    public NUIMerchantEvtTalk(SceneObject uiRoot, Camera? uiCamera, IHomeMerchant merchant) : base(uiRoot, uiCamera)
    {
        mDataProvider = merchant;
        isKnown = SmallTalk.Current.Knows(merchant.NpcProperty?.CsvGenerator?.iConfigID ?? 0);
        Reset();
    }

    public override int TargetUnitSrl => mDataProvider.NpcProperty?.UnitSrl ?? 0;

    public override string CurLine =>
        mDataProvider.NpcProperty is not { } npc ? "" : mDataProvider.IsCompleted ? npc.SpeakLine2 : npc.SpeakLine1;

    protected override bool IsPassing => true;

    protected override float ReadingTime => isKnown ? -1 : base.ReadingTime;

    public void Reset()
    {
        if (mDataProvider.NpcProperty is null)
            myRoot.SetActive(false);
        else
            SetContent(CurLine);
    }

    /// <summary>Nor does he tell it once he has said something else.</summary>
    protected override bool IsInterrupted(CharacterCombat? talker) => talker?.SpeaksUntil > 0;

    protected override void OnUpdateContent(CharacterCombat? npc)
    {
        var isInSight = npc is not null && Tools.IsInViewport(npc.Position);
        if (isInSight)
            markerLeft = 0;
        if (npc is null || isInSight || markerLeft <= 0 || SleepersSun.IsSleeping)
        {
            mPosMarker?.SetActive(false);
        }
        else if (mDataProvider.UseMarker)
        {
            markerLeft -= Time.Delta;
            (mPosMarker ??= MakeMarker()).Follow(npc.Position);
        }
    }

    /// <summary>A click on it means the merchant himself.</summary>
    PosMarker MakeMarker()
    {
        var marker = PosMarker.InField(myRoot.Parent!, mUICam, mDataProvider.MarkerColor, mDataProvider.NpcProperty?.GetNpcLogo());
        marker.onClicked = () => Post(UIMsg.MsgCode.WalkToPlace, mDataProvider);
        return marker;
    }
}

/// <summary>Gives each merchant who comes to the home one bubble.</summary>
public sealed class NMerchantEvtTalkMgr(SceneObject uiRoot, Camera? uiCamera) : INUICtrlMsg
{
    readonly Dictionary<int, NUIMerchantEvtTalk> mTalks = [];

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.AddMerchantTalk, Data: IHomeMerchant { NpcProperty: { } npc } merchant }
            && !mTalks.ContainsKey(npc.UnitSrl))
            mTalks[npc.UnitSrl] = new NUIMerchantEvtTalk(uiRoot, uiCamera, merchant);
    }

    public void OnUpdate()
    {
        foreach (var talk in mTalks.Values)
            talk.OnUpdate();
    }
}

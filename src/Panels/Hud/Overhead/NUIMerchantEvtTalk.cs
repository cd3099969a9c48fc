using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The line of a merchant at the home, and a marker that leads to him while he is out of the picture.</summary>
public sealed class NUIMerchantEvtTalk : NUINpcEvtTalk
{
    readonly IHomeMerchant mDataProvider;
    PosMarker? mPosMarker;

    public NUIMerchantEvtTalk(SceneObject uiRoot, Camera? uiCamera, IHomeMerchant merchant) : base(uiRoot, uiCamera)
    {
        mDataProvider = merchant;
        Reset();
    }

    public override int TargetUnitSrl => mDataProvider.NpcProperty?.UnitSrl ?? 0;

    public override string CurLine =>
        mDataProvider.NpcProperty is not { } npc ? "" : mDataProvider.IsCompleted ? npc.SpeakLine2 : npc.SpeakLine1;

    /// <summary>He says the same all day, so it can wait out a fight, also one that the player has yet to join.</summary>
    protected override bool IsPassing => !Danger.Current.IsOver || Danger.IsFoeBeside();

    protected override float ReadingTime => -1;

    public void Reset()
    {
        if (mDataProvider.NpcProperty is null)
            myRoot.SetActive(false);
        else
            SetContent(CurLine);
    }

    protected override void OnUpdateContent(CharacterCombat? npc)
    {
        if (npc is null || Tools.IsInViewport(npc.Position) || SleepersSun.IsSleeping)
        {
            mPosMarker?.SetActive(false);
        }
        else if (mDataProvider.UseMarker)
        {
            mPosMarker ??= PosMarker.InField(myRoot.Parent!, mUICam, mDataProvider.MarkerColor, mDataProvider.NpcProperty?.GetNpcLogo());
            mPosMarker.Follow(npc.Position);
            var isBusy = Danger.Current.IsNear || HomeSceneContainer.EditUtils is { IsActive: true };
            if (isBusy != mPosMarker.onClicked is null)
                mPosMarker.onClicked = isBusy ? null : Lead;
        }
    }

    /// <summary>A click on the marker means the merchant himself. A player who fights or builds means what lies behind it.</summary>
    void Lead() => Post(UIMsg.MsgCode.WalkToPlace, mDataProvider);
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

/*
 * Runs the garage window: a row of tabs, a 3D picture, and below them either the panel of the
 * vehicle that stands at the chosen place or that of one still to be built. A tab click sets
 * mTabId and calls Refresh, which chooses between the two panels and passes the same vehicle to
 * the picture. Locked places lead to an offer to buy them instead. Server answers and a change of
 * NetGarageData.Own bring the window up to date, and OnClose gives back the camera and the lights.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>What the garage can be opened with. It begins with the vehicle in use all the same.</summary>
public sealed record Chariot_Param(int Tab) : IUIParam;

/// <summary>The garage: a tab for each place, which shows the vehicle that stands there or those that could be built.</summary>
[UIPath(PathDef.Chariot.ChariotPanel)]
public sealed class ChariotPanel : UIBasePanel, IApplicationQuitPanel
{
    const int PictureSize = 1024;

    [UIWidget] readonly SceneObject trans_my = null!;
    [UIWidget("TabTable")] readonly Table table_tab_root = null!;
    [UIWidget("RightTop/BtnClose")] readonly Button go_btn_close = null!;
    [UIWidget("CharacterTex")] readonly Picture mTexture = null!;
    [UIWidget("CharacterPan")] readonly Button pan = null!;
    [UIWidget("LeftTop")] readonly SceneObject purse = null!;

    /// <summary>
    /// The tab of a place is at its number less one: place 1 is at index 0.
    /// </summary>
    readonly List<ChariotTabItem> mTabList = [];
    readonly Camera_3DUICtrl mRole3D = new();
    readonly PanelLights lights = new();
    ChariotOwnPanel mOwnPanel = null!;
    ChariotPreviewPanel mPreviewPanel = null!;
    CharacterGoldCtrl gold = null!;

    /// <summary>The place that is shown, from 1.</summary>
    int mTabId;

    /// <summary>Which of the vehicles that aren't built is offered.</summary>
    int mPreviewIndex;

    /// <summary>
    /// The vehicle last given to the picture. Comparing with it spares building the model again on
    /// each refresh.
    /// </summary>
    ChariotProperty? shownModel;

    /// <summary>The garage that is shown. A new link brings a new one.</summary>
    NetGarageData? mData;

    public int tab => (uiParam as Chariot_Param)?.Tab ?? 0;

    public void AppQuit()
    {
    }

    public void CloseSelf() => UIManager.Instance.Close(this);

    protected override void OnInit()
    {
        mTabList.Clear();
        mPreviewPanel = CreateUI2<ChariotPreviewPanel>(PathDef.Chariot.ChariotPreviewPanel, trans_my, active: false);
        mOwnPanel = CreateUI2<ChariotOwnPanel>(PathDef.Chariot.ChariotOwnPanel, trans_my, active: false);
        gold = new CharacterGoldCtrl(purse);
        go_btn_close.Clicked = OnCloseClick;
        pan.Dragged = mRole3D.ModelRotate;
    }

    protected override void OnInitListener()
    {
        base.OnInitListener();
        msgDic[(int)Code.OnChariotTabClick] = (Action<int, EChariotTabType>)OnTabClickHandler;
        msgDic[(int)Code.OnChariotPreviewClick] = (Action<int>)OnPreviewClickHandler;
        // A new place changes only the tabs, but a finished vehicle also swaps the preview for the
        // owner's panel, which takes a full refresh.
        msgDic[(int)Code.OnS2CUnlockCarPosition] = (Action)RefreshTab;
        msgDic[(int)Code.OnS2CMakeCar] = (Action)Refresh;
        // The vehicle stays the same when a part changes, so RefreshModel would do nothing; the
        // parts are therefore redrawn directly.
        msgDic[(int)Code.OnS2CCarWearPart] = msgDic[(int)Code.OnS2COffPart] = (Action)mRole3D.RefreshChariotParts;
    }

    protected override void OnShow()
    {
        // This comes first, because the steps below read the garage from the field. Place 0
        // matches no tab, so none is selected until one is opened.
        mData = NetGarageData.Own;
        mTabId = 0;
        lights.SwitchModelDirectLight();
        mRole3D.OpenSelf(0, PictureSize, PictureSize);
        mTexture.Texture = mRole3D.RenderResult;
        TurnToBegun();
        // The tabs must exist and know their type before one can be looked up below.
        RefreshTab();
        // If no place holds the vehicle in use, the search ends with key 0, which is raised to 1.
        // Opening goes through the click handler, so it selects and redraws just as a tap would.
        var place = PlaceInUse();
        if (mTabList.ElementAtOrDefault(place - 1) is { } begin)
            OnTabClickHandler(place, begin.TabType);
    }

    protected override void OnUpdate()
    {
        // The check runs each frame but costs only a comparison while the garage stays the same.
        if (mData == NetGarageData.Own)
            return;

        mData = NetGarageData.Own;
        Refresh();
    }

    protected override void OnClose()
    {
        // The camera goes too, so the next opening has to build the model again. If the vehicle
        // were remembered, RefreshModel would take it as already shown.
        shownModel = null;
        mRole3D.DestroyCamera();
        lights.Restore();
    }

    /// <summary>Where the vehicle stands with which the player has come home; the first place without one.</summary>
    int PlaceInUse() => Math.Max(1, mData?.GetAllChariotWithPos().FirstOrDefault(place => place.Value?.Data.iID == mData.CurCarId).Key ?? 0);

    void OnCloseClick()
    {
        CloseSelf();
        Post(Code.ShowMainMenuPanel, true);
        Post(Code.UnRegisterCtrl, this);
    }

    void OnTabClickHandler(int position, EChariotTabType type)
    {
        if (type == EChariotTabType.Lock)
        {
            // The selection isn't touched, so the place shown before stays open behind the
            // question.
            OfferPlace(position);
            return;
        }

        mTabId = position;
        Refresh();
    }

    /// <summary>Whoever has handed in the papers of a vehicle brings what it is built of, whichever he has looked at last.</summary>
    void TurnToBegun()
    {
        // Only the first vehicle begun counts; if there is none, the index stays where it was.
        if (mData?.GetUnlockButUnbuildChariot() is [var begun, ..])
            mPreviewIndex = mData.GetUnbuildChariot().FindIndex(vehicle => vehicle.Data.iID == begun);
    }

    void OnPreviewClickHandler(int step)
    {
        // At least 1, so that the remainder below never divides by zero.
        var count = Math.Max(1, mData?.GetUnbuildChariot().Count ?? 0);
        // Adding the count lets a step back wrap round: with 3 vehicles, index 0 and step -1 give
        // 2, and index 2 with step 1 gives 0.
        mPreviewIndex = (mPreviewIndex + step + count) % count;
        Refresh();
    }

    /// <summary>The price goes by how many places the garage has.</summary>
    void OfferPlace(int position)
    {
        // With 2 places in the garage, row 3 holds the price of the next, whichever tab was
        // clicked. If there is no such row nothing is offered.
        var number = (mData?.GetAllChariotWithPos().Count ?? 0) + 1;
        if (!LocalData.Instance.Garages.TryGetValue(number, out var row))
        {
            MyLog.Log($"车库数量没有 {number}");
            return;
        }

        // The garage is read from the field only on agreement, so after a new link the request
        // goes to the new one.
        UIPopUpMessage.ShowMsgYesNo(
            trans_my,
            LocalData.Instance.Format("是否花费{0}金币解锁建造栏位", row.iUnlockGold),
            () => mData?.SendUnlockPosition(row.iUnlockGold, position, () => ShowTip("txt_server_no_gold")));
    }

    void Refresh()
    {
        RefreshTab();
        var owned = mData?.GetWithPos(mTabId);
        var unbuilt = mData?.GetUnbuildChariot() ?? [];
        // The list shrinks when a vehicle is built: at index 2 of 3, 2 are left, and the preview
        // starts again at 0.
        mPreviewIndex = mPreviewIndex < unbuilt.Count ? mPreviewIndex : 0;
        // A vehicle that stands here rules out an offer. With neither, both panels are hidden and
        // the picture is given no vehicle.
        var offered = owned is null ? unbuilt.ElementAtOrDefault(mPreviewIndex) : null;
        mOwnPanel.SetActive(owned is not null);
        mPreviewPanel.SetActive(offered is not null);
        if (owned is not null)
            mOwnPanel.RefreshData(owned);
        if (offered is not null)
            mPreviewPanel.RefreshData(offered, mTabId);
        RefreshModel(owned ?? offered);
    }

    void RefreshModel(ChariotProperty? vehicle)
    {
        if (shownModel != vehicle)
        {
            shownModel = vehicle;
            mRole3D.ResetChariot(vehicle);
        }
    }

    void RefreshTab()
    {
        // Tabs are only added, one for each row of CarInfos, so further refreshes use the same
        // ones again.
        while (mTabList.Count < LocalData.Instance.CarInfos.Count)
            mTabList.Add(CreateUI2<ChariotTabItem>(PathDef.Chariot.ChariotTab, table_tab_root.Object));
        for (var position = 1; position <= mTabList.Count; position++)
        {
            var tab = mTabList[position - 1];
            tab.RefreshData(position, mData?.GetWithPos(position), mData?.GetUnlockChariotPos().Contains(position) == true);
            tab.SetSelect(position == mTabId);
        }

        // The table is laid out after the loop, when new tabs are in place.
        table_tab_root.Reposition();
        // The purse is handed the message directly, so it redraws with each refresh without
        // waiting for one to be posted.
        gold.ProcessMsg(new UIMsg(Code.UpdatePlayerGold));
    }
}

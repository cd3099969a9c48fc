using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A panel with the player's bags, their buttons and his gold on the left, and a widget of its own on the right.</summary>
public abstract class BagPanelCtrl : NUISubController, IFullScreenPanel
{
    /// <summary>Seconds for which an emptied box is still seen.</summary>
    const float CloseDelay = 0.5f;

    NetInventory? shownBags = Bags;
    bool mayBeStale;

    /// <summary>The serial of the box or building on the right.</summary>
    long openBox;

    /// <summary>Seconds until the panel closes by itself; 0 when it doesn't, as under the hands of a player who has turned to his bags.</summary>
    float _DelayTime;

    /// <param name="uiroot">The scene's interface.</param>
    /// <param name="widget">The template of the right side.</param>
    /// <param name="canArrange">Whether the bags have a button that puts them in order.</param>
    /// <param name="makeInfo">Makes, from the right side and the drag layer, a control that hears messages before the buttons.</param>
    protected BagPanelCtrl(
        SceneObject uiroot, string widget, bool canArrange = true, Func<SceneObject, SceneObject, INUICtrl>? makeInfo = null)
        : this(uiroot, widget, canArrange, (root, drag) => (new PocketCtrl(root, drag, uiroot), new ExtraBagCtrl(root, drag)), makeInfo)
    {
    }

    private protected BagPanelCtrl(
        SceneObject uiroot, string widget, bool canArrange, Func<SceneObject, SceneObject, (PocketCtrl, ExtraBagCtrl)> makeGrids,
        Func<SceneObject, SceneObject, INUICtrl>? makeInfo = null)
    {
        _SelfTran = UIUtiliy.Make(PathDef.CharacterBag.BagPanel, uiroot);
        Side = UIUtiliy.Make(widget, _SelfTran);
        _DragPanel = _SelfTran.Find("DragPanel")!;
        _SelfTran.Find<Button>("RightTop/BtnClose").Clicked = OnBtnCloseClick;
        (_PocketCtrl, _ExtraBagCtrl) = makeGrids(_SelfTran, _DragPanel);
        AddCtrl(_PocketCtrl);
        AddCtrl(_ExtraBagCtrl);
        SideCtrl = makeInfo?.Invoke(Side, _DragPanel);
        if (SideCtrl is not null)
            AddCtrl(SideCtrl);
        AddCtrl(new InventoryBtnUse(_SelfTran));
        AddCtrl(new InventoryBtnDel(_SelfTran, uiroot, () => _PocketCtrl.Slots.Concat<CarriedItemController>(_ExtraBagCtrl.Slots)));
        AddCtrl(new InventoryBtnSplit(_SelfTran));
        AddCtrl(new CharacterGoldCtrl(_SelfTran.Find("LeftTop")!));
        AddCtrl(new SpoonCounter(_SelfTran.Find<Button>("LeftTop/CharacterGold/Spoons")));
        if (!canArrange)
            return;

        var bags = _SelfTran.Find("BagWidget")!;
        bags.Find("BtnCollect")!.SetActive(true);
        bags.Find("BtnCollectBg")!.SetActive(true);
        AddCtrl(new InventoryBtnCollect(bags, 0, InventoryTypes.CharacterPocket));
    }

    /// <summary>Whoever is struck takes his head out of a stranger's cupboard.</summary>
    public virtual bool ServesFights => false;

    protected SceneObject _SelfTran { get; }

    /// <summary>The widget on the right.</summary>
    protected SceneObject Side { get; }

    /// <summary>What slots lie in while they are dragged.</summary>
    protected SceneObject _DragPanel { get; }

    protected PocketCtrl _PocketCtrl { get; }

    protected ExtraBagCtrl _ExtraBagCtrl { get; }

    private protected INUICtrl? SideCtrl { get; }

    HotKey? CloseKey => _SelfTran.Find<Button>("RightTop/BtnClose").Object.Get<HotKey>();

    static NetInventory? Bags => NetData.Instance.MainPlayerData?.Inventory;

    /// <summary>Begins with <see cref="OpenBags"/>.</summary>
    public abstract void OpenSelf();

    /// <summary>Tells the server the order of the items.</summary>
    public virtual void AppQuit()
    {
        _PocketCtrl.SendItemPosRequest();
        _ExtraBagCtrl.SendItemPosRequest();
    }

    public virtual void CloseSelf()
    {
        AppQuit();
        Tooltip.HideCurrent();
        _SelfTran.Destroy();
    }

    public virtual void OnBtnCloseClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.ShowMainMenuPanel, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg is { Code: UIMsg.MsgCode.NetWait, Data: false } or { Code: UIMsg.MsgCode.NetGameFileVerified })
            mayBeStale = true;
        if (msg.Code == UIMsg.MsgCode.CloseMapBoxUI && msg.Data is long emptied && emptied == openBox)
        {
            if (!IsEmptied && SideCtrl is null)
            {
                GiveWay();

                // What closes by itself needs no key any more: this one means the player's own bag.
                CloseKey?.Enabled = false;
            }

            IsEmptied = true;
            CloseSoon();
        }
        else if (msg.Code == UIMsg.MsgCode.OnItemClickEffect)
        {
            // Whoever has something left to do there closes it himself.
            _DelayTime = 0;
            if (IsEmptied && SideCtrl is null)
                CloseKey?.Enabled = true;
        }

        if (msg.Code != UIMsg.MsgCode.ToggleHomeEdit)
            return;

        OnBtnCloseClick();
        HomeSceneContainer.CustomActiveEditType = (int)msg.Data!;
        HomeSceneContainer.ToggleEditMode();
        if (msg.Data1 is NetItem { csvData.iItemID: var building } ready && HomeSceneContainer.EditUtils is { IsActive: true } edit)
        {
            edit.SetCreateBuildId(building, ready.ItemSrl, 0);
            edit.EnterCreateMode();
            edit.LeadToOffer();
            Post(UIMsg.MsgCode.RefreshHomeBuildItemList, building);
        }
    }

    /// <summary>
    /// A slot is shown empty as soon as its item is sent away. After a refusal or a new link it shows again what is there.
    /// </summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        if (IsTimeToClose())
        {
            BackKeys.Current.NoteClosing(isExpected: true);
            NoteButtons();
            OnBtnCloseClick();
        }
        else if (mayBeStale || shownBags != Bags)
        {
            ShowAgain();
        }
    }

    /// <summary>
    /// The player has taken all that there was, and knows that the panel closes with it. His pointer is free for what comes next, unless a bench had
    /// more to offer.
    /// </summary>
    protected bool IsEmptied { get; private set; }

    /// <summary>Hides the heads-up display and fills the bags' cells.</summary>
    /// <param name="openIndex">What a double click in the bags does, such as <see cref="ItemController.MapBoxOpen"/>.</param>
    /// <param name="inMapSrl">The serial of the box or building on the right.</param>
    protected void OpenBags(int openIndex, long inMapSrl = 0)
    {
        openBox = inMapSrl;
        Post(UIMsg.MsgCode.ShowMainMenuPanel, false);
        _PocketCtrl.OpenSelf(openIndex, inMapSrl);
        _ExtraBagCtrl.OpenSelf(openIndex, inMapSrl);
    }

    /// <summary>Nothing is left to do here, but for seeing that.</summary>
    protected void CloseSoon() => _DelayTime = CloseDelay;

    /// <summary>While the emptied panel is still seen, a click where nothing lies in it is meant for the world.</summary>
    void GiveWay()
    {
        foreach (var area in _SelfTran.GetAllBelow<BoxCollider>(false))
        {
            if (area.Object.Get<Button>() is { Clicked: not null } && area.Object.Get<ItemController>() is not { IsEmpty: true })
                continue;

            var way = area.Object.Add<GivesWay>();
            way.Keys = [];
            way.LetsPress = true;
            way.Leave = () =>
            {
                if (_DelayTime > 0)
                    OnBtnCloseClick();
            };
        }
    }

    /// <summary>
    /// Whoever has just clicked to take everything may do so once too often, or close the panel from habit. Nothing else in it was still meant.
    /// </summary>
    void NoteButtons()
    {
        var pointer = Engine.Pointer.Current;
        if (!IsEmptied || SideCtrl is not null)
        {
            pointer.NoteClosing(_SelfTran);
        }
        else if (pointer.HasJustClicked)
        {
            pointer.NoteClosing(_SelfTran.Find("RightTop/BtnClose")!);
            pointer.NoteClosing(Side.Find("BtnTakeAll")!);
            if (Side.Find("BtnLoot") is { } loot)
                pointer.NoteClosing(loot);
        }
    }

    bool IsTimeToClose()
    {
        if (_DelayTime <= 0)
            return false;

        _DelayTime -= Time.Delta;
        return _DelayTime <= 0;
    }

    void ShowAgain()
    {
        if (_ExtraBagCtrl.Slots.Count != Bags?.ExtraBag.GetMaxCount())
            _ExtraBagCtrl.RefreshLockState();
        mayBeStale = false;
        shownBags = Bags;
        base.ProcessMsg(new UIMsg(UIMsg.MsgCode.RefreshPocket));
        base.ProcessMsg(new UIMsg(UIMsg.MsgCode.RefreshExtraBag));
        base.ProcessMsg(new UIMsg(UIMsg.MsgCode.RefreshBoxBag));
        (SideCtrl as IBuildingInfoCtrl)?.ShowAgain();
    }
}

using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The slots of a storage box, with its name, its colour and the buttons that fill it.</summary>
public sealed class BuildBoxBagCtrl : BoxGrid<BuildBoxItemController>
{
    /// <summary>The building that can't be painted.</summary>
    const int Unpainted = 4360;

    readonly SceneObject _DragPanel;
    readonly StoreButtons store;
    readonly SceneObject go_toogle_boxcolor;
    readonly List<BuildBoxColorToggleItem> mColorItemList = [];
    readonly long _InMapSrl;

    public BuildBoxBagCtrl(SceneObject root, SceneObject dragPanel, long inMapSrl) : base(root)
    {
        _DragPanel = dragPanel;
        _InMapSrl = inMapSrl;
        store = new StoreButtons(root, inMapSrl);
        root.Find<Button>("FixTitleBtn").Clicked = () => Post(UIMsg.MsgCode.OpenBuildBoxChange);
        root.Find("FixTitleBtn")!.SetActive(!IsRaided);
        root.Find("BtnCollect")!.SetActive(!IsRaided);
        root.Find("How")!.SetActive(!IsRaided);
        root.Find("BtnTakeAll")!.SetActive(!IsRaided);
        root.Find("BtnLoot")!.SetActive(IsRaided);
        if (IsRaided)
            root.Find("Hint")!.GetBelow<Label>()!.Text = "txt_robhome_nothing";
        go_toogle_boxcolor = root.Find("BoxColor")!;
        InitColorToggle();
    }

    protected override NetInvenBox? Box => Building?.ItemBox;

    /// <summary>A raider only takes: he neither names, paints, fills nor tidies the box.</summary>
    static bool IsRaided => BuildBoxController.Kind == InventoryTypes.RobBuildBox;

    NetHomeBuildBox? Building => NetData.Instance.HomeData?.GetBuilding<NetHomeBuildBox>(_InMapSrl);

    public void OpenSelf()
    {
        Build((slot, cell, index) =>
        {
            slot.InitItemCtrl(_DragPanel, cell, index);
            slot.InMapSrl = _InMapSrl;
        });
    }

    /// <summary>Tells the server the order of the items, if it doesn't know it.</summary>
    public void SendItemPosRequest()
    {
        if (NetData.Instance.HomeData is { IsMyHome: true } && Building is { IsItemIndexDirty: true } box)
            NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(box.CreateSequenceBuildBoxRequest());
    }

    public void SendBoxInteraction(BoxInteraction type) => store.Send(type);

    public void SetColorToggle(int index) => mColorItemList.ForEach(toggle => toggle.Show(index));

    /// <summary>The toggles follow when the server has answered.</summary>
    public void SelectCallBack(int index) =>
        NetworkManager.Instance.MapProxy?.C2SEditBuildingColor(new() { buildSrl = _InMapSrl, color = index });

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        store.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.RefreshBoxColor)
            SetColorToggle((int)msg.Data!);
        else if (msg.Code == UIMsg.MsgCode.BuildBoxChangeTitleSuc)
            Refresh();
    }

    protected override void Refresh()
    {
        base.Refresh();
        Title.Plain = Building?.Name ?? "";
        store.Show(IsRaided ? null : Box);
    }

    void InitColorToggle()
    {
        foreach (var child in go_toogle_boxcolor.Children)
            mColorItemList.Add(new BuildBoxColorToggleItem(child, mColorItemList.Count + 1, SelectCallBack));
        go_toogle_boxcolor.SetActive(Building?.ModelData.iBuildID != Unpainted && !IsRaided);
        SetColorToggle(Building?.BoxColor ?? 0);
    }
}

using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>A vehicle that isn't built: first the papers that unlock it, then the materials that it takes.</summary>
public sealed class ChariotPreviewPanel : UIComponent
{
    [UIWidget("Carintroduce/Carnamebg/text")] readonly Label lbl_name = null!;
    [UIWidget("Carintroduce/Text")] readonly Label lbl_des = null!;
    [UIWidget("Carintroduce/Values")] readonly Label values = null!;
    [UIWidget("left")] readonly Button go_pre_btn = null!;
    [UIWidget("right")] readonly Button go_next_btn = null!;
    [UIWidget("Chariotmake")] readonly SceneObject go_build_root = null!;
    [UIWidget("Chariotmake/Scroll View/table")] readonly Table table = null!;
    [UIWidget("Chariotmake/btn")] readonly SceneObject go_build_btn_no = null!;
    [UIWidget("Chariotmake/Stored")] readonly Label stored = null!;
    [UIWidget("Chariotmake/btn1")] readonly Button go_build_btn_yes = null!;
    [UIWidget("ChariotUnlock")] readonly SceneObject go_unlock_root = null!;
    [UIWidget("ChariotUnlock/Debris/Item")] readonly SceneObject paper = null!;
    [UIWidget("ChariotUnlock/Debris/Name")] readonly Label paperName = null!;
    [UIWidget("ChariotUnlock/Debris/Text")] readonly Label lbl_count = null!;
    [UIWidget("ChariotUnlock/Debris/Source")] readonly Label paperSource = null!;
    [UIWidget("ChariotUnlock/Unlock")] readonly SceneObject go_unlock_btn_no = null!;
    [UIWidget("ChariotUnlock/Unlock1")] readonly Button go_unlock_btn_yes = null!;

    readonly List<ChariotBuildMaterialItem> mMaterial = [];
    ChariotProperty mCurInfo = new();
    int mTabId;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public void RefreshData(ChariotProperty vehicle, int position)
    {
        mCurInfo = vehicle;
        mTabId = position;
        Refresh();
    }

    protected override void OnInit()
    {
        go_pre_btn.Clicked = () => Messenger.Post((int)Code.OnChariotPreviewClick, -1);
        go_next_btn.Clicked = () => Messenger.Post((int)Code.OnChariotPreviewClick, 1);
        go_unlock_btn_yes.Clicked = OnUnlockClickHandler;
        go_build_btn_yes.Clicked = OnBuildClickHandler;
    }

    protected override void OnInitListener()
    {
        base.OnInitListener();
        msgDic[(int)Code.OnS2CUnlockCar] = (Action)Refresh;
    }

    void OnUnlockClickHandler() => NetGarageData.Own?.SendUnlockChariot(mCurInfo.Data.iID);

    void OnBuildClickHandler() => NetGarageData.Own?.SendBuildChariot(mCurInfo.Data.iID, mTabId);

    void Refresh()
    {
        var kind = mCurInfo.Data;
        var isUnlocked = NetGarageData.Own?.GetUnlockButUnbuildChariot().Contains(kind.iID) == true;
        lbl_name.Text = kind.sName;
        var metal = VehicleRules.ParseItems(kind.sBodyMat);
        lbl_des.Text = isUnlocked ? kind.sDes : $"{kind.sDes}\n{LocalData.Instance.Format("txt_garage_takes", LocalData.Instance.ListItems(metal))}";
        values.Text = LocalData.Instance.Format(
            "txt_garage_kind", kind.iListHpMax.FirstOrDefault(), kind.fMaxSpeed, kind.iListOilMax.FirstOrDefault());
        go_build_root.SetActive(isUnlocked);
        go_unlock_root.SetActive(!isUnlocked);
        if (isUnlocked)
            ShowMaterials(metal);
        else
            ShowPapers(VehicleRules.ParseItems(kind.sUnlockBlueprint).FirstOrDefault());
    }

    void ShowPapers((int Id, int Count) need)
    {
        var held = Player?.DrawingItem.GetValueOrDefault(need.Id) ?? 0;
        new ItemCell(paper).Show(need.Id);
        paperName.Text = LocalData.Instance.ItemName(need.Id);
        paperSource.Text = LocalData.Instance.ItemAll.GetValueOrDefault(need.Id)?.sDesc ?? "";
        CommonDrawingUnlockPopWindow.ShowNeed(lbl_count, held, need.Count);
        go_unlock_btn_yes.Object.SetActive(held >= need.Count);
        go_unlock_btn_no.SetActive(held < need.Count);
    }

    void ShowMaterials(List<(int Id, int Count)> needs)
    {
        ShowRows(
            mMaterial, needs.Count, PathDef.Chariot.ChariotMaterialItem, table,
            (row, i) => row.RefreshData(needs[i].Id, NetData.Instance.GetStockCount(needs[i].Id), needs[i].Count));
        var isEnough = needs.TrueForAll(static need => NetData.Instance.HasInStock(need.Id, need.Count));
        var inCrates = Stores.List(needs.Select(static need => need.Id));
        stored.Text = inCrates == "" ? "" : LocalData.Instance.Format("txt_stored", inCrates);
        go_build_btn_yes.Object.SetActive(isEnough);
        go_build_btn_no.SetActive(!isEnough);
    }
}

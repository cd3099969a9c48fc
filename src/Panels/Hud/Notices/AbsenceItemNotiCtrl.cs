using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows what the player has run out of, and offers the store.</summary>
public sealed class AbsenceItemNotiCtrl(SceneObject uiRoot, int itemId) : ItemNotice(uiRoot, itemId)
{
    const int StoreTab = 3;
    const int StoreSubTab = 4;

    protected override string WayText => "txt_store_buy_gold";

    public override void OnBtnCloseClick() => SelfTran.Destroy();

    public void OnBtnConfirm()
    {
        OnBtnCloseClick();
        Post(UIMsg.MsgCode.OnOpenStore, StoreTab, StoreSubTab);
    }

    protected override void Confirm() => OnBtnConfirm();

    protected override string Describe(CSVItemAll item) => LocalData.Instance.GetString("txt_absence_item_notify");
}

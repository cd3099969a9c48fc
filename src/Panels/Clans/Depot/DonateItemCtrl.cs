using Engine;
using Zell.GameData;
using Zell.Messages;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One of the things that the depot takes.</summary>
public sealed class DonateItemCtrl
{
    readonly NetClanDepotItem _Info;
    readonly Label _HoldNum;
    readonly SceneObject atHome;
    readonly Label _Count;
    readonly Sprite stock;
    readonly SceneObject _Select;
    readonly SceneObject _DonateBtnT;
    readonly SceneObject _UnlockT;

    public DonateItemCtrl(SceneObject cell, NetClanDepotItem item)
    {
        _Info = item;
        _HoldNum = cell.Find<Label>("NumLabel");
        atHome = cell.Find("AtHome")!;
        _Count = cell.Find<Label>("count");
        stock = cell.Find<Sprite>("Stock/Force");
        _Select = cell.Find<Sprite>("select").Object;
        _UnlockT = cell.Find("Unlock")!;
        _UnlockT.Find<Label>("Label").Text = Tables.Format("txt_Clan_DepotItemUnlockLv", item.UnlockDepotLv);
        _DonateBtnT = cell.Bind("DonateBtn", clickBtnClick);
        cell.Bind("clickBtn", OnSelfClick);
        ShowItem(cell, item.ItemId, "name", "contentDes");

        // One sentence has room here. The box that asks how many has them all.
        var words = cell.Find<Label>("contentDes");
        words.Text = words.Text[..(words.Text.IndexOf('.', StringComparison.Ordinal) + 1)];
        Refresh();
    }

    public void Select(NetClanDepotItem? item) => _Select.SetActive(item == _Info);

    public void Refresh()
    {
        var isLocked = NetData.Instance.ClanBuilds?.GetBuilding(NetClanBuilds.Func_Depot)?.Data.iFuncLv < _Info.UnlockDepotLv;
        _HoldNum.Text = Number(GetItemNumInInventory(_Info.ItemId));
        var stored = Stores.CountOf(_Info.ItemId);
        atHome.SetActive(stored > 0);
        atHome.Find<Label>("Count").Text = Number(stored);
        _Count.Text = Share(_Info.DonatedNum, _Info.MaxNum);
        stock.Fill = (float)_Info.DonatedNum / _Info.MaxNum;
        _UnlockT.SetActive(isLocked);
        _DonateBtnT.SetActive(!isLocked);
        _DonateBtnT.Get<Sprite>()?.SetGrey(GetItemNumInInventory(_Info.ItemId) < 1 || _Info.DonatedNum >= _Info.MaxNum);
    }

    void OnSelfClick() => Post(UIMsg.MsgCode.OnClanDepotItemClicked, _Info);

    void clickBtnClick()
    {
        const float Second = 1000;
        var sinceJoining = (NetData.Instance.ServerTime?.currentTimeMillis ?? 0) - (MyClan?.MyJoinTime ?? long.MaxValue);
        var limit = Tables.Globals.ClanContributeTimeLimit;
        var wait = MathF.Min(limit, limit - sinceJoining / Second);
        if (wait > 0)
            ShowTip("txt_Clan_Build_NoTime4Donate", MathF.Ceiling(wait));
        else if (GetItemNumInInventory(_Info.ItemId) < 1)
            Stores.TellNone(_Info.ItemId, "txt_Clan_Build_NoItem4Donate");
        else if (_Info.DonatedNum >= _Info.MaxNum)
            ShowTip("txt_Clan_Build_DonateOverMax");
        else if (ClansDonatePopupCtrl.ItemsUntilCap(_Info.Contribution) < 1)
            ShowTip("txt_Clan_Build_Donate_ReachMax");
        else
            Post(UIMsg.MsgCode.OnClanDepotDonateClicked, _Info);
    }
}

using Engine;
using Zell.GameData;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One gift in the book: from or to whom, what, and whether it still waits.</summary>
public sealed class DonateLogCellCtrl
{
    readonly SceneObject _ObtainBtn;
    readonly Label _Contribute;
    readonly int _ItemId;

    public DonateLogCellCtrl(SceneObject cell, DonationData gift, bool isForMe)
    {
        ConId = gift.mContributeId;
        _ItemId = gift.mItemId;
        _Contribute = cell.Find<Label>("Right/ContributionValue");
        _ObtainBtn = cell.Bind("Right/ObtainBtn", ObtainDonationClick);
        ResetItem(cell, gift, isForMe);
    }

    public string ConId { get; }

    public void HiddenBtn()
    {
        _ObtainBtn.SetActive(false);
        _Contribute.Text = Tables.GetString("txt_clan_donate_get_item");
    }

    void ResetItem(SceneObject cell, DonationData gift, bool isForMe)
    {
        ShowPerson(cell.Find("Left")!, "Player", "PlayerLv", (gift.mRoleId, gift.mRoleType, gift.mRoleName, gift.mRoleLv));
        cell.Find<Sprite>("Right/ItemLogo").Image = gift.mItemLogo;
        cell.Find<Label>("Right/ItemNum").Text = $"x{Number(gift.mCurItemNum)}";
        _ObtainBtn.SetActive(isForMe);
        if (!isForMe)
            _Contribute.Text = Tables.Format("txt_clan_donate_value", gift.mContribute);
        else if (gift.ObtainState != DonationData.DonateReceive_No_Obtain)
            HiddenBtn();
    }

    void ObtainDonationClick()
    {
        if (NetData.Instance.MainPlayerData?.Inventory?.CanAddItem([_ItemId]) == true || Stores.TakeTheRest)
            Lobby?.ProtoAchiveGentesContributionReceiveRequest(new() { conId = ConId });
        else
            ShowTip("txt_bag_full");
    }
}

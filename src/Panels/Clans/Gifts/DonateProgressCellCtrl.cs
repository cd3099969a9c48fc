using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One member's request, and how much of it has been given.</summary>
public sealed class DonateProgressCellCtrl
{
    readonly ProtoGentesContributionDemand _Info;
    readonly Label _HoldNum;
    readonly Label _HoldProgressLabel;
    readonly Sprite _HoldProgressbar;
    readonly SceneObject _DonationBtn;
    readonly bool isMine;

    public DonateProgressCellCtrl(SceneObject cell, ProtoGentesContributionDemand demand)
    {
        _Info = demand;
        _HoldNum = cell.Find<Label>("Right/HoldNum");
        _HoldProgressLabel = cell.Find<Label>("Right/HoldProgressLabel");
        _HoldProgressbar = cell.Find<Sprite>("Right/Progressbar");
        _DonationBtn = cell.Bind("Right/DonateBtn", SendDonationClick);

        var wish = new DonationData(demand);
        isMine = wish.mRoleId == NetData.Instance.MainPlayerData?.PlayerId;
        foreach (var ground in (ReadOnlySpan<string>)["Left/playerLeftBg", "Right/playerRightBg"])
        {
            cell.Find<Sprite>(ground).Object.SetActive(!isMine);
            cell.Find<Sprite>($"{ground}Outside").Object.SetActive(isMine);
        }

        ShowPerson(cell.Find("Left")!, "Player", "PlayerLv", (wish.mRoleId, wish.mRoleType, wish.mRoleName, wish.mRoleLv));
        cell.Find<Sprite>("Right/ItemLogo").Image = wish.mItemLogo;
        cell.Find<Label>("Right/ItemName").Text = wish.mItemName;
        Refresh();
    }

    public void Refresh()
    {
        _HoldNum.Text = Tables.Format("txt_clan_donate_num", GetItemNumInInventory(_Info.itemId));
        if (Stores.CountOf(_Info.itemId) is > 0 and var stored)
            _HoldNum.Text += $"   {Tables.Format("txt_clan_at_home", stored)}";
        _HoldProgressLabel.Text = Share(_Info.contributeNum, _Info.itemNum);
        _HoldProgressbar.Fill = (float)_Info.contributeNum / _Info.itemNum;
        _DonationBtn.SetActive(!isMine && _Info.contributeNum < _Info.itemNum);
        _DonationBtn.Get<Sprite>()?.SetGrey(GetItemNumInInventory(_Info.itemId) < 1);
    }

    void SendDonationClick()
    {
        if (GetItemNumInInventory(_Info.itemId) < 1)
            Stores.TellNone(_Info.itemId, "txt_clan_donate_no_item");
        else
            Post(UIMsg.MsgCode.OnClanMemberDonate, _Info);
    }
}

using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>Asks how many the player gives, to the depot or to a member, and tells what that earns.</summary>
public sealed class ClansDonatePopupCtrl
{
    static readonly Color tooMuch = new(1, 0, 0);

    readonly SceneObject _SelfTran;
    readonly Label _ItemCntLab;
    readonly Label _DonationBtnLab;
    readonly Color _DonationBtnLabColor;
    readonly Slider _Slider;

    /// <summary>Tells a player who has chosen none yet what the button does.</summary>
    readonly Label hint;
    State mState;
    int _ItemId;
    int _MaxDonatableNum;
    int _RewardPerItem;
    long _ToPlayerId;
    int _CurDonateNum;

    public ClansDonatePopupCtrl(SceneObject parent)
    {
        _SelfTran = UIUtiliy.Make(PathDef.Clans.ClansDonatePopup, parent);
        _ItemCntLab = _SelfTran.Find<Label>("Publish/itemcount");
        _DonationBtnLab = _SelfTran.Find<Label>("Publish/GetDonationLab");
        _DonationBtnLabColor = _DonationBtnLab.Color;
        _Slider = _SelfTran.Find<Slider>("Publish/DragBar");
        _Slider.Changed = OnDragBar;
        hint = _SelfTran.Find<Label>("Publish/Hint");
        _SelfTran.Bind("Mask", ClosePublish);
        _SelfTran.Bind("Publish/CloseBtn", ClosePublish);
        _SelfTran.Bind("Publish/DonationBtn", DonationClick);
    }

    enum State
    {
        MemberDonation,
        DepotDonation,
    }

    static int Cap => NetData.Instance.ClanBuilds?.MaxEarnContribution ?? 0;

    static long EarnedToday => MyClan?.MyContributionToday ?? 0;

    /// <summary>What the player has with him and may give.</summary>
    int Most => Math.Min(GetItemNumInInventory(_ItemId), _MaxDonatableNum);

    /// <summary>As many of those as don't pass the day's limit; one for whoever has nearly reached it.</summary>
    int MostPaid => _RewardPerItem < 1 ? Most : (int)Math.Min(Most, Math.Max(1, (Cap - EarnedToday) / _RewardPerItem));

    long Total => EarnedToday + (long)_CurDonateNum * _RewardPerItem;

    /// <summary>How many items of that worth reach the day's limit; the last may pass it.</summary>
    public static int ItemsUntilCap(int worth) => worth < 1 ? 0 : (int)MathF.Ceiling((float)(Cap - EarnedToday) / worth);

    public void OpenPublish(NetClanDepotItem item)
    {
        mState = State.DepotDonation;
        _ItemId = item.ItemId;
        _RewardPerItem = item.Contribution;
        ResetContent(Math.Min(item.MaxNum - item.DonatedNum, ItemsUntilCap(_RewardPerItem)));
    }

    public void OpenPublish(ProtoGentesContributionDemand demand)
    {
        mState = State.MemberDonation;
        _ItemId = demand.itemId;
        _ToPlayerId = demand.playerId;
        _RewardPerItem = Tables.ClanDonation.GetValueOrDefault(_ItemId)?.iContribution ?? 0;
        ResetContent(demand.itemNum - demand.contributeNum);
    }

    public void ClosePublish() => _SelfTran.Destroy();

    void ResetContent(int wanted)
    {
        _MaxDonatableNum = Math.Max(0, wanted);
        ShowItem(_SelfTran.Find("Publish")!, _ItemId, "NameLabel", "IntroduceLabel");
        _Slider.Value = 0;
        OnDragBar(0);
    }

    void OnDragBar(float share)
    {
        _CurDonateNum = (int)MathF.Ceiling(share * Most);
        _ItemCntLab.Text = Number(_CurDonateNum);
        hint.Text = _CurDonateNum == 0 && Most > 0 ? Tables.Format("txt_clan_give_most", MostPaid) : "";
        Reset_DonationBtnLab();
    }

    void Reset_DonationBtnLab()
    {
        var isCounted = mState == State.DepotDonation;
        var isOver = isCounted && Total > Cap;
        _DonationBtnLab.Color = isOver ? tooMuch : _DonationBtnLabColor;
        _DonationBtnLab.Text = isOver
            ? Tables.GetString("txt_Clan_Build_Donate_ReachMax")
            : Tables.Format("txt_Clan_Build_Donate_Reward", isCounted ? Share(Total, Cap) : Number(_CurDonateNum * _RewardPerItem));
    }

    void DonationClick()
    {
        if (GetItemNumInInventory(_ItemId) < 1)
        {
            ShowTip("txt_Clan_Build_NoItem4Donate");
        }
        else if (Total > Cap)
        {
            ShowTip("txt_Clan_Build_Donate_ReachMax");
        }
        else if (Most < 1)
        {
            ShowTip("txt_Clan_Build_DonateOverMax");
        }
        else if (_CurDonateNum < 1)
        {
            // The count is rounded up, so half an item less is exact.
            _Slider.Value = MostPaid < Most ? (MostPaid - 0.5f) / Most : 1;
        }
        else
        {
            if (mState == State.DepotDonation)
                Lobby?.ProtoGentesDepotContributeRequest(new() { itemId = _ItemId, itemNum = _CurDonateNum });
            else
                Lobby?.ProtoContributeItemToGentesMemberRequest(new() { playerId = _ToPlayerId, itemNum = _CurDonateNum });
            StartWait();
        }
    }
}

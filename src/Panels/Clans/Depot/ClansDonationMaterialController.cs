using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The clan's depot: what it takes, what it holds, and what the player could give.</summary>
public sealed class ClansDonationMaterialController(SceneObject subWidget, ContributionDisplay donation)
    : ClanView(PathDef.Clans.ClansDonationMaterialWeight, subWidget)
{
    /// <summary>Says in words what the mark on the tab means.</summary>
    SceneObject? twice;
    List<DonateItemCtrl> _CellList = [];
    ClansDonatePopupCtrl? _DonatePopup;

    public override void OpenSelf()
    {
        if (NetData.Instance is not { ClanBuilds: { } builds, MyClan: not null })
            return;

        donation.Show();
        twice = _SelfTran.Find("Twice");
        OnUpdate();
        _CellList = new ClanList(_SelfTran, "ScrollView").Fill(
            PathDef.Clans.DonateItem, builds.lDepotItems, (cell, item) => new DonateItemCtrl(cell, item));
    }

    public override void OnUpdate() =>
        twice?.SetActive(LocalData.Instance.TimeLimitActivities.IsActOn(TimeLimitActivity.ContributionDouble));

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.OnClanDepotItemClicked:
                foreach (var cell in _CellList)
                    cell.Select(msg.Data as NetClanDepotItem);
                break;
            case Code.OnClanDepotDonateClicked:
                _DonatePopup = new ClansDonatePopupCtrl(_SelfTran);
                _DonatePopup.OpenPublish((NetClanDepotItem)msg.Data!);
                break;
            case Code.ClanUpdateDepot:
                donation.Show();
                _DonatePopup?.ClosePublish();
                _DonatePopup = null;
                _CellList.ForEach(cell => cell.Refresh());
                break;
            case Code.ClanUpdateBuilding or Code.OnReplaceEquip:
                _CellList.ForEach(cell => cell.Refresh());
                break;
        }
    }
}

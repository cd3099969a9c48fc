using Engine;
using Zell.GameData;
using Zell.Messages;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One of the clan's buildings, with its level or the sign of its repair.</summary>
public sealed class DonationRefugeItemCellCtrl
{
    readonly SceneObject _SelectBg;
    readonly Sprite _Icon;
    readonly Label _RefugeName;
    readonly TweenRotation _TwRepair;

    public DonationRefugeItemCellCtrl(SceneObject cell, NetClanBuilding building)
    {
        Info = building;
        _SelectBg = cell.Find<Sprite>("ChoseBg").Object;
        _Icon = cell.Find<Sprite>("Icon");
        _RefugeName = cell.Find<Label>("refugeNameLv");
        _TwRepair = cell.Find<TweenRotation>("Repair");
        cell.Bind("RefugeBg", () => Post(UIMsg.MsgCode.OnClanBuildingClicked, Info));
        Refresh();
    }

    public NetClanBuilding Info { get; }

    public void Select(bool flag) => _SelectBg.SetActive(flag);

    public void Refresh()
    {
        var isBroken = Info.State is NetClanBuilding.Repairing or NetClanBuilding.WaitRepair;
        _Icon.Image = Info.Data.sIconPath;
        _TwRepair.Object.SetActive(isBroken);
        _TwRepair.ResetToBeginning();
        _TwRepair.Enabled = Info.State == NetClanBuilding.Repairing;
        var status = isBroken ? Tables.GetString("txt_Clan_Build_Broken") : Tables.Format("txt_Clan_Build_MainLevel", Info.Data.iFuncLv);
        _RefugeName.Text = $"{Tables.LanguageParseData.GetStringFromNowLanguage(Info.Data.sName)} {status}";
    }
}

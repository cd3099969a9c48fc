using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The pop-up about a home that may be raided: what guards it and what it holds. For gold the server offers another.</summary>
public sealed class MapInfoRubFriendCtrl(SceneObject uiRoot) : BaseMapInfoCtrl(uiRoot, PathDef.MainCity.MapInfo_RubFriend)
{
    const int MostCells = 5;

    readonly List<MapProductionItemCtrl> _ItemCells = [];
    int _MapId;

    static LocalData Tables => LocalData.Instance;

    /// <summary>The row of the price of another home. Each day begins with the first.</summary>
    public static int GetRobHomeRefreshCount(NetRobberyMapInfo target) =>
        Tools.JavaTime2DateTime(target.SystemTime).Date < GlobalDate.Now.Date
            ? 1
            : Math.Min(target.RefreshCount, Tables.HomeRobRefreshGold.Count);

    public override void OpenMapInfo(CSVMapConfig mapData, MapCellCtrl? map)
    {
        base.OpenMapInfo(mapData, map);
        _MapId = mapData.iMapID;
        mInfoTran.Find<Button>("RefreshBtn").Clicked = RefreshFriendHomeClick;
        RefreshContent();
    }

    public override void RefreshContent()
    {
        if (NetData.Instance.RobMap.GetInfo(_MapId) is not { } home)
            return;

        _MapName.Text = "txt_robbed_name";
        mInfoTran.Find("RefreshBtn")!.SetActive(!home.IsRevengeMap);
        var player = NetData.Instance.MainPlayerData;
        var picks = player?.Inventory?.GetUsableItemCount(KnownIds.ItemAll.LockPick) ?? 0;
        var tools = Tables.HomeBuildModel[KnownIds.HomeBuildModel.BoardDoor].iListUseWeaponId;
        var hasTool = tools.Exists(tool => player?.ContainItem(tool) == true);
        mInfoTran.Find<Label>("HomeItemLabel").Text = Tables.Format(hasTool ? "txt_mapinfo_HomeItemLabel" : "txt_mapinfo_HomeItemNoTool", picks);
        _ItemCells.ForEach(cell => cell.DestroySelf());
        _ItemCells.Clear();
        Fill("HomeDefenceTable", home.lDefense.Select(Tables.ItemAll.GetValueOrDefault));
        Fill("HomeBuildTable", home.lInfras.Select(Tables.ItemAll.GetValueOrDefault));
        Fill("HomeItemTable", home.lCollectableItems);
        new RolePortraits(mInfoTran, "RoleLogo").Show(home.RoleId is 1 or 3 ? home.RoleId : 2, home.PlayerId);
    }

    void Fill(string path, IEnumerable<CSVItemAll?> items)
    {
        var table = mInfoTran.Find<Table>(path);
        foreach (var item in items.Take(MostCells))
        {
            _ItemCells.Add(new MapProductionItemCtrl(table.Object, PathDef.MainCity.MapInfo_RubFriendItem, "ItemIcon"));
            if (item is not null)
                _ItemCells[^1].Init(item);
        }

        table.Reposition();
    }

    void RefreshFriendHomeClick()
    {
        if (NetData.Instance.RobMap.GetInfo(_MapId) is not { } home)
            return;

        var level = Tables.Globals.PlunderhomeOpenLevel;
        var latest = NetData.Instance.RobMap.Latest ?? home;
        if (home is { HasRobbed: true, RobProtectTime: > 0 })
            ShowTip("txt_robhome_cant_refresh");
        else if (NetData.Instance.MainPlayerData?.Level < level)
            ShowTip("txt_robhome_lv_low", level);
        else if (Tables.HomeRobRefreshGold.GetValueOrDefault(GetRobHomeRefreshCount(latest)) is { iCostMoney: var price })
            UIPopUpMessage.ShowMsgBuy(_UIRoot, TextFormat.Fill(Tables.GetString("txt_Refreshing_Homes"), price), price, () => Pay(price));
        else
            MyLog.LogWarning("RefreshFriendHomeClick 获取对应金币价格时出错");
    }

    void Pay(int price)
    {
        if (NetData.Instance.MainPlayerData?.GGold < price)
        {
            Post(UIMsg.MsgCode.CloseMapInfoUI);
            Post(UIMsg.MsgCode.BuyGoldPrompt);
            return;
        }

        NetworkManager.Instance.MapProxy?.RefreshRobberyRequest(new() { mapId = _MapId });
        StartWait();
    }
}

using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One of the clan's two shops: the goods of its level, and those that higher levels will bring.</summary>
public sealed class NetClanShop
{
    readonly Dictionary<int, NetClanShopItem> mItems = [];
    readonly CSVClanBuilding? mBuildData;

    public NetClanShop(ProtoGentesShopInfoResponse proto)
    {
        var tables = LocalData.Instance;
        FuncId = proto.shopId;
        CurLv = proto.shopLevel;
        mBuildData = tables.ClanBuilding.GetBuilding(FuncId, CurLv);
        for (var level = Math.Max(0, CurLv); level <= tables.ClanShop.GetMaxFuncLv(FuncId); level++)
        {
            foreach (var row in tables.ClanShop.GetShopItems(FuncId, level).Where(row => !mItems.ContainsKey(row.iItemID)))
                lItems.Add(mItems[row.iItemID] = new NetClanShopItem(row));
        }

        RefreshShopItems(proto.exchangeItems);
    }

    public int FuncId { get; }

    public int CurLv { get; }

    public List<NetClanShopItem> lItems { get; } = [];

    public string BuildName => mBuildData?.sName ?? "";

    public void ItemExchanged(ProtoGentesShopItemExchangeResponse info)
    {
        if (info.shopId != FuncId)
            return;

        mItems.GetValueOrDefault(info.itemId)?.Update(info);
        NetData.Instance.MyClan?.UseMyContribution(info.contributionCost);
    }

    void RefreshShopItems(List<ProtoGentesShopExchangeItem> exchangeItems)
    {
        foreach (var bought in exchangeItems)
        {
            if (mItems.TryGetValue(bought.itemId, out var goods))
                goods.Refresh(bought);
            else
                MyLog.LogError($"NetClanShop 本地不存在 item id : {bought.itemId}");
        }
    }
}

/// <summary>Something that a clan's shop sells for contribution.</summary>
public sealed class NetClanShopItem(CSVClanShop data)
{
    public int ItemId => data.iItemID;

    public int NeedBuildLv => data.iNeedFuncLv;

    public int Price => data.iPrice;

    public int MaxNum => data.iMaxNum;

    public int BoughtNum { get; private set; }

    public void Refresh(ProtoGentesShopExchangeItem proto) => BoughtNum = proto.exchangeNum;

    public void Update(ProtoGentesShopItemExchangeResponse proto) => BoughtNum += proto.itemNum;
}

using CSV;
using Engine;
using Game.ServerCore.pb;
using static Zell.GameData.NetHomeBuild;

namespace Zell.GameData;

/// <summary>Somebody else's home while the player raids it. It also notes what leaves his bags meanwhile, to be reported.</summary>
public sealed class RobNetHomeLand : NetHomeLand
{
    /// <summary>Seconds for which nothing must have been moved: what is only dragged about leaves one bag and enters another.</summary>
    const double QuietTime = 5;

    readonly OrderedDictionary<long, CacheRemoveItem> mCacheRemovedItem = [];
    double mfLastItemUpdateTime = double.MinValue;

    public RobNetHomeLand(long owner) => OwnerId = owner;

    public override bool IsMyHome => false;

    /// <summary>A box whose lock nobody has opened. What is in it the raider doesn't know.</summary>
    public bool HasLockedBox => lBuilds.Exists(static building => building is NetHomeRobBox { IsOpened: false });

    /// <summary>Whether a raider finds something there. Of a box he only knows when it is open.</summary>
    public static bool ShowsSomething(NetHomeBuild building) => building switch
    {
        NetHomeRobBox => true,
        NetHomeBuildBoard board => board.BoardMsgList.Count > 0,
        NetHomeRobProduction bench => bench.DoneItems.Count > 0,
        NetHomeBuildDriven vehicle => !vehicle.IsEmpty,
        NetHomeBuildFill => true,
        NetHomeRobDogHouse kennel => !kennel.IsHuntingEmpty,
        _ => false,
    };

    public override void ResetBuildings(List<ProtoHomeBuilding> records)
    {
        RemoveAll();
        records.ForEach(record => AddBuilding(record));
    }

    public override bool AddBuilding(ProtoHomeBuilding record)
    {
        if (ModelOfNew(record) is not { } model)
            return false;

        Enter(Make(record, model));
        TotalLuxury += model.iLuxury;
        return true;
    }

    public override void DelBuilding(long serial) => TotalLuxury = Math.Max(0, TotalLuxury - (Remove(serial)?.ModelData.iLuxury ?? 0));

    public void OnItemRemoved(NetItem removed)
    {
        mCacheRemovedItem[removed.ItemSrl] = new CacheRemoveItem(removed.csvData.iItemID, 1);
        mfLastItemUpdateTime = Time.Real;
    }

    public void OnItemAdded(long itemSrl)
    {
        mCacheRemovedItem.Remove(itemSrl);
        mfLastItemUpdateTime = Time.Real;
    }

    /// <summary>Counts as one, however much the stack has lost.</summary>
    public void OnItemConsume(long itemSrl, int itemId) =>
        mCacheRemovedItem[itemSrl] = mCacheRemovedItem.GetValueOrDefault(itemSrl, new(itemId, 0)).AddCnt();

    /// <summary>The oldest loss that is still to be reported; null when there is none, or the bags are still being changed.</summary>
    public RobberyPlyaerHomeUploadItemRequest? GetRobberyPlyaerHomeUploadItemRequest()
    {
        if (mCacheRemovedItem.Count == 0 || Time.Real - mfLastItemUpdateTime <= QuietTime)
            return null;

        var (itemId, count) = mCacheRemovedItem.GetAt(0).Value;
        mCacheRemovedItem.RemoveAt(0);
        return new() { itemId = itemId, itemNum = count };
    }

    /// <summary>Only what holds things or guards the home is more than a model here.</summary>
    static NetHomeBuild Make(ProtoHomeBuilding record, CSVHomeBuildModel model)
    {
        var srl = record.buildSrl;
        var cell = record.buildPos;
        var ori = record.buildDir;
        var build = (model.iType == type_base ? functype_normal : model.iFunctionType) switch
        {
            functype_box => new NetHomeRobBox(srl, model, cell, ori, record.color),
            functype_production => new NetHomeRobProduction(srl, model, cell, ori),
            Functype_Car => new NetHomeRobCar(srl, model, cell, ori),
            Functype_DogHouse => new NetHomeRobDogHouse(srl, model, cell, ori),
            Functype_Bike => new NetHomeRobBike(srl, model, cell, ori),
            Functype_Board => new NetHomeBuildBoard(srl, model, cell, ori),
            Functype_BuildFill => new NetHomeBuildFill(srl, model, cell, ori),
            Functype_Trap => new NetHomeBuildTrap(srl, model, cell, ori),
            Functype_Mine => new NetHomeBuildMine(srl, model, cell, ori),
            Functype_Fence => new NetHomeBuildFence(srl, model, cell, ori),
            _ => new NetHomeBuild(srl, model, cell, ori),
        };
        FillContent(build, record);
        return build;
    }

    readonly record struct CacheRemoveItem(int ItemId, int ItemCnt)
    {
        public CacheRemoveItem AddCnt() => this with { ItemCnt = ItemCnt + 1 };
    }
}

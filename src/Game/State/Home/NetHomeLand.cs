using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A home and its buildings.</summary>
public abstract partial class NetHomeLand
{
    readonly Dictionary<long, NetHomeBuild> mAllBuildings = [];
    bool _FirstTip = true;

    /// <summary>The player has heard that there is room for his bed in a house of his.</summary>
    public bool IsRoomForBedTold { get; set; }

    /// <summary>He has heard how much floor a bed takes.</summary>
    public bool IsBedMeasured { get; set; }

    /// <summary>The player is still to be told how to begin.</summary>
    public bool FirstTip
    {
        get => _FirstTip && lBuilds.Count == 0;
        set => _FirstTip = value;
    }

    /// <summary>The scene that shows this home; 0 for none yet.</summary>
    public int FieldInstanceId { get; private set; }

    public long OwnerId { get; protected init; }

    public int TotalLuxury { get; protected set; }

    /// <summary>In the order of their arrival.</summary>
    public List<NetHomeBuild> lBuilds { get; } = [];

    /// <summary>The models that stand or have stood there, to be loaded beforehand.</summary>
    public List<int> AllBuildKind { get; } = [];

    public long MyMailBoxSrl { get; protected set; }

    public long MyRobLogSrl { get; protected set; }

    public bool ClanBuildOpened => Has(LocalData.Instance.Globals.ClansBuildId);

    public bool EnterGlobalMap => Has(LocalData.Instance.Globals.RadioItemId);

    public bool SignalTowerOpened => Has(LocalData.Instance.Globals.SignalTower);

    public bool ChatBuildOpened => Has(LocalData.Instance.Globals.SenderItemId);

    public abstract bool IsMyHome { get; }

    /// <summary>Where its owner's things lie: in boxes, and in the luggage of what is parked there.</summary>
    public IEnumerable<(NetHomeBuild Place, NetInvenBox Content)> Storage => lBuilds.OfType<NetHomeBuildBox>()
        .Select(static box => ((NetHomeBuild)box, box.ItemBox))
        .Concat(IsShown ? Luggage : LeftBehind);

    /// <summary>The luggage of what its owner is out with.</summary>
    public IEnumerable<(NetHomeBuild Place, NetInvenBox Content)> Along => IsShown ? [] : Luggage.Where(IsOut);

    /// <summary>Nobody is there whose home isn't shown: what he went out with stands elsewhere.</summary>
    bool IsShown => NetData.Instance.HomeData == this;

    IEnumerable<(NetHomeBuild Place, NetInvenBox Content)> LeftBehind => Luggage.Where(static parked => !IsOut(parked));

    ItemCounts Stored => field ??= new(() => lBuilds.OfType<NetHomeBuildBox>().Select(static box => box.ItemBox));

    ItemCounts Loaded => field ??= new(() => Luggage.Select(static vehicle => vehicle.Content));

    IEnumerable<(NetHomeBuild Place, NetInvenBox Content)> Luggage =>
        from place in lBuilds
        from content in place switch
        {
            NetGarageData garage => garage.GetAllChariotWithId().Values.Select(static vehicle => vehicle.ItemBox),
            NetHomeBuildDriven mount => [mount.ItemBox],
            _ => Enumerable.Empty<NetInvenBox>(),
        }
        select (place, content);

    public abstract void ResetBuildings(List<ProtoHomeBuilding> records);

    /// <summary>False, and an error in the log, for a serial that stands already or a model that no table knows.</summary>
    public abstract bool AddBuilding(ProtoHomeBuilding record);

    public abstract void DelBuilding(long serial);

    public void SetInstance(int id) => FieldInstanceId = id;

    public bool Contains(long serial) => mAllBuildings.ContainsKey(serial);

    public T? GetBuilding<T>(long serial) where T : NetHomeBuild => mAllBuildings.GetValueOrDefault(serial) as T;

    /// <summary>The oldest building of a kind.</summary>
    public T? GetBuilding<T>() where T : NetHomeBuild => lBuilds.Find(build => build is T) as T;

    /// <summary>How many of an item lie in its storage; 0 in somebody else's home.</summary>
    public int GetAllUsableItemCount(int itemId) => NetData.Instance.MainPlayerData?.PlayerId == OwnerId
        ? Stored.Of(itemId) + (IsShown ? Loaded.Of(itemId) : LeftBehind.Sum(parked => parked.Content.GetUsableItemCount(itemId)))
        : 0;

    static bool IsOut((NetHomeBuild Place, NetInvenBox Content) parked) => NetData.Instance.MainPlayerData is { } player
        && (parked.Place is NetGarageData garage
            ? player.CurMapState.HasVan && parked.Content == garage.GetCurChariotBag()
            : parked.Place.BuildID == player.MyMountId);

    protected void Enter(NetHomeBuild build)
    {
        if (!AllBuildKind.Contains(build.BuildID))
            AllBuildKind.Add(build.BuildID);
        mAllBuildings.Add(build.BuildSrl, build);
        lBuilds.Add(build);
        NetInvenBox.NoteChange();
    }

    /// <summary>Takes a building out; null when there is none.</summary>
    protected NetHomeBuild? Remove(long serial)
    {
        if (!mAllBuildings.Remove(serial, out var build))
            return null;

        lBuilds.Remove(build);
        NetInvenBox.NoteChange();
        return build;
    }

    protected void RemoveAll()
    {
        AllBuildKind.Clear();
        mAllBuildings.Clear();
        lBuilds.Clear();
        TotalLuxury = 0;
        MyMailBoxSrl = 0;
        MyRobLogSrl = 0;
        NetInvenBox.NoteChange();
    }

    bool Has(int buildId)
    {
        foreach (var build in lBuilds)
        {
            if (build.BuildID == buildId)
                return true;
        }
        return false;
    }
}

using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>One offer of the festival trader: up to three materials for a product, a few times.</summary>
public sealed class NetExchangeFormular(CSVMaterialExchange data)
{
    int mUsedCount;

    public CSVMaterialExchange Data { get; set; } = data;

    public int ExchangableCount => Math.Max(0, Data.iExchangeMax - mUsedCount);

    /// <summary>Always three; one that isn't asked for has the id 0.</summary>
    public (int Id, int Count)[] Materials =>
        [(Data.iMaterialID1, Data.iMaterailCount1), (Data.iMaterialID2, Data.iMaterailCount2), (Data.iMaterialID3, Data.iMaterailCount3)];

    public void Reset(int used) => mUsedCount = used;
}

/// <summary>What the festival trader offers, and how often the player has taken it.</summary>
public sealed class NetFestivalmarketeer
{
    readonly Dictionary<int, NetExchangeFormular> mDictFormulars = [];

    public NetFestivalmarketeer(ProtoFestivalmarketeerInfoResponse proto)
    {
        foreach (var row in CSVMaterialExchange.DataList.Where(row => row.iConfigID == proto.marketeer.id))
        {
            var offer = new NetExchangeFormular(row);
            if (mDictFormulars.TryAdd(row.iFormulaID, offer))
                lFormular.Add(offer);
        }

        foreach (var item in proto.marketeer.items)
            mDictFormulars.GetValueOrDefault(item.configId)?.Reset(item.exchangeNum);
        if (CSVTimeLimitActivity.DataList.Find(row => row.iID == TimeLimitActivity.MaterialExchangeNPC) is { } activity)
            mActivityPeriod = new TimeLimitPeriod(activity.sActDuration);
    }

    /// <summary>Null when the tables know no such activity.</summary>
    public TimeLimitPeriod? mActivityPeriod { get; }

    /// <summary>In the order of the table.</summary>
    public List<NetExchangeFormular> lFormular { get; } = [];

    /// <summary>The player has swapped something with him.</summary>
    public bool HasTraded => lFormular.Exists(static offer => offer.ExchangableCount < offer.Data.iExchangeMax);

    public void UpdateData(ProtoFestivalmarketeerExchangeResponse proto) =>
        mDictFormulars.GetValueOrDefault(proto.exchgangeId)?.Reset(proto.exchgangeNum);
}

partial class NetData
{
    /// <summary>Null until the server has been asked.</summary>
    [PlayersOwn]
    public NetFestivalmarketeer? Festivalmarketeer { get; set; }
}

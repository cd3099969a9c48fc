using System.Numerics;
using CSV;
using Zell.Character;

namespace Zell.GameData;

/// <summary>A collect point as the server knows it: a plant, a tree, a stone, a chest.</summary>
public class NetFarmResProperty : INetFarmMapUnit
{
    /// <summary>The point is struck with a tool.</summary>
    public const int FarmUseWeapon = 1;

    /// <summary>The point is picked by hand.</summary>
    public const int FarmUseCollectSkill = 2;

    public NetFarmResProperty(MapResourceConfig data, int curHp)
    {
        mResCfg = data;
        SpawnPos = data.WorldPos;
        CurHealth = curHp;
        CollectData = LocalData.Instance.MapCollectPoint.GetValueOrDefault(data.iDataId);
        Drops = CollectData is { } point ? [.. DropsOf(point)] : [];
    }

    public long ResSrl => mResCfg.iInMapSrl;

    public float FaceAngle => mResCfg.FaceAngle;

    /// <summary>Where it stands, or lies since somebody has run it over.</summary>
    public Vector3 SpawnPos { get; set; }

    /// <summary>Null when the tables don't know the point.</summary>
    public CSVMapCollectPoint? CollectData { get; }

    /// <summary>One of <see cref="MapFarmResourceType"/>.</summary>
    public int CollectType => CollectData?.iCollectType ?? 0;

    public int CurHealth { get; protected set; }

    public int UnitSrl { get; private set; }

    public bool IsDone { get; set; }

    /// <summary>The items that the point can give.</summary>
    public List<int> Drops { get; }

    public MapResourceConfig mResCfg { get; }

    public void LinkUnit(int srl) => UnitSrl = srl;

    public void ChangeState(bool done) => IsDone = done;

    public virtual void OnNetDamaged(int curHp)
    {
        CurHealth = curHp;
        IsDone |= curHp < 1;
    }

    /// <summary>Whether it is no chest or trader, and the player has what it takes to work it.</summary>
    public bool CanBeWorkedBy(MainPlayerInfo player) =>
        CollectData is { iCollectType: not (MapFarmResourceType.CollectTypeBox or MapFarmResourceType.CollectTypeExchangeNPC) } point
        && (point.iFunc != FarmUseWeapon || point.iListUseWeaponId.Exists(player.UsableCollectTools.ContainsKey));

    /// <summary>The items that a kind of point can give.</summary>
    public static IEnumerable<int> DropsOf(CSVMapCollectPoint point)
    {
        var tables = LocalData.Instance;
        List<int> drops = [point.iDropRateID];
        foreach (var piece in point.sDropId.Split(';'))
        {
            if (Numbers.TryInt(piece, out var id))
                drops.Add(id);
        }

        return from id in drops
               from groupId in tables.DropNumber.GetValueOrDefault(id)?.iListDropGroupID ?? []
               let drop = tables.DropGroup.GetValueOrDefault(groupId)
               where drop is { iRate: > 0, iDropCeiling: > 0 } && drop.iDropCeiling >= drop.iDropLimit
               select drop.iItemID;
    }
}

using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Lets the traps, fences and mines of a home hurt the monsters that walk into them.</summary>
sealed class Defences : Feature
{
    const int Trap = 17;
    const int Mine = 18;
    const int Fence = 20;
    const int Sprung = 1;

    /// <summary>Uses a building up, or a part of it, and answers the damage that it does; null when it does none any more.</summary>
    public static int? SetOff(TableSet tables, List<ProtoHomeBuilding> buildings, ProtoHomeBuilding building)
    {
        if (tables.Building(building.buildId) is not { } row)
            return null;

        var isSetOff = row.iFunctionType switch
        {
            Mine => buildings.Remove(building),
            Trap => Spring(building.trapperFunction ??= new()),
            Fence => WearOut(building, row),
            _ => false,
        };
        return isSetOff ? DamageOf(row) : null;
    }

    /// <summary>What a trap or a mine does to a person: nobody in good health dies of one.</summary>
    public static int HarmTo(LocalServer server, Player player, int damage) => Math.Min(damage, new Vitals(server, player).MostHealth / 2);

    /// <summary>The most health that a trap of a home can take from a raider who steps into it; 0 when none is open.</summary>
    public static int WorstTrap(LocalServer server, Player raider, List<ProtoHomeBuilding> buildings) => HarmTo(server, raider, buildings
        .Where(building => building.trapperFunction is null or { state: < Sprung })
        .Select(building => server.Tables.Building(building.buildId))
        .Where(row => row is { iFunctionType: Trap })
        .Select(row => DamageOf(row!))
        .DefaultIfEmpty()
        .Max());

    /// <summary>Takes from a fence what a blow, or one that counts for several, costs it. False when it had fallen before.</summary>
    public static bool WearOut(ProtoHomeBuilding building, CSVHomeBuildModel row, int blows = 1)
    {
        var fence = building.trapFunction ??= new() { hp = row.iMaxHP };
        var stood = fence.hp > 0;
        fence.hp = Math.Max(fence.hp - blows * row.iDamgePerAttack, 0);
        return stood;
    }

    protected override void Listen() => OnLogic<ProtoHomeBuildAttackMonsterRequest>(Strike);

    static int DamageOf(CSVHomeBuildModel row) => Numbers.ToInt(row.sFunctionParam.Split(';')[row.iFunctionType == Mine ? 0 : 1]);

    static bool Spring(ProtoHomeTrapperFunction trap)
    {
        var wasReady = trap.state < Sprung;
        trap.state = Sprung;
        return wasReady;
    }

    void Strike(Player player, ProtoHomeBuildAttackMonsterRequest request)
    {
        var home = player.Get<HomeState>();
        if (Field.Of(Server, player) is not { Map.iMapID: WorldEntry.HomeMap } field
            || field.FindAlive(request.resId) is not { } monster || !UnitKind.IsFighter(monster.resType)
            || home.Find(request.buildSrl) is not { } building || SetOff(Server.Tables, home.Buildings, building) is not { } damage)
            return;

        var aftermath = new UnitDamage(Server, player, field);
        aftermath.Strike(monster, damage, request.pos);
        aftermath.Tell();
    }
}

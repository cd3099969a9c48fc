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

    protected override void Listen() => OnLogic<ProtoHomeBuildAttackMonsterRequest>(Strike);

    /// <summary>Each blow uses the building up, or a part of it.</summary>
    void Strike(Player player, ProtoHomeBuildAttackMonsterRequest request)
    {
        var buildings = player.Get<HomeState>().Buildings;
        if (Field.Of(Server, player) is not { Map.iMapID: WorldEntry.HomeMap } field
            || field.FindAlive(request.resId) is not { } monster || !UnitKind.IsFighter(monster.resType)
            || buildings.Find(known => known.buildSrl == request.buildSrl) is not { } building
            || Server.Tables.CSVHomeBuildModel.Find(model => model.iBuildID == building.buildId) is not { } row)
            return;

        if (row.iFunctionType == Mine)
            buildings.Remove(building);
        else if (row.iFunctionType == Trap && (building.trapperFunction ??= new()).state < Sprung)
            building.trapperFunction.state = Sprung;
        else if (row.iFunctionType == Fence && (building.trapFunction ??= new() { hp = row.iMaxHP }).hp > 0)
            building.trapFunction.hp = Math.Max(building.trapFunction.hp - row.iDamgePerAttack, 0);
        else
            return;

        var aftermath = new UnitDamage(Server, player, field);
        aftermath.Strike(monster, Numbers.ToInt(row.sFunctionParam.Split(';')[row.iFunctionType == Mine ? 0 : 1]), request.pos);
        aftermath.Tell();
    }
}

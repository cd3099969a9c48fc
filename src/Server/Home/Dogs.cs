using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets the dogs of a home bite, and be bitten.</summary>
sealed class Dogs : Feature
{
    protected override void Listen()
    {
        OnLogic<ProtoMonsterAtkHomeDogRequest>(Suffer);
        OnLogic<ProtoNpcAtkMonsterRequest>(Bite);
    }

    void Suffer(Player player, ProtoMonsterAtkHomeDogRequest request)
    {
        if (Field.Of(Server, player)?.Find(request.attackResId) is not { isDone: false } attacker
            || player.Get<HomeState>().Find(request.dogBuildSrl)?.dogHouseFucntion is not { } house)
            return;

        house.hp = Math.Max(0, house.hp - Fighters.Damage(Server, Fighters.Of(Server, attacker), default, 0));
        player.Send(new ProtoMonsterAtkHomeDogResponse { dogBuildSrl = request.dogBuildSrl, curHp = house.hp });
    }

    void Bite(Player player, ProtoNpcAtkMonsterRequest request)
    {
        var kennels = player.Get<HomeState>().Buildings.Where(building => building.dogHouseFucntion is { hp: > 0 });
        var dog = kennels.Select(building => Server.Tables.CSVDogHouse.Find(row => row.iBuildID == building.buildId))
            .Select(row => Server.Tables.Monster(row?.iMonsterID ?? 0))
            .FirstOrDefault(row => row?.iConfigID == request.atkCfgId);
        if (dog is null || Field.Of(Server, player) is not { } field || field.FindAlive(request.defResId) is not { } unit
            || !UnitKind.IsFighter(unit.resType))
            return;

        var blow = Server.Feature<Blows>().Of(player, FighterKind.Dog, dog.iID, 0);
        blow.Report(Server, request.atkSkillId);
        if (!Server.Tables.HasStep(Server.Tables.Habits(dog)?.iListSkills ?? [], request.atkSkillId) || !blow.Lands(unit.resId))
            return;

        var aftermath = new UnitDamage(Server, player, field);
        var damage = Fighters.Damage(Server, Fighters.Of(Server.Tables, dog), Fighters.Of(Server, unit), request.atkSkillId);
        aftermath.Strike(unit, damage, request.pos);
        aftermath.Tell();
    }
}

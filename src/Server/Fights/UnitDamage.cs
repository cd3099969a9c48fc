using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Takes hit points from the things of a map, and deals out what those leave that have none left.</summary>
sealed class UnitDamage(LocalServer server, Player player, Field field)
{
    readonly ProtoMapResAttackResponse hits = new();
    readonly S2CUdpFightActionResult blow = new();
    readonly List<ProtoMapResource> finished = [];

    /// <summary>What the others see of it: a skill and its bullet. 0 for nothing but the loss.</summary>
    public (int Skill, int Bullet) Looks { get; init; }

    public long FirstStruck => hits.attackResInfos[0].resId;

    public bool IsEmpty => hits.attackResInfos.Count == 0;

    /// <param name="unit">The monster or thing that is hit.</param>
    /// <param name="damage">How much it loses.</param>
    /// <param name="place">Where the client saw it: x and z, or nothing.</param>
    public void Strike(ProtoMapResource unit, int damage, List<int> place)
    {
        unit.resHp = Math.Max(0, unit.resHp - damage);
        field.NoteBlow(unit, player);
        hits.attackResInfos.Add(new AttackResInfo { resId = unit.resId, resHp = unit.resHp });
        var struck = new FighterInfo { fightertype = SharedMap.MonsterKind, dataid = unit.resId };
        blow.hittargets.Add(struck);
        blow.results.Add(new()
        {
            fighterinfo = struck,
            damage = -damage,
            hp = unit.resHp,
            skillid = Looks.Skill,
            bulletId = Looks.Bullet,
            hitAct = Looks.Bullet != 0,
        });

        // Those who have come for the player have no place of their own. Where one was last struck his bag will lie, should he burn to death.
        if (place.Count == 2 && (unit.resHp == 0 || unit.resId >= Field.FirstOwnSerial))
        {
            unit.pos.Clear();
            unit.pos.AddRange(place);
        }

        if (unit.resHp == 0)
            finished.Add(unit);
    }

    /// <summary>The client learns the new hit points first, since bags lie where somebody has fallen.</summary>
    public void Tell()
    {
        player.Send(hits);
        server.Feature<HomeCompany>().ShowBlow(player, field.Owner, blow, hits);
        foreach (var unit in finished)
        {
            if (unit.resType is UnitKind.Point or UnitKind.Chest && server.Tables.Point(unit.resDataId) is { } point)
                Fell(unit, point);
            else
                Bury(unit);
        }
    }

    void Fell(ProtoMapResource unit, CSVMapCollectPoint point)
    {
        field.Finish(unit, point.iSvrRefreshDuration);
        field.Scatter(unit, server.Draw(UnitMaker.DropsOf(point), player), point.iSvrRefreshDuration);
        player.AddExperience(server, point.iAddExp);
        server.Raise(new Gathered(player, point.iCollectPointID));
    }

    void Bury(ProtoMapResource unit)
    {
        var experience = 0;
        var who = unit.resDataId;
        if (unit.resType == UnitKind.Stranger && server.Tables.Stranger(unit.resDataId) is { } stranger)
        {
            experience = stranger.iAddExp;
            field.Finish(unit, server.Tables.Map(field.Map.iMapID)?.iRefreshTime ?? 0);
        }
        else if (server.Tables.Monster(unit.resDataId) is { } monster)
        {
            experience = monster.iAddExp;
            who = server.Tables.SamePerson(monster);
            field.Finish(unit, monster.iRefreshTime);
            var drops = unit.resType == UnitKind.WaveZombie ? server.Feature<Waves>().DropsOf(field.Owner, monster) : monster.iListDropId;
            field.LeaveLoot(unit, drops);
            foreach (var guest in field.StrikersOf(unit).Where(striker => striker != field.Owner))
                server.Feature<HomeCompany>().LeaveShare(guest, drops, field.PlaceOf(unit));
        }

        if (unit.items.Count > 0)
        {
            var loot = new ProtoMapResItemUpdateResponse { resId = unit.resId };
            loot.item.AddRange(unit.items);
            field.Owner.Send(loot);
        }

        if (unit.resType == UnitKind.PlayerZombie)
            PlayerZombies.Tell(server, player);

        // Whoever has helped has seen it off, too.
        foreach (var striker in field.StrikersOf(unit))
        {
            striker.AddExperience(server, experience);
            if (unit.resType is not (UnitKind.Stranger or UnitKind.PlayerZombie))
                server.Raise(new Killed(striker, who));
        }
    }
}

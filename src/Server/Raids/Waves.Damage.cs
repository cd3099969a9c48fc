using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>What the late beat down at a home, and what can be mended.</summary>
partial class Waves
{
    /// <summary>The blows of others for which one of who comes last counts at a fence: nobody shoots him from behind it all night.</summary>
    const int GreatBlow = 4;

    /// <summary>Nobody takes away from under their hands what the late have come for, or what they have beaten.</summary>
    public bool HaveHandsOn(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model) =>
        AreAtHomeOf(player) && (IsTarget(model) || player.Get<WaveState>().Damage.ContainsKey(building.buildSrl));

    /// <summary>A building has lost hit points to the late, which nobody has mended.</summary>
    public static bool IsBeaten(Player player, ProtoHomeBuilding building) => player.Get<WaveState>().Damage.ContainsKey(building.buildSrl);

    /// <summary>
    /// Puts right by hand what the late have beaten, once nobody of the first is left in the yard. Answers false when there is nothing to mend.
    /// </summary>
    public bool Mend(Player player, long serial)
    {
        var damage = player.Get<WaveState>().Damage;
        if (!damage.TryGetValue(serial, out var lost) || player.BuildingAtHand(Server, serial) is not { } building
            || Server.Tables.Building(building.buildId) is not { } model)
            return false;

        var stock = new Materials(Server, player);
        if (AreAtHomeOf(player) && HomeOf(player)?.Wave.Any(late => WaitOf(late.resDataId) == 0) != false)
        {
            player.Tell("txt_server_build_among_late");
        }
        else if (!stock.Take(HomeRules.MendingOf(model, lost)))
        {
            player.Tell("txt_build_levelup_no_material");
        }
        else
        {
            damage.Remove(serial);
            player.Get<WaveState>().Beaten.Remove(serial);
            stock.Tell();
            player.Send(new ProtoZombieWaveBuildingInfoResponse { builds = { new() { buildSrl = serial, curHp = model.iMaxHP } } });
            Server.SaveSoon();
        }

        return true;
    }

    /// <summary>Tells a player who comes home how his walls hold, and what he has still to mend.</summary>
    public void TellDamage(Player player)
    {
        if (FindDamage(player) is { builds.Count: > 0 } damaged)
            player.Send(damaged);
        TellGaps(player);
    }

    /// <summary>What a guest sees of it: cracked walls, lights that his host has put out, and whether the late are still there.</summary>
    public S2CFriendsDamage DamageOf(Player host)
    {
        var seen = new S2CFriendsDamage { playerId = host.Id, areLateThere = AreAtHomeOf(host) };
        seen.builds.AddRange(FindDamage(host).builds);
        seen.putOut.AddRange(host.Get<WaveState>().Wave?.putOut ?? []);
        return seen;
    }

    static void TellGaps(Player player)
    {
        var answer = new S2CWallGaps();
        answer.walls.AddRange(player.Get<HomeState>().Gaps);
        if (answer.walls.Count > 0)
            player.Send(answer);
    }

    ProtoZombieWaveBuildingInfoResponse FindDamage(Player player)
    {
        var damaged = new ProtoZombieWaveBuildingInfoResponse();
        foreach (var (serial, lost) in player.Get<WaveState>().Damage)
        {
            if (player.Get<HomeState>().Find(serial) is { } building && Server.Tables.Building(building.buildId) is { } model)
                damaged.builds.Add(new() { buildSrl = serial, curHp = model.iMaxHP - lost });
        }

        return damaged;
    }

    /// <summary>A door that takes the place of a beaten wall is beaten as much.</summary>
    public void PassOnDamage(Player player, ProtoHomeBuilding before, ProtoHomeBuilding now)
    {
        if (!player.Get<WaveState>().Damage.Remove(before.buildSrl, out var lost))
            return;

        player.Get<WaveState>().Damage[now.buildSrl] = lost * MostHitPoints(now) / Math.Max(1, MostHitPoints(before));
        TellDamage(player);
    }

    /// <summary>A wall of boards becomes one of bricks: in peace as good as new, under the blows of the late as beaten as before.</summary>
    public void Renew(Player player, ProtoHomeBuilding building, CSVHomeBuildModel before, CSVHomeBuildModel now)
    {
        if (!player.Get<WaveState>().Damage.Remove(building.buildSrl, out var lost) || !AreAtHomeOf(player))
            return;

        player.Get<WaveState>().Damage[building.buildSrl] = lost * now.iMaxHP / Math.Max(1, before.iMaxHP);
        TellDamage(player);
    }

    int MostHitPoints(ProtoHomeBuilding building) => Server.Tables.Building(building.buildId)?.iMaxHP ?? 0;

    bool IsTarget(CSVHomeBuildModel model) => Param(TargetsRow).Split(';').Select(Numbers.ToInt).Contains(model.iBuildID);

    static bool IsFence(CSVHomeBuildModel model) => model.iFunctionType == (int)BuildingFunction.Fence;

    bool HasHadEnough(ProtoZombieWaveState wave) => !(wave.costLuxury < Row(wave.LuxuryLevel)?.iDestroyLimit);

    /// <summary>
    /// Each strikes no faster than his kind does, at what he has come for or at the walls and fences around it. Who has had enough still breaks
    /// the fence before his host, and who comes last his wall.
    /// </summary>
    void Strike(Player player, ProtoZombieWaveAttackBuildRequest request)
    {
        var state = player.Get<WaveState>();
        if (state.Wave is not { } wave
            || HomeOf(player)?.FindAlive(request.resId) is not { resType: UnitKind.WaveZombie } walker
            || Server.Tables.Monster(walker.resDataId)?.iListClanDamage is not [_, var pause, var skill, ..]
            || player.Get<HomeState>().Find(request.buildSrl) is not { } building
            || Server.Tables.Building(building.buildId) is not { } model
            || !(IsFence(model) || (HomeRules.IsWall(model) && ComesLast(walker.resDataId))
                || (!HasHadEnough(wave) && (IsTarget(model) || HomeRules.IsWall(model)))))
            return;

        var blow = Server.Feature<Blows>().Of(player, FighterKind.Unit, walker.resId, skill);
        blow.Report(Server, skill, pause);
        if (IsFence(model))
        {
            if (blow.Lands(building.buildSrl))
                Defences.WearOut(building, model, ComesLast(walker.resDataId) ? GreatBlow : 1);
            if (building.trapFunction is { hp: < 1 })
                state.Beaten[building.buildSrl] = model.iBuildID;
            Tell(building.trapFunction?.hp ?? model.iMaxHP);
            return;
        }

        Tell(blow.Lands(building.buildSrl) ? Beat(player, building, model, model.iDamgePerAttack)
            : model.iMaxHP - state.Damage.GetValueOrDefault(building.buildSrl));

        void Tell(int left) =>
            player.Send(new ProtoZombieWaveAttackBuildResponse { info = new() { buildSrl = building.buildSrl, curHp = left } });
    }

    /// <summary>
    /// Takes hit points from a building, and answers how many are left. The very first beat nothing to pieces that is dear to their host: he can
    /// mend it. They have had as much of it as if it were gone.
    /// </summary>
    int Beat(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model, int hitPoints)
    {
        var state = player.Get<WaveState>();
        var before = state.Damage.GetValueOrDefault(building.buildSrl);
        var lost = before + hitPoints;
        state.Beaten[building.buildSrl] = model.iBuildID;
        if (lost >= model.iMaxHP && (!state.IsFirst || HomeRules.IsWall(model)))
        {
            Destroy(player, building, model);
            return 0;
        }

        lost = Math.Min(lost, model.iMaxHP - 1);
        state.Damage[building.buildSrl] = lost;
        if (HomeRules.IsDown(model, model.iMaxHP - lost) && !HomeRules.IsDown(model, model.iMaxHP - before))
            state.Wave!.costLuxury += model.iLuxury;
        return model.iMaxHP - lost;
    }

    /// <summary>
    /// A wave takes only buildings. What lay on them and half of what they were made of goes into the player's bags or, without room there, comes by
    /// post, and what was done counts as taken out.
    /// </summary>
    void Destroy(Player player, ProtoHomeBuilding building, CSVHomeBuildModel model)
    {
        var state = player.Get<WaveState>();
        var bench = building.MakingFunction;
        var home = player.Get<HomeState>();
        Server.Feature<Beds>().Rouse(player, building);
        Server.Feature<Construction>().Clear(player, building, model);
        if (HomeRules.IsWall(model))
        {
            new HomePlot(Server.Tables, home).TurnIndoors(building);
            home.Gaps.Add(building);
        }

        home.Buildings.Remove(building);
        state.Wave!.costLuxury += model.iLuxury;
        state.Damage.Remove(building.buildSrl);
        state.Beaten.Remove(building.buildSrl);
        state.Destroyed.Add(model.iBuildID);
        ProtoInventoryItem?[] stacks = [.. bench?.itemSource ?? [], .. bench?.itemProduction ?? [], bench?.itemFuel];
        var parts = HomeRules.ParseItems(model.sNeedItem).Where(static need => need.Count > 1)
            .Select(static need => new ProtoBaseItem { itemId = need.Id, itemCount = need.Count / 2 });
        List<ProtoBaseItem> saved = [.. Goods.Of(stacks.OfType<ProtoInventoryItem>()), .. parts];
        if (saved.Count > 0 && PostOffice.Give(Server, player, Server.Text("txt_server_wreck_title"), saved))
            state.Saved.AddRange(saved);
        bench?.itemProduction.ForEach(pile => Server.Raise(new Produced(player, pile.itemId, pile.itemCount)));
        Server.SaveSoon();
    }

    /// <summary>
    /// Takes what the client reckons, as far as a wave could do it: its targets until it has enough. It beats down one fence, whose wreck stays
    /// as it does when somebody is there.
    /// </summary>
    void Reckon(Player player, ProtoZombieWaveState wave, List<long> serials)
    {
        var hasBrokenFence = false;
        foreach (var serial in serials)
        {
            if (player.Get<HomeState>().Find(serial) is not { } building || Server.Tables.Building(building.buildId) is not { } model)
                continue;

            if (IsFence(model) && !hasBrokenFence)
            {
                hasBrokenFence = true;
                (building.trapFunction ??= new()).hp = 0;
                player.Get<WaveState>().Beaten[serial] = model.iBuildID;
                Repairs.Tell(player, building);
            }
            else if (IsTarget(model) && !HasHadEnough(wave) && Beat(player, building, model, model.iMaxHP) == 0)
            {
                player.Send(new ProtoHomeEditBuildResponse { buildSrl = serial });
            }
        }

        TellDamage(player);
    }
}

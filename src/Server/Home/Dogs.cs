using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Lets the dogs of a home eat, hunt, fetch and bite, and be bitten.</summary>
sealed class Dogs : Feature
{
    /// <summary>What each level of his master adds to a dog's bite, and to his hide.</summary>
    const int Teeth = 1, Hide = 4;

    /// <summary>What owners know already of their dogs' needs.</summary>
    readonly HashSet<(Player Owner, string Key, string Names)> known = [];

    /// <summary>Whether a dog brings home all that a dead player carries. Not out of a home, nor from among other players.</summary>
    public bool Fetch(Player player)
    {
        if (player.Get<LocationState>() is not { Shared: 0, Entered: not (0 or WorldEntry.HomeMap) and var map }
            || Server.Tables.Map(map)?.iMapType == RaidOffers.RaidMap || CatchUp(player).Find(kennel => kennel.CanFetch) is not { } dog)
            return false;

        dog.Fetch();
        dog.Tell();
        return true;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => CatchUp(player);

    protected internal override void OnLeft(Player player) => known.RemoveWhere(need => need.Owner == player);

    protected internal override void OnSecond(Player player)
    {
        if (!player.Get<LocationState>().IsAtHome(Server.Clock.Now))
            return;

        foreach (var kennel in CatchUp(player))
            kennel.LickWounds();
    }

    protected override void Listen()
    {
        OnLogic<ProtoHomeDogHouseFucntionInfoRequest>((player, request) =>
            Kennel.Of(Server, player, player.Get<HomeState>().Find(request.buildSrl))?.Tell());
        OnLogic<ProtoAddDogFoodRequest>((player, request) => At(player, request.buildSrl, kennel => kennel.Feed()));
        OnLogic<ProtoDogHuntingStartRequest>((player, request) => At(player, request.buildSrl, kennel => kennel.StartHunt()));
        On<HomeShown>(shown => TellOfNeeds(shown.Owner));
        On<WaveSurvived>(wave => TellOfNeeds(wave.Player));
        On<HomeSleptThrough>(night => CatchUp(night.Owner).ForEach(kennel => kennel.Tell()));
        OnLogic<ProtoMonsterAtkHomeDogRequest>(Suffer);
        OnLogic<ProtoNpcAtkMonsterRequest>(Bite);
    }

    List<Kennel> CatchUp(Player player) =>
        [.. player.Get<HomeState>().Buildings.Select(record => Kennel.Of(Server, player, record)).OfType<Kennel>()];

    /// <summary>A dog who is hurt or asleep does nothing for his owner, who might learn it only when he needs him. Once is enough.</summary>
    void TellOfNeeds(Player owner)
    {
        var kennels = CatchUp(owner);
        TellOf(static kennel => kennel.IsHurt, "txt_server_dog_lies_hurt");
        TellOf(static kennel => kennel is { IsHurt: false, SleepsHungry: true }, "txt_server_dog_sleeps_hungry");

        void TellOf(Predicate<Kennel> isNeedy, string key)
        {
            var names = string.Join(", ", kennels.FindAll(isNeedy).Select(static kennel => kennel.Name));
            known.RemoveWhere(need => need.Owner == owner && need.Key == key && need.Names != names);
            var isNews = false;
            if (names != "")
                Server.Feature<Remarks>().Say(owner, key, [names], isTrue: () => CatchUp(owner).Exists(isNeedy) && IsNews());

            bool IsNews() => isNews |= known.Add((owner, key, names));
        }
    }

    /// <param name="player">The player who asks.</param>
    /// <param name="serial">Where he says he stands.</param>
    /// <param name="act">Answers the key of a refusal, or null.</param>
    void At(Player player, long serial, Func<Kennel, string?> act)
    {
        var kennel = Kennel.Of(Server, player, player.BuildingAtHand(Server, serial));
        if ((kennel is null ? "txt_server_not_at_home" : act(kennel)) is { } refusal)
            player.Tell(refusal);
        kennel?.Tell();
        Server.SaveSoon();
    }

    void Suffer(Player player, ProtoMonsterAtkHomeDogRequest request)
    {
        if (Field.Of(Server, player)?.Find(request.attackResId) is not { isDone: false } attacker
            || player.Get<HomeState>().Find(request.dogBuildSrl) is not { dogHouseFucntion: { } house } record
            || Kennel.Of(Server, player, record) is not { IsHurt: var wasHurt } kennel)
            return;

        var dog = new FightValues(0, Hide * player.Get<RoleState>().Level, 0, 0);
        house.hp = Math.Max(Kennel.Beaten, house.hp - Fighters.Damage(Server, Fighters.Of(Server, attacker), dog, 0));
        if (kennel.IsHurt && !wasHurt)
            Server.Feature<Remarks>().Say(player, "txt_server_dog_goes_down", [kennel.Name], delay: 0, isUrgent: true);
        player.Send(new ProtoMonsterAtkHomeDogResponse { dogBuildSrl = request.dogBuildSrl, curHp = house.hp });
    }

    void Bite(Player player, ProtoNpcAtkMonsterRequest request)
    {
        var kennels = player.Get<HomeState>().Buildings.Where(building => building.dogHouseFucntion is { hp: > Kennel.Beaten });
        var dog = kennels.Select(building => Server.Tables.CSVDogHouse.Find(row => row.iBuildID == building.buildId))
            .Select(row => Server.Tables.Monster(row?.iMonsterID ?? 0))
            .FirstOrDefault(row => row?.iConfigID == request.atkCfgId);
        if (dog is null || Field.Of(Server, player) is not { } field || field.FindAlive(request.defResId) is not { } unit
            || !UnitKind.IsFighter(unit.resType))
            return;

        var blow = Server.Feature<Blows>().Of(player, FighterKind.Friend, dog.iID, 0);
        blow.Report(Server, request.atkSkillId);
        if (!Server.Tables.HasStep(Server.Tables.Habits(dog)?.iListSkills ?? [], request.atkSkillId) || !blow.Lands(unit.resId))
            return;

        var aftermath = new UnitDamage(Server, player, field);
        var own = Fighters.Of(Server.Tables, dog);
        own = own with { Attack = own.Attack + Teeth * player.Get<RoleState>().Level };
        var damage = Fighters.Damage(Server, own, Fighters.Of(Server, unit), request.atkSkillId);
        aftermath.Strike(unit, damage, request.pos);
        aftermath.Tell();
    }
}

using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Lets somebody be in trouble on a map now and then. Whoever helps may draw a present.</summary>
sealed class MapEvents : Feature
{
    /// <summary>Milliseconds after which he calls again.</summary>
    const long CallPause = 25_000;

    const int Percent = 100;

    /// <summary>Seconds of play in which nobody else gets into trouble: somebody who always calls is no surprise.</summary>
    const int Pause = 1200;

    /// <summary>Seconds of play after which a newcomer can be of help.</summary>
    const int Settled = 8 * 60;

    internal const int Running = 0;
    const int Drawn = 1;
    const int Taken = 2;

    /// <summary>Whom each player has heard calling for help last.</summary>
    readonly Dictionary<Player, ProtoMapResource> heard = [];

    /// <summary>In which event each player has last struck at those who beset somebody. He holds out for his helper.</summary>
    readonly Dictionary<Player, ProtoMapFarmEvent> helped = [];

    /// <summary>Null when nothing happens on this visit.</summary>
    public static ProtoMapFarmEvent? Begin(LocalServer server, Player player, Field field)
    {
        var state = player.Get<FieldState>();
        var now = player.Get<PlayTime>().Seconds;
        var isQuiet = field.IsCalm || now < (state.LastTrouble + Pause ?? Settled);
        var id = field.NextEvent != 0 || isQuiet ? field.NextEvent : ByChance(server, player, field);
        field.NextEvent = 0;
        if (!server.Tables.CSVMapEvt.Exists(row => row.iMapEvtID == id))
            return null;

        state.LastTrouble = now;
        field.LastEvent = id;

        var begun = new ProtoMapFarmEvent { evtId = id, state = Running };
        foreach (var place in server.Tables.CSVMapEvtConfig.Where(row => row.iMapEvtID == id))
        {
            if (place.iDataType is not (UnitKind.Monster or UnitKind.Friend)
                || field.AddMonster(place.iDataId, ConfigText.ToV2(place.sPosInfo)) is not { } unit)
                continue;

            unit.resType = place.iDataType;
            begun.res.Add(unit);
        }

        return begun;
    }

    /// <summary>The event that a lost link has broken off, with those who still live; null when its present is taken.</summary>
    public static ProtoMapFarmEvent? Resume(Field field)
    {
        if (field.Event is not { state: not Taken } current)
            return null;

        var living = LivingOf(field, current);
        current.res.Clear();
        current.res.AddRange(living);
        return living.Exists(unit => unit.resType == UnitKind.Friend) ? current : null;
    }

    /// <summary>The player has struck somebody.</summary>
    public void Note(Player player, Field field, ProtoMapResource struck)
    {
        if (field.Event is { } current && current.res.Exists(unit => unit.resId == struck.resId))
            helped[player] = current;
    }

    /// <summary>
    /// The late strike at the person in trouble. Once he has fallen, nobody can help him any more; but he doesn't fall before the eyes of who
    /// has begun to.
    /// </summary>
    public void Harm(Player player, ProtoMapResource attacker, int skillId, long target)
    {
        if (Field.Of(Server, player) is not { Event: { } current } field || IsWon(field, current)
            || field.FindAlive(target) is not { resType: UnitKind.Friend } person
            || !new Wounds(Server, player).Lands(attacker, skillId, target))
            return;

        var damage = Fighters.Damage(Server, Fighters.Of(Server, attacker), Fighters.Of(Server, person), skillId);
        person.resHp = Math.Max(helped.GetValueOrDefault(player) == current ? 1 : 0, person.resHp - damage);
        var answer = new ProtoMapResAttackResponse();
        answer.attackResInfos.Add(new AttackResInfo { resId = target, resHp = person.resHp });
        player.Send(answer);
        if (person.resHp > 0)
            return;

        var row = Server.Tables.Monster(person.resDataId) ?? new CSVMonsterGenerator();
        field.Finish(person, row.iRefreshTime);
        if (heard.GetValueOrDefault(player) == person)
            player.Remark("txt_server_came_too_late", row.sName);
    }

    /// <summary>The person in trouble strikes back. Until somebody helps he soon tires.</summary>
    public void Strike(Player player, Field field, ProtoMapResource person, C2SDungeonFightAction request)
    {
        const int Fresh = 2;
        var isHelped = field.Event is { } current && helped.GetValueOrDefault(player) == current;
        var aftermath = new UnitDamage(Server, player, field);
        foreach (var hit in request.hits)
        {
            if (hit.fighter is not { dungeonFighterType: FighterKind.Unit } target || field.FindAlive(target.dataid) is not { } unit
                || !UnitKind.IsFighter(unit.resType) || !new Wounds(Server, player).Lands(person, request.skillId, unit.resId))
                continue;

            var isTired = !isHelped && unit.resHp * Fresh < Server.Tables.Monster(unit.resDataId)?.iMaxHP;
            var damage = Fighters.Damage(Server, Fighters.Of(Server, person), Fighters.Of(Server, unit), request.skillId);
            aftermath.Strike(unit, isTired ? 1 : damage, hit.pos);
        }

        if (!aftermath.IsEmpty)
            aftermath.Tell();
    }

    protected internal override void OnLeft(Player player)
    {
        heard.Remove(player);
        helped.Remove(player);
    }

    protected override void Listen()
    {
        On<Arrived>(arrival =>
        {
            TellWhoCalls(arrival.Player);
            TellWhoIsQuick(arrival.Player);
        });
        On<LeftMap>(left =>
        {
            SendOn(left.Player);
            var state = left.Player.Get<FieldState>();
            if (left.MapType == Server.Tables.Map(WorldEntry.HomeMap)?.iMapType)
                state.LeftHome = left.Player.Get<PlayTime>().Seconds;
            else if (state.Maps.TryGetValue(state.LastVisited, out var map))
                map.Left = left.Player.Get<PlayTime>().Seconds;
        });
        OnLogic<ProtoMapTakeEvtItemListRequest>(Draw);
        OnLogic<ProtoMapGetEvtItemAwardRequest>(HandOut);
        OnWord("mapEvent", (player, words) =>
            (Field.On(Server, player, words.Int(0)) ?? throw new GmException("there is no such map")).NextEvent = words.Int(1));
    }

    static List<ProtoMapResource> LivingOf(Field field, ProtoMapFarmEvent current) =>
        [.. current.res.Select(unit => field.FindAlive(unit.resId)).OfType<ProtoMapResource>()];

    /// <summary>All monsters are dead, and the person isn't.</summary>
    static bool IsWon(Field field, ProtoMapFarmEvent current)
    {
        var living = LivingOf(field, current);
        return living.Count > 0 && living.TrueForAll(unit => unit.resType == UnitKind.Friend);
    }

    /// <summary>0 for none. It has dice of its own, and brings nothing twice in a row where there is a choice.</summary>
    static int ByChance(LocalServer server, Player player, Field field)
    {
        var dice = new Random(field.SeedOf(0));
        if (server.Tables.FirstCopy(field.Map.iMapID) is not { } copy || dice.Next(Percent) >= copy.iMapEvtRate)
            return 0;

        var ids = Array.FindAll(Array.ConvertAll(copy.sMapEvtList.Split(';'), Numbers.ToInt), id => !Alibis.HasAlibi(server, player, id));
        var others = Array.FindAll(ids, id => id != field.LastEvent);
        return others.Length > 0 ? others[dice.Next(others.Length)] : ids.FirstOrDefault();
    }

    /// <summary>Whoever is in trouble is often too far away to be heard.</summary>
    void TellWhoCalls(Player player)
    {
        if (Field.Of(Server, player) is not { Event: { state: Running } current } field || IsWon(field, current)
            || LivingOf(field, current).Find(unit => unit.resType == UnitKind.Friend) is not { } person
            || Server.Tables.Monster(person.resDataId) is not { } row)
            return;

        // He calls again for whoever has had other things to do.
        var remarks = Server.Feature<Remarks>();
        remarks.Say(player, "txt_server_calls_for_help", [row.sName], isTrue: IsCalling, isUrgent: true);
        remarks.Say(player, "txt_server_calls_for_help", [row.sName], CallPause, IsCalling, isUrgent: true);

        bool IsCalling()
        {
            if (IsWon(field, current) || field.FindAlive(person.resId) is null)
                return false;

            heard[player] = person;
            return true;
        }
    }

    /// <summary>A trader whom the player has just left at another place is back before him.</summary>
    void TellWhoIsQuick(Player player)
    {
        if (Field.Of(Server, player)?.Trader is { } trader && Alibis.WasLeftBehind(Server, player, trader.iNpcConfigID))
            Server.Feature<Remarks>().Say(player, "txt_server_was_quicker", [trader.sCollectName], isPassing: true);
    }

    /// <summary>Whoever has known the way to farther places for a while is given what people carry there.</summary>
    string PresentsFor(Player player, Field field, int eventId)
    {
        const int Acquaintance = 2;
        var level = player.Get<RoleState>().Level;
        var farthest = Server.Tables.CSVMapCopy.Where(static copy => copy.sMapEvtList != "")
            .Select(copy => (Events: copy.sMapEvtList, Server.Tables.Map(copy.iMapID)!.iOpenLv))
            .Where(place => place.iOpenLv > field.Map.iOpenLv && place.iOpenLv + Acquaintance <= level)
            .OrderByDescending(static place => place.iOpenLv).FirstOrDefault();
        var id = farthest.Events is { } events ? Numbers.ToInt(events.Split(';')[0]) : eventId;
        return Server.Tables.CSVMapEvt.Find(row => row.iMapEvtID == id)?.sRewardItemId ?? "";
    }

    int Choose(Player player, List<ProtoBaseItem> presents)
    {
        var wanted = presents.Index().Where(present => IsWanted(player, present.Item)).Select(present => present.Index).ToList();
        return wanted.Count == 0 ? 0 : wanted[Server.Dice.Next(wanted.Count)];
    }

    /// <summary>Nobody is given something to wear or to wield that is no better than his own, nor what he has plenty of.</summary>
    bool IsWanted(Player player, ProtoBaseItem present)
    {
        const int Plenty = 4;
        return Server.Tables.IsGear(present.itemId)
            ? Drops.CountOwned(player, present.itemId) == 0 && !Server.Feature<Equipment>().Outdoes(player, present.itemId)
            : Drops.CountOwned(player, present.itemId) < Plenty * present.itemCount;
    }

    void Draw(Player player, ProtoMapTakeEvtItemListRequest request)
    {
        if (Field.Of(Server, player) is not { Event: { } current } field || current.evtId != request.evtId || !IsWon(field, current))
        {
            player.Tell("txt_server_not_yet");
            return;
        }

        Wrap(player, field, current);
        var answer = new ProtoMapTakeEvtItemListResponse
        {
            evtId = current.evtId,
            awardIndex = current.awardIndex,
            awardState = current.state
        };
        answer.items.AddRange(current.items);
        player.Send(answer);
    }

    /// <summary>What somebody gives doesn't change any more once it has been chosen.</summary>
    void Wrap(Player player, Field field, ProtoMapFarmEvent current)
    {
        if (current.state != Running)
            return;

        current.items.AddRange(ItemTexts.Read(PresentsFor(player, field, current.evtId).Replace(';', ':').Replace('#', ';')));
        current.awardIndex = Choose(player, current.items);
        current.state = Drawn;
    }

    /// <summary>A player who has helped somebody and goes without his present gets it all the same.</summary>
    void SendOn(Player player)
    {
        var maps = player.Get<FieldState>().Maps;
        var here = player.Get<LocationState>().Entered;
        foreach (var copy in Server.Tables.CSVMapCopy)
        {
            if (copy.iMapID == here || maps.GetValueOrDefault(copy.iMapCopyID)?.Event is not { state: not Taken } current
                || Field.On(Server, player, copy.iMapID) is not { } field || !IsWon(field, current))
                continue;

            Wrap(player, field, current);
            if (current.items.ElementAtOrDefault(current.awardIndex) is { } present)
                Give(player, present);
            current.state = Taken;
            Server.SaveSoon();
        }
    }

    void Give(Player player, ProtoBaseItem present)
    {
        var title = Server.Text("txt_server_parcel");
        if (!player.IsUp())
            PostOffice.Deliver(Server, player, title, Server.Text("txt_server_parcel_forgotten"), present);
        else if (PostOffice.Give(Server, player, title, [present]))
            player.News("txt_server_parcel_given", Server.Tables.Item(present.itemId)?.sItemName ?? "");
    }

    /// <summary>A postman's parcel for which the bags have no room comes by post.</summary>
    void HandOut(Player player, ProtoMapGetEvtItemAwardRequest request)
    {
        if (Field.Of(Server, player)?.Event is not { state: Drawn } current || current.evtId != request.evtId
            || current.items.ElementAtOrDefault(current.awardIndex) is not { } present)
        {
            player.Tell("txt_server_not_yet");
            return;
        }

        PostOffice.Give(Server, player, Server.Text("txt_server_parcel"), [present]);
        current.state = Taken;
        Server.SaveSoon();
        player.Send(new ProtoMapGetEvtItemAwardResponse { items = present, awardState = Taken });
    }
}

using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Lets monsters and strangers appear while a player is on a map.</summary>
sealed class MapSpawns : Feature
{
    const int Percent = 100;
    const float GoldenAngle = 2.4f;

    /// <summary>Strangers leave beginners alone.</summary>
    const int StrangersLevel = 4;

    /// <summary>What an event's initial state is that spares beginners, and up to which level and for how many seconds of play one is such.</summary>
    const int ForSettled = 2, SettledLevel = 2, SettledTime = 8 * 60;

    /// <summary>The percentage by which a stranger has more hit points for each level after that.</summary>
    const int HealthPerLevel = 12;

    /// <summary>How far apart those stand who come together.</summary>
    const float Spacing = 1.1f;

    protected override void Listen()
    {
        OnLogic<C2SAddMonsterResource>(AddMonsters);
        OnLogic<PBRanomNpcAppearRequest>((player, request) =>
        {
            if (request.searcher > 0)
                SearchPockets(player, request.searcher);
            else
                MaybeSendStranger(player);
        });
        OnWord("monster", PutMonsters);
        OnWord("slay", (player, _) => Slay(player));
        OnWord("stranger", (player, words) => SendStranger(player, FieldOf(player), Server.Tables.Stranger(words.Int(0))
            ?? throw new GmException($"there is no stranger {words[0]}")));
    }

    /// <summary>The place of one of a crowd: the first stands in the middle, the others around it as the seeds of a sunflower do.</summary>
    static Vector2 InCrowd(Vector2 middle, int index) =>
        middle + new Vector2(MathF.Sin(index * GoldenAngle), MathF.Cos(index * GoldenAngle)) * Spacing * MathF.Sqrt(index);

    /// <summary>Whoever comes with others of another kind stands beside them, not within them.</summary>
    static Vector2 FreePlace(Field field, Vector2 middle)
    {
        var taken = field.Units.Where(unit => UnitKind.IsFighter(unit.resType) && !unit.isDone).Select(field.PlaceOf).ToList();
        return Enumerable.Range(0, taken.Count + 1)
            .Select(index => InCrowd(middle, index))
            .FirstOrDefault(place => taken.TrueForAll(other => Vector2.Distance(other, place) > Spacing / 2), middle);
    }

    static void Tell(Player player, IEnumerable<ProtoMapResource?> monsters)
    {
        var answer = new S2CAddMonsterResource();
        answer.monster.AddRange(monsters.OfType<ProtoMapResource>());
        if (answer.monster.Count > 0)
            player.Send(answer);
    }

    /// <summary>The client knows when somebody comes. Each event counts once a visit.</summary>
    void AddMonsters(Player player, C2SAddMonsterResource request)
    {
        if (Field.Of(Server, player) is not { } field || request is not { pos: { } at, monster: [var group] })
            return;

        var kind = ComingFor(player, field.Map.iMapID, group.key);
        var count = Math.Min(Math.Min(group.value, field.Room), Allowance(player, field.Map.iMapID, kind) - field.CountBrought(kind));
        if (count > 0 && float.IsFinite(at.x) && float.IsFinite(at.y))
            Tell(player, Enumerable.Range(0, count).Select(_ => field.Bring(kind, FreePlace(field, new Vector2(at.x, at.y)))));
    }

    /// <summary>To an old hand who has company, or breaks into a home, those come who have moved there for his sake.</summary>
    int ComingFor(Player player, int mapId, int kind) => player.Get<Roster>().Team.Any() || Server.Tables.Map(mapId)?.iMapType == RaidOffers.RaidMap
        ? Successors.Of(Server.Tables, mapId, player.Get<RoleState>().Level, kind, serial: 0)
        : kind;

    /// <summary>How many of a kind the events of a map bring in all, if each chooses the team that has most of them.</summary>
    int Allowance(Player player, int mapId, int monsterId) => Server.Tables.CSVSceneSpawnMonster
        .Where(row => row.iMapID == mapId && (row.iInitialState != ForSettled || IsSettled(player)))
        .Sum(row => row.iListMonsterTeamID.Select(
            team => Team(team).Where(pair => ComingFor(player, mapId, pair.Id) == monsterId).Sum(pair => pair.Count)).DefaultIfEmpty().Max());

    static bool IsSettled(Player player) => player.Get<RoleState>().Level >= SettledLevel && player.Get<PlayTime>().Seconds >= SettledTime;

    IEnumerable<(int Id, int Count)> Team(int id) =>
        Server.Tables.CSVSpawnMonster.Where(row => row.iMonsterTeamID == id).SelectMany(row => row.Monsters());

    /// <summary>"monster:101:4:-40:3" puts three Neighbours around a place.</summary>
    void PutMonsters(Player player, GmWords words)
    {
        var field = FieldOf(player);
        var id = words.Int(0);
        var at = new Vector2(words.Float(1), words.Float(2));
        if (Server.Tables.Monster(id) is null)
            throw new GmException($"there is no monster {id}");

        Tell(player, Enumerable.Range(0, Math.Clamp(words.Int(3, 1), 0, 200)).Select(index => field.AddMonster(id, InCrowd(at, index))));
    }

    /// <summary>Kills the monster that came last.</summary>
    void Slay(Player player)
    {
        var field = FieldOf(player);
        var monster =
            field.Units.LastOrDefault(unit => UnitKind.IsFighter(unit.resType) && !unit.isDone) ?? throw new GmException("nobody is there");
        var aftermath = new UnitDamage(Server, player, field);
        aftermath.Strike(monster, monster.resHp, []);
        aftermath.Tell();
    }

    Field FieldOf(Player player) => Field.Of(Server, player) ?? throw new GmException("the player is on no map of his own");

    /// <summary>Now and then somebody comes who wants the player's bag.</summary>
    void MaybeSendStranger(Player player)
    {
        if (player.Get<RoleState>().Level < StrangersLevel
            || Field.Of(Server, player) is not { IsCalm: false } field || Server.Tables.FirstCopy(field.Map.iMapID) is not { } copy
            || field.Units.Count(UnitKind.IsLivingStranger) >= copy.iMaxNPCNum
            || Server.Dice.Next(Percent) >= copy.iNPCAppearRate)
            return;

        // Two of a kind would look like the same man, also when one of them lies there already.
        var ids = Array.ConvertAll(copy.sRandomNPC.Split(';'), Numbers.IntOrZero);
        var others = Array.FindAll(ids, id => !field.Units.Any(unit => unit.resType == UnitKind.Stranger && unit.resDataId == id));
        ids = others.Length > 0 ? others : ids;
        if (Server.Tables.Stranger(ids[Server.Dice.Next(ids.Length)]) is { } row)
            SendStranger(player, field, row);
    }

    /// <summary>
    /// A stranger who takes the player for dead helps himself to half of something, but to nothing that the player fights or heals with. Whoever
    /// strikes him down has it back. He does so once, also when the player has left the game meanwhile.
    /// </summary>
    void SearchPockets(Player player, long serial)
    {
        var bags = new Bags(Server, player);
        var things = bags.Pocket.Items.Concat(bags.ExtraBag.Items)
            .Where(item => (ItemTypes)(Server.Tables.Item(item.itemId)?.iItemType ?? 0) is ItemTypes.Other or ItemTypes.Food or ItemTypes.Water)
            .ToList();
        if (things.Count == 0 || Field.Of(Server, player)?.FindAlive(serial) is not { resType: UnitKind.Stranger, hasRobbed: false } stranger
            || stranger.items.Count >= UnitMaker.SlotsOf(Server.Tables, stranger))
        {
            return;
        }

        var thing = things[Server.Dice.Next(things.Count)];
        var count = (thing.itemCount + 1) / 2;
        var id = thing.itemId;
        if (!bags.Take(id, count))
            return;

        stranger.hasRobbed = true;
        new UnitMaker(Server, player).Put(stranger, id, count);
        bags.Tell();
        player.Tell("txt_server_pockets_searched", Server.NamesOf(Goods.Sum([(id, count)])));
    }

    /// <summary>Who is after an old hand's bag has lived as long as he has.</summary>
    static int HealthOf(CSVCharacter role, int level) => role.iMaxHP * (100 + HealthPerLevel * Math.Max(0, level - StrangersLevel)) / 100;

    /// <summary>The client chooses a place for him near the player.</summary>
    void SendStranger(Player player, Field field, CSVBattleNPCGenerator row)
    {
        if (Server.Tables.Role(row.iRoleType) is not { } role)
            return;

        var health = HealthOf(role, player.Get<RoleState>().Level);
        var stranger = field.Add(new ProtoMapResource { resType = UnitKind.Stranger, resDataId = row.iID, resHp = health });
        stranger.pos.AddRange([0, 0]);
        var maker = new UnitMaker(Server, player);
        maker.Fill(stranger, [row.iDropID]);

        // Nobody fights for rags that are worse than his own.
        foreach (var worn in Fighters.ThingsOf(row).Where(worn => !Server.Feature<Equipment>().Outdoes(player, worn)))
            maker.Put(stranger, worn, 1);
        player.Send(new PBRanomNpcAppearResponse { randomNpc = stranger });
    }
}

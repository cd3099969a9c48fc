/*
 * Fills the player's lists for a script: the word after the step picks one filling method. Throng
 * first makes sure that 180 made-up players exist under one account, then hands them to that
 * method with the server and the player. The methods pick their people by position in that list,
 * so its order and length matter. Talk sends finished responses instead of filling server state,
 * and the cards go straight into the client's NetData.
 */
using Game.ServerCore.pb;
using Rules;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.GameData;
using Zell.Messages;

namespace Stage.Steps;

/// <summary>Fills the lists that other people fill, with the widest names and the longest texts that the server takes.</summary>
static class ThrongSteps
{
    const string Account = "throng";
    const int Friends = 100;
    const int Applicants = 20;
    const int Members = 35;
    /// <summary>
    /// Befriend needs at least 120, as its applicants stand at positions 100 to 119. FillClans
    /// needs 95: 75 for members and leaders, and 20 from the end who are in no clan.
    /// </summary>
    const int People = 180;
    const int Dam = 801;
    const int Much = 999_999;
    const string Sentence = "Whoever has borrowed my wheelbarrow may keep the wheel if he minds it. ";

    [Step("throng")]
    static void Throng(Play play, Line line)
    {
        var server = play.Game.Server;
        var me = play.Game.Player;
        // People who already exist under the account are used again, and only the shortage is
        // made. The count serves as the next one's number.
        var people = server.Players.Of(Account).ToList();
        while (people.Count < People)
            people.Add(MakePerson(server, people.Count));
        Action<LocalServer, Player, List<Player>> fill = line[0] switch
        {
            "friends" => Befriend,
            "clans" => FillClans,
            "raids" => Raid,
            "post" => Write,
            "talk" => Talk,
            "teams" => FormTeams,
            "cards" => ShowCards,
            _ => throw new StageException("A throng makes friends, clans, raids, post, talk, teams and cards"),
        };
        fill(server, me, people);
    }

    /// <summary>
    /// The sentence has 71 characters, so 300 takes 300 / 71 + 1 = 5 copies, which are 355
    /// characters, cut to 300.
    /// </summary>
    static string Words(int length) => string.Concat(Enumerable.Repeat(Sentence, length / Sentence.Length + 1))[..length];

    /// <summary>
    /// The seven lowest bits each pick a letter, the lowest bit first: 5 gives MWMWWWW. From 128 on
    /// the names repeat.
    /// </summary>
    static string WideName(int number) => string.Concat(Enumerable.Range(0, 7).Select(place => "WM"[number >> place & 1]));

    static IEnumerable<ProtoBaseItem> Goods(LocalServer server, int kinds) =>
        server.Tables.CSVClanDepot.Take(kinds).Select(row => new ProtoBaseItem { itemId = row.iItemID, itemCount = 999 });

    static Player MakePerson(LocalServer server, int number)
    {
        var person = server.Players.Create(Account);
        var role = person.Get<RoleState>();
        role.Name = WideName(number + 1);
        role.Type = number % 3 + 1;
        role.Country = server.Tables.CSVGlobalMap[number % server.Tables.CSVGlobalMap.Count].iNationID;
        var likeness = Likeness.Of(server.Tables, person.Id, role.Type);
        role.HairStyle = likeness.HairStyle;
        role.HairColor = likeness.HairColor;
        role.BodyColor = likeness.BodyColor;
        server.Create(person);
        role.Level = 20;
        // The absence grows with the square of the number: none for 0, half an hour for 1, 50
        // hours for 10.
        person.Get<ClanState>().LastSeen = server.Clock.Now - number * number * TimeSpan.MillisecondsPerHour / 2;
        return person;
    }

    static void Befriend(LocalServer server, Player me, List<Player> people)
    {
        var known = me.Get<FriendState>();
        // Those online come first, so the limit cuts off the made-up people instead. With 3
        // friends already, 97 are taken; with 100, none. ToList ends the query before the loop
        // adds to the friends that it reads.
        foreach (var friend in server.Feature<Neighbours>().Online.Concat(people).Except(known.Friends.Select(server.Players.Find))
            .Take(Friends - known.Friends.Count).OfType<Player>().ToList())
        {
            known.Friends.Add(friend.Id);
            friend.Get<FriendState>().Friends.Add(me.Id);
        }

        known.Applicants = [.. people.Skip(Friends).Take(Applicants).Select(person => person.Id)];
    }

    /// <summary>The player leads a clan that has it all, but for one chair.</summary>
    static void FillClans(LocalServer server, Player me, List<Player> people)
    {
        var clans = server.Feature<Clans>();
        var gifts = server.Feature<ClanGifts>();
        var own = clans.Add(me, WideName(0), Words(300));
        // 33 people and the leader make 34 of 35. The first two become vice leaders.
        foreach (var (index, person) in people.Take(Members - 2).Index())
            clans.Admit(person, own, index < 2 ? Clan.Vice : Clan.Ordinary);
        // Starting at position 35 passes over everybody admitted above, so none of them is given a
        // second clan.
        foreach (var leader in people.Skip(Members).Take(40))
            clans.Add(leader, leader.Name, Words(300)).Earned = Much * 10;
        foreach (var clan in clans.All.Where(clan => !clan.IsLasting))
            clan.BestSeconds = 899;
        foreach (var building in own.Buildings.Values)
            building.Level = 5;
        foreach (var row in server.Tables.CSVClanDepot)
            own.Depot[row.iItemID] = 600;
        foreach (var applicant in people.TakeLast(Applicants))
            own.Applicants[applicant.Id] = server.Clock.Now;
        own.Members.ForEach(member => member.Contribution = Much);
        foreach (var (index, member) in clans.MembersOf(own).Reverse().Index())
        {
            var row = server.Tables.CSVClanDonation[index % server.Tables.CSVClanDonation.Count];
            gifts.Wish(member, own, row.iDonationID);
            // This counts on Wish having put the new wish at position 0. The remainder stays below
            // iItemNum, so no wish is given in full.
            own.Wishes[0].Given = index % row.iItemNum;
            // One gift goes each way between the member and the player. On the player's own turn
            // the filter drops both pairs.
            foreach (var (from, to) in new[] { (member, me), (me, member) }.Where(_ => member != me))
            {
                own.Gifts.Add(
                    new() { Id = $"{own.Gifts.Count}", From = from.Id, To = to.Id, ItemId = row.iItemID, Count = 10, Earned = 120 });
            }

            // Integer division puts four entries on each day: 0 to 3 are from now, 4 to 7 from a
            // day ago.
            own.Log.Add(new ProtoGentesLog
            {
                logType = 7,
                time = server.Clock.Now - index / 4 * TimeSpan.MillisecondsPerDay,
                paramList = { member.Name, me.Name, $"{row.iItemID}", "10", "120" },
            });
        }

        // Keeps the first two entries and drops the 32 after them. RemoveRange throws if there are
        // fewer than 34; the loop above adds one for each member.
        own.Log.RemoveRange(2, Members - 3);
    }

    static void Raid(LocalServer server, Player me, List<Player> people)
    {
        foreach (var (index, raider) in people.Take(10).Index())
        {
            // Waves fall on 1, 4 and 7 while the outcome alternates, so the ten include won and
            // lost ones of both kinds.
            var isWave = index % 3 == 1;
            var info = new PbAttackHomeInfo
            {
                destructionTime = server.Clock.Now - (10 - index) * 23 * TimeSpan.MillisecondsPerHour,
                isVictory = index % 2 == 0,
                attackType = isWave ? RaidLog.Wave : 0,
                otherPlayerInfo = isWave ? null : Cages.Likeness(raider),
                revengeState = index % 2 + 1,
            };
            info.drops.AddRange(Goods(server, info.isVictory ? 0 : 10));
            info.otherPlayerdrops.AddRange(Goods(server, info.isVictory ? 10 : 2));
            RaidLog.Write(me, new() { Info = info, IsSeen = true, PrisonEnd = server.Clock.Now + TimeSpan.MillisecondsPerDay });
        }
    }

    /// <summary>Letters, and notes for those who have a board and friends.</summary>
    static void Write(LocalServer server, Player me, List<Player> people)
    {
        foreach (var person in people.Take(50))
        {
            PostOffice.Deliver(server, me, $"From {person.Name}, about the weir", Words(700), [.. Goods(server, 10)]);
            server.Feature<NoticeBoards>().Pin(person, me, person.Id % 2 == 0 ? Words(35) : new string('W', 35));
        }
    }

    static void Talk(LocalServer server, Player me, List<Player> people)
    {
        foreach (var (index, person) in people.Take(30).Index())
        {
            var text = index % 2 == 0 ? Words(Chat.LongestLine) : new string('W', Chat.LongestLine);
            var role = person.Get<RoleState>();
            me.Send(new ProtoSendFriendMessageResponse { sender = Neighbour.Maud, content = text });
            me.Send(new ProtoChatMessageResponse
            {
                type = Chat.World,
                content = text,
                senderId = index % 3 == 0 ? me.Id : person.Id,
                senderName = role.Name,
                senderLevel = role.Level,
                senderRoleId = role.Type,
            });
        }
    }

    static void FormTeams(LocalServer server, Player me, List<Player> people)
    {
        // Nineteen people make nine pairs and one left over, so the tenth team has its founder
        // alone.
        foreach (var pair in people.Take(19).Chunk(2))
            server.Feature<Teams>().Found(pair[0], server.Tables.Map(Dam)!).Members.AddRange(pair.Skip(1));
    }

    /// <summary>Only a map server tells how a team does, and ours has none.</summary>
    static void ShowCards(LocalServer server, Player me, List<Player> people)
    {
        NetData.Instance.NetTeamDataInfo = new NetTeamData(1);
        // Health runs through 0, 500 and 1000 of 1000, so the cards show an empty, a half and a
        // full bar. The data must be in place before the message below tells listeners to refresh.
        NetData.Instance.NetTeamDataInfo.OnUdpTeamInfo([.. people.Take(3).Select((person, index) => new UdpMapTeamInfo
        {
            playerId = person.Id,
            name = person.Name,
            roleId = index + 1,
            level = 20,
            curHp = index * 500,
            maxHp = 1000,
        })]);
        Bus.Post(UIMsg.MsgCode.RefreshUdpTeamInfo);
    }
}

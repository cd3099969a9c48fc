using System.Globalization;
using CSV;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>What the clans' features share. Their rules answer with the key of a refusal, or with null when the thing is done.</summary>
public abstract class ClanFeature : Feature
{
    const int LogLength = 100;

    protected enum Entry
    {
        Joined = 1,
        Left,
        GaveToDepot,
        Promoted,
        Demoted,
        Raised,
        GaveToMember,
        Impeachment,
    }

    /// <summary>In the order of their founding.</summary>
    public List<Clan> All => Server.Get<ClanRegister>().All;

    protected long Now => Server.Clock.Now;

    public Clan? Of(Player player) => All.Find(clan => clan.Member(player.Id) is not null);

    public Clan? Find(long id) => All.Find(clan => clan.Id == id);

    public IEnumerable<Player> MembersOf(Clan clan) => clan.Members.Select(member => Server.Players.Find(member.Id)).OfType<Player>();

    /// <summary>Those who play now and aren't the one who has just done something.</summary>
    protected IEnumerable<Player> Others(Clan clan, Player player) => MembersOf(clan).Where(other => other != player && other.IsPlaying);

    /// <summary>One page of a list, counted from 1; the nearest when there is no such page.</summary>
    protected static (IEnumerable<T> Items, int Page, int Pages) PageOf<T>(List<T> all, int page, int length)
    {
        var pages = Math.Max(1, (all.Count + length - 1) / length);
        page = Math.Clamp(page, 1, pages);
        return (all.Skip((page - 1) * length).Take(length), page, pages);
    }

    protected static void Refuse(Player player, string? reason)
    {
        if (reason is not null)
            player.Tell(reason);
    }

    /// <summary>A request that only members may make, and that may be refused.</summary>
    protected void OnMember<T>(Func<Player, Clan, T, string?> rule) where T : ProtoMessage, IToLobby, new() =>
        OnLobby<T>((player, request) => Refuse(player, Of(player) is { } clan ? rule(player, clan, request) : "txt_server_clan_none"));

    /// <summary>A question that only members may ask.</summary>
    protected void OnQuestion<T>(Action<Player, Clan, T> answer) where T : ProtoMessage, IToLobby, new() =>
        OnMember<T>((player, clan, request) =>
        {
            answer(player, clan, request);
            return null;
        });

    protected Clan OwnClan(Player player) => Of(player) ?? throw new GmException("join a clan first");

    protected CSVClanBuilding? RowOf(int function, int level) =>
        Server.Tables.CSVClanBuilding.Find(row => row.iFuncID == function && row.iFuncLv == level);

    protected CSVClanBuilding RowOf(Clan clan, int function) => RowOf(function, clan.Buildings[function].Level)!;

    /// <summary>How many members the command post holds, or how many of each item the storehouse.</summary>
    protected int RoomOf(Clan clan, int function) => int.Parse(RowOf(clan, function).sFuncParam, CultureInfo.InvariantCulture);

    protected ClanDay DayOf(Player player)
    {
        var state = player.Get<ClanState>();
        if (state.Today.Day != Server.Today)
            state.Today = new ClanDay { Day = Server.Today };
        return state.Today;
    }

    protected void Earn(Player player, Clan clan, int amount)
    {
        clan.Member(player.Id)!.Contribution += amount;
        clan.Earned += amount;
        Server.Raise(new Contributed(player, amount));
    }

    /// <summary>Takes a gift out of the giver's bags and pays him for it. A neighbour's gifts are made for the purpose.</summary>
    protected string? TakeGift(Player giver, Clan clan, int itemId, int count, int earned)
    {
        if (DayOf(giver).Given + earned > RowOf(clan, ClanBuilding.CommandPost).iDonationMax)
            return "txt_Clan_Build_Donate_ReachMax";

        var bags = new Bags(Server, giver);
        if (!giver.IsNeighbour && !bags.Take(itemId, count, withBelt: true))
            return "txt_server_clan_too_few";

        bags.Tell();
        DayOf(giver).Given += earned;
        Earn(giver, clan, earned);
        Server.SaveSoon();
        return null;
    }

    protected void Note(Clan clan, Entry kind, params object[] values)
    {
        var line = new ProtoGentesLog { logType = (int)kind, time = Now };
        line.paramList.AddRange(values.Select(value => Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""));
        clan.Log.Insert(0, line);
        if (clan.Log.Count > LogLength)
            clan.Log.RemoveAt(LogLength);
    }
}

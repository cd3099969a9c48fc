/*
 * Puts a raider's likeness into a free cage of the home's owner, lets it go when its time is up,
 * and lets the owner strike it for spoons. The end of each stay is kept in RaidState.Prisoners
 * under the cage's serial, while the building carries what the client is shown. CatchUp brings the
 * two into line; it runs on entering a map, each second and before a new raider is locked up.
 */
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Keeps the likeness of a raider who was caught in a cage for a while. He himself plays on, and loses nothing by it.</summary>
sealed class Cages : Feature
{
    const int BlowsForASpoon = 2;
    const int MostSpoons = 10;

    /// <summary>A player as others see him, in what he wears.</summary>
    public static ProtoBasePlayerInfo Likeness(Player player)
    {
        // The equipment is listed anew from what is worn, leaving out the weapon.
        var likeness = Accounts.Describe(player);
        likeness.equips.Clear();
        likeness.equips.AddRange(player.Get<Belongings>().Worn.Where(worn => worn.Key != WornAt.Weapon).Select(worn => worn.Value.itemId));
        return likeness;
    }

    /// <summary>Answers when he will be free; 0 when no cage is.</summary>
    public long LockUp(Player owner, Player raider)
    {
        // Stays that are over must be cleared first, or their cages would still count as taken
        // below.
        CatchUp(owner);
        if (owner.Get<HomeState>().Buildings.Find(building => building.cageFunction is { otherPlayerInfo: null }) is not { } cage)
            return 0;

        var seconds = TermsOf(cage).Seconds;
        cage.cageFunction!.otherPlayerInfo = Likeness(raider);
        cage.cageFunction.cdTime = seconds;
        // End decides when the stay is over; cdTime is only worked out from it again and again.
        // Both start from the same number of seconds.
        var stay = owner.Get<RaidState>().Prisoners[cage.buildSrl] = new PrisonStay { End = Server.Clock.Now + seconds * 1000L };
        Tell(owner, cage);
        return stay.End;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => CatchUp(player);

    protected internal override void OnSecond(Player player) => CatchUp(player).ForEach(cage => Tell(player, cage));

    protected override void Listen() => OnLogic<TortureOtherPlayerRequest>((player, request) => Shake(player, request.buildSrl));

    static void Tell(Player owner, ProtoHomeBuilding cage) =>
        owner.Send(new ProtoHomeBuidingFucntionUpdateResponse { buildSrl = cage.buildSrl, cageFunction = cage.cageFunction });

    (int Seconds, int Tool) TermsOf(ProtoHomeBuilding cage) =>
        ConfigText.ToIITuple(Server.Tables.Building(cage.buildId)?.sFunctionParam ?? "", ';');

    /// <summary>Counts the stays down. Answers the cages that have just become empty.</summary>
    List<ProtoHomeBuilding> CatchUp(Player owner)
    {
        List<ProtoHomeBuilding> emptied = [];
        var stays = owner.Get<RaidState>().Prisoners;
        foreach (var (serial, stay) in stays)
        {
            var cage = owner.Get<HomeState>().Find(serial);
            // Whole seconds, rounded down: 1999 ms left show as 1, and 999 ms as 0, which already
            // ends the stay below.
            cage?.cageFunction?.cdTime = (int)Math.Max(0, (stay.End - Server.Clock.Now) / 1000);
            // Without a cage the comparison with null is false, so the stay of a building that is
            // gone is removed as well, but there is no cage to report.
            if (cage?.cageFunction?.cdTime > 0)
                continue;

            stays.Remove(serial);
            cage?.cageFunction?.otherPlayerInfo = null;
            emptied.AddRange(cage is null ? [] : [cage]);
        }

        return emptied;
    }

    void Shake(Player player, long serial)
    {
        var stock = new Materials(Server, player);
        if (player.BuildingAtHand(Server, serial) is not { } cage || !player.Get<RaidState>().Prisoners.TryGetValue(serial, out var stay))
        {
            player.Tell("txt_server_no_prisoner");
            return;
        }

        // The tool is used up only once cage and prisoner are known to be there, and the blow
        // counts only once the tool is paid.
        if (!stock.Take([(TermsOf(cage).Tool, 1)]))
        {
            player.Tell("txt_no_slash_cage_item");
            return;
        }

        var answer = new TortureOtherPlayerResponse();
        stay.Blows++;
        // Blows 2, 4 and so on up to 20 earn a spoon, ten in one stay; blow 22 is beyond the
        // limit. The count belongs to the stay, so a new prisoner starts again at 0.
        var isDue = stay.Blows % BlowsForASpoon == 0 && stay.Blows <= BlowsForASpoon * MostSpoons;
        // Give is called only when a spoon is due, and anything above 0 is taken as no room. The
        // blow has been counted by then, so the next chance comes two blows later.
        var lacksRoom = isDue && stock.Bags.Give(ItemAll.SilverSpoon, 1) > 0;
        if (isDue && !lacksRoom)
        {
            answer.item = new ProtoBaseItem { itemId = ItemAll.SilverSpoon, itemCount = 1 };
            player.Send(new PBItemAchiveResponse { items = { answer.item } });
        }

        stock.Tell();
        player.Send(answer);
    }
}

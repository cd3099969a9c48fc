using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Draws what the dead, the trees and the cupboards give.</summary>
static class Drops
{
    /// <summary>
    /// So many levels before players can make it they may find something to wear or to wield, and so many after that a gun: it takes the danger out
    /// of whatever it is too good for.
    /// </summary>
    const int Ahead = 3, GunsBehind = 3;

    /// <summary>
    /// So many times likelier are goods of which a place has given some already: whoever takes all of it along carries much of a few kinds, and not
    /// one of each. What heals wounds isn't among them, or nobody would fear any.
    /// </summary>
    const int Again = 8;

    /// <summary>Whoever owns so many of something finds it so many times more rarely than other goods, wherever he is.</summary>
    const int Plenty = 40, Rarer = 4;

    /// <summary>Each drop draws some of its groups, none of them twice, and each group gives some of its item.</summary>
    /// <param name="server">Whose tables and dice are used.</param>
    /// <param name="drops">The rows of the drops.</param>
    /// <param name="finder">
    /// Who finds them or, on a shared map, fights for them: money that he can't spend yet isn't among them, nor what comes too early or is worse
    /// than his own.
    /// </param>
    /// <param name="laidOut">What the same place has given already: a second thing to wear or to wield isn't added, and more goods of the same kind
    /// are likelier than others.</param>
    /// <param name="had">What the finder has been given before: of that comes something only when there is nothing else.</param>
    /// <param name="dice">Others than the server's, so that what is drawn elsewhere doesn't depend on it.</param>
    public static List<ProtoBaseItem> Draw(
        this LocalServer server, IEnumerable<int> drops, Player? finder = null, HashSet<int>? laidOut = null, HashSet<int>? had = null,
        Random? dice = null)
    {
        dice ??= server.Dice;
        var found = new List<ProtoBaseItem>();
        foreach (var id in drops)
        {
            if (server.Tables.CSVDropNumber.Find(row => row.iDropID == id) is not { } drop)
                continue;

            var groups = server.Tables.CSVDropGroup.FindAll(row =>
                drop.iListDropGroupID.Contains(row.iDropGroupID) && row is { iRate: > 0, iDropCeiling: > 0 }
                && !((laidOut ?? had)?.Contains(row.iItemID) == true && server.Tables.IsGear(row.iItemID))
                && (finder is null || IsFor(server, finder, row.iItemID)));
            for (var left = Between(dice, drop.iDropLimit, drop.iDropCeiling); left > 0 && groups.Count > 0; left--)
            {
                var choice = groups.FindAll(row =>
                    had?.Contains(row.iItemID) != true && (finder is null || !HasSuchFurniture(server, finder, row.iItemID)));
                if (choice.Count == 0)
                    choice = groups;
                var group = Pick(dice, choice, RatesOf(choice));
                groups.Remove(group);
                if (Between(dice, group.iDropLimit, group.iDropCeiling) is > 0 and var count)
                    found.Add(new ProtoBaseItem { itemId = group.iItemID, itemCount = count });
            }
        }

        return found;

        // Goods of all kinds together come as often as their rows say.
        List<double> RatesOf(List<CSVDropGroup> rows)
        {
            var goods = rows.FindAll(row => IsGoods(server, row.iItemID));
            var share = goods.Sum(static row => row.iRate) / Math.Max(1.0, goods.Sum(WeightOf));
            return rows.ConvertAll(row => goods.Contains(row) ? WeightOf(row) * share : row.iRate);
        }

        int WeightOf(CSVDropGroup row)
        {
            if (finder is not null && CountOwned(finder, row.iItemID) >= Plenty)
                return row.iRate;

            var isAgain = laidOut?.Contains(row.iItemID) == true && server.Tables.Item(row.iItemID)?.iItemType != (int)ItemTypes.Medicine;
            return row.iRate * Rarer * (isAgain ? Again : 1);
        }
    }

    /// <summary>What lies in the bags in stacks. Money lies in a purse, and of presents and keepsakes there are few.</summary>
    static bool IsGoods(LocalServer server, int itemId) =>
        (ItemTypes?)server.Tables.Item(itemId)?.iItemType is ItemTypes.Other or ItemTypes.Food or ItemTypes.Water or ItemTypes.Medicine;

    static bool IsFor(LocalServer server, Player finder, int itemId) =>
        server.Tables.IsFoundBy(finder, itemId) && !IsTooEarly(server, finder, itemId) && !FirstLetters.AreCounted(server.Tables, finder, itemId)
        && !Keepsakes.IsTaken(server.Tables, finder, itemId) && !HasLearnt(server, finder, itemId) && !HasAllHeMayBuild(server, finder, itemId)
        && !server.Feature<Equipment>().Outdoes(finder, itemId)
        && !(server.Tables.Item(itemId)?.iItemType == (int)ItemTypes.Exp && finder.IsFullyGrown(server));

    /// <summary>What a home can't take any more would only be ballast, and what lies in its crates will be put up, too.</summary>
    internal static bool HasAllHeMayBuild(LocalServer server, Player finder, int itemId) =>
        server.Tables.Building(itemId) is { iMaxAmount: > 0 and var most } && CountPieces(finder, itemId) >= most;

    /// <summary>A second tall clock is found only where there is nothing else.</summary>
    static bool HasSuchFurniture(LocalServer server, Player finder, int itemId) =>
        server.Tables.Building(itemId) is { iLuxury: > 0 } && CountPieces(finder, itemId) > 0;

    static int CountPieces(Player player, int buildId) =>
        player.Get<HomeState>().Buildings.Count(building => building.buildId == buildId) + CountOwned(player, buildId);

    /// <summary>How many a player has in his bags and in his boxes at home, wherever he is.</summary>
    internal static int CountOwned(Player player, int itemId)
    {
        var own = player.Get<Belongings>();
        return own.Pocket.Concat(own.ExtraBag)
            .Concat(player.Get<HomeState>().Buildings.SelectMany(static building => building.deptFunction?.inventory ?? []))
            .Where(stack => stack.itemId == itemId).Sum(static stack => stack.itemCount);
    }

    /// <summary>Nobody pays for a lesson and then finds the weapon or the clothes that it taught him to make.</summary>
    static bool HasLearnt(LocalServer server, Player finder, int itemId) =>
        server.Tables.IsGear(itemId) && finder.Get<BlueprintState>().Studied.ContainsKey(itemId);

    /// <summary>
    /// None of the guns is found before one has long been able to make it, or his first where nobody can. Nothing else to wear or to wield comes more
    /// than a few levels before that.
    /// </summary>
    static bool IsTooEarly(LocalServer server, Player finder, int itemId)
    {
        var level = finder.Get<RoleState>().Level;
        if (server.Tables.Weapon(itemId) is { IsGun: true }
            && level < server.Tables.CSVWeapon.FindAll(weapon => weapon.IsGun).Min(gun => server.MakingLevels.Of(gun.iWeaponID)))
            return true;

        var ahead = server.Tables.Weapon(itemId) is { IsGun: true } ? -GunsBehind : Ahead;
        return server.Tables.IsGear(itemId) && server.MakingLevels.Of(itemId) is < MakingLevels.Never and var making && making > level + ahead;
    }

    static int Between(Random dice, int least, int most) => dice.Next(least, Math.Max(least, most) + 1);

    static CSVDropGroup Pick(Random dice, List<CSVDropGroup> groups, List<double> rates)
    {
        var draw = dice.NextDouble() * rates.Sum();
        return groups[Math.Max(0, rates.FindIndex(rate => (draw -= rate) < 0))];
    }
}

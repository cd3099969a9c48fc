/*
 * Checks the rules for dragging or double-clicking an item between slots against two text tables.
 * Each row goes to SlotBench.Drop, which builds the slots, plays the gesture in the running game
 * and describes the result as text; the row holds when that text equals its third column exactly.
 * One bench serves both tables, the second after the player has been moved into another map. Rows
 * with a different outcome are gathered and reported together.
 */
namespace Game.Tests.Bag;

/// <summary>
/// Take "pocket wood5 | bag | 1.0&gt;2.0, keeps pocket bag": five wood are dragged from the pocket
/// to an empty slot of the extra bag, the request names inventory 1, item type 0 as the source and
/// 2, 0 as the destination, and a cell is then held back in both boxes. The parts of an outcome
/// follow the order in which SlotBench yields them: request or "emptied", "swapped", "keeps",
/// "aside", "waits", "told". The boxes after "keeps" follow the order in which SlotBench registers
/// them, so "keeps bag pocket" would not match.
/// </summary>
public sealed class DropRulesTests
{
    /// <summary>
    /// A slot is its kind and what it shows; "~" puts it into somebody else's home. An exchange is written as
    /// container.part of both ends, "keeps" names the containers in which a cell is reserved, and nothing means that the
    /// item stays where it was. "twice" is a double click, and "full" one while the bags are full.
    /// </summary>
    const string Table = """
        pocket wood5     | pocket             | swapped
        pocket wood5     | pocket wood5       | 1.0>1.0 onto
        pocket wood5     | pocket wood100     | swapped
        pocket axe1      | pocket axe1        | swapped
        bag wood5        | bag berry1         | swapped
        pocket wood5     | bag                | 1.0>2.0, keeps pocket bag
        bag wood5        | pocket berry1      | 2.0>1.0 onto, keeps pocket bag
        hero berry1      | pocket             |
        pocket berry1    | hero berry1        |
        pocket axe1      | worn1              | WearEquip, keeps pocket, waits
        pocket axe1      | worn6              | 1.0>6.0, keeps pocket, waits
        pocket axe1      | worn3              |
        bag coat1        | worn3              | WearEquip, keeps bag, waits
        bag coat1        | worn2              |
        pocket berry5    | worn6 axe1         | 1.0>6.0 onto, keeps pocket, waits
        pocket wood5     | worn6              |
        pocket sack1     | worn7              | WearEquip, keeps pocket, waits
        pocket wood5     | chest              | 1.0>3.0, keeps pocket chest
        pocket wood5     | locked wood1       | 1.0>3.0 onto, keeps pocket chest
        pocket wood5     | locked wood4       |
        pocket berry5    | locked wood1       |
        pocket wood5     | crate              | 1.0>4.0, keeps pocket crate
        pocket wood5     | ~crate             | 1.0>9.0, keeps pocket ~crate
        pocket wood5     | gone               | emptied
        pocket wood5     | car                | 1.0>7.5, keeps pocket car
        pocket wood5     | bike               | 1.0>10.5, keeps pocket bike
        pocket wood5     | ~car               |
        pocket wood5     | fuel               | 1.0>5.2, keeps pocket
        pocket berry5    | fuel               |
        pocket wood5     | ~fuel              |
        pocket berry5    | input              | 1.0>5.1, keeps pocket input
        pocket berry5    | ~input             |
        pocket berry5    | output             |
        pocket petrol1   | tank               | 1.0>7.4, keeps pocket
        pocket wood5     | tank               |
        pocket biscuit1  | bowl               | 1.0>8.6, keeps pocket
        pocket wood5     | bowl               | told
        pocket wood5     | hunt               |
        pocket wood5     | garage             | 1.0>11.0, keeps pocket
        pocket rubber1   | frame rubber0      | AddComponentToPrTransportationProduce, keeps pocket
        pocket rubber1   | frame rubber4      |
        pocket wood5     | frame rubber0      |
        pocket rubber1   | spare rubber0      | AddBikeRepairComponent, keeps pocket
        pocket rope1     | trap rope0         | AddComponentToTrapper, keeps pocket
        pocket rope1     | ~trap rope0        |
        pocket wood5     | wanted             | 3 aside
        pocket berry5    | wanted             |
        worn3 coat1      | pocket             | UnWearEquip, keeps pocket, waits
        worn3 coat1      | bag coat1          | WearEquip, keeps bag, waits
        worn3 coat1      | pocket wood5       |
        worn7 sack1      | pocket             | UnWearEquip, keeps pocket, waits
        worn7 sack1      | bag                |
        worn6 berry5     | pocket axe1        | 6.0>1.0 onto, keeps pocket, waits
        worn6 berry5     | pocket coat1       |
        worn1 axe1       | worn6              | ReplaceEquip 1, waits
        worn6 axe1       | worn1 axe1         | ReplaceEquip 2, waits
        worn1 axe1       | worn6 berry5       |
        worn6 berry5     | worn1              |
        worn1 axe1       | chest              |
        chest wood5      | bag berry1         | 3.0>2.0 onto, keeps bag chest
        chest wood5      | chest wood5        | 3.0>3.0 onto
        chest wood5      | chest              | swapped
        chest axe1       | worn1              |
        locked wood1     | pocket             | 3.0>1.0, keeps pocket chest
        locked wood1     | pocket wood1       |
        locked wood1     | chest berry1       |
        crate wood5      | pocket             | 4.0>1.0, keeps pocket crate
        ~crate wood5     | ~crate wood5       | 9.0>9.0 onto
        crate wood5      | crate berry5       | swapped
        bike wood5       | pocket             | 10.5>1.0, keeps pocket bike
        ~car wood5       | pocket             | 9.5>1.0, keeps pocket ~car
        bike wood5       | bike wood5         | 7.5>7.5 onto
        car wood5        | car                | swapped
        ~car wood5       | ~car               |
        car petrol1      | tank               | 7.5>7.4
        car wood5        | tank               |
        tank petrol1     | car                | 7.4>7.5, keeps car
        tank petrol1     | pocket             | 7.4>1.0, keeps pocket
        tank petrol1     | pocket wood5       |
        garage wood5     | pocket berry1      | 11.0>1.0 onto, keeps pocket
        garage wood5     | bag wood5          | 11.0>2.0 onto, keeps bag
        garage wood5     | bag berry1         | 11.0>2.0 onto, keeps bag
        fuel wood5       | pocket wood100     | 5.2>1.0 onto, keeps pocket
        fuel wood5       | pocket berry1      |
        ~fuel wood5      | pocket wood100     |
        input berry1     | pocket wood5       | 5.1>1.0 onto, keeps pocket input
        ~input berry1    | pocket wood100     |
        output berry1    | pocket berry1      | 5.3>1.0 onto, keeps pocket, waits
        output berry1    | pocket wood5       |
        hunt berry1      | bag                | 8.7>2.0, keeps bag
        hunt berry1      | bag wood5          |
        bowl biscuit1    | pocket             | 8.6>1.0, keeps pocket
        bowl biscuit1    | pocket wood5       |
        pocket bandage5  | twice              | 1.0>6.0, keeps pocket, waits, told
        pocket berry5    | twice              |
        pocket wood5     | twice              |
        chest wood5      | twice              | 3.0>1.0
        chest wood5      | full               | told
        chest spoon5     | full               | 3.0>1.0
        ~hunt berry1     | twice              | 8.7>1.0
        ~output berry1   | twice              | 9.3>1.0
        tank petrol1     | twice              |
        """;

    /// <summary>
    /// These rows hold only after EnterStrangersHouse. The same gesture can end differently there:
    /// wood dropped from the pocket on "~crate" sends 1.0&gt;9.0 in the first table, but here it
    /// brings up a tip and sends no such request. Taking wood out still works into an empty pocket
    /// slot or onto five wood, while a target of wood100 or of berries ends in a tip.
    /// </summary>
    const string InAStrangersHouse = """
        pocket wood5     | ~crate             | told
        ~crate wood5     | pocket             | 9.0>1.0, keeps pocket ~crate
        ~crate wood5     | pocket wood5       | 9.0>1.0 onto, keeps pocket ~crate
        ~crate wood5     | pocket wood100     | told
        ~crate wood5     | pocket berry1      | told
        """;

    /// <summary>
    /// The first table has to run before the move, since its rows expect the map that the player
    /// entered with and the bench has no step that leads back.
    /// </summary>
    [GameFact]
    public void Every_drop_does_what_the_table_says()
    {
        // Building the bench enters the game and sets up both homes, so the rows share it; Drop
        // empties the boxes and the board for each one.
        using var bench = new SlotBench();
        Check(bench, Table);
        // From here on "~" slots are judged by the rules of the visited map, though the slots,
        // boxes and serials are the same as before.
        bench.EnterStrangersHouse();
        Check(bench, InAStrangersHouse);
    }

    /// <summary>
    /// Plays the rows from top to bottom, once each, and fails at the end with a line for each one
    /// that differs. An assertion that fails inside Drop is not gathered: it ends the whole table
    /// at that row.
    /// </summary>
    static void Check(SlotBench bench, string table)
    {
        // Trimming the cells removes the padding and also a carriage return at the end of a row. A
        // row needs both bars even when nothing is expected: "pocket axe1 | worn3 |" splits into
        // three cells, the last of them empty, and matches an outcome without parts. A row with a
        // single bar would fail on cells[2]. The let clause matters too, as it keeps one Drop per
        // row although the outcome is used twice.
        var wrong = string.Join(
            '\n',
            from row in table.Split('\n')
            let cells = row.Split('|', StringSplitOptions.TrimEntries)
            let outcome = bench.Drop(cells[0], cells[1])
            where outcome != cells[2]
            select $"{cells[0]} on {cells[1]}: \"{outcome}\" in place of \"{cells[2]}\"");
        // The gathered text doubles as the failure message, so one run shows the broken rows side
        // by side.
        Assert.True(wrong.Length == 0, wrong);
    }
}

using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Fills boxes by and by, and lets players take one thing out of each.</summary>
sealed class SupplyBoxes : Feature
{
    const int Closed = 0;
    const int Opened = 1;
    const int Missing = 2;

    /// <summary>Puts a box that the player has found into the store. Answers whether there is such a kind.</summary>
    public bool Bring(Player player, int id)
    {
        if (Server.Tables.CSVSupplyBox.Find(row => row.iSupplyBoxID == id) is not { } row)
            return false;

        BoxOf(player, row).Brought++;
        TellAll(player);
        return true;
    }

    protected override void Listen()
    {
        OnLogic<RefreshShopSupplyBoxInfoRequest>((player, _) => TellAll(player));
        OnLogic<OpenSupplyBoxRequest>(Open);
        OnLogic<ReceiveSupplyBoxRewardRequest>(HandOut);
    }

    void TellAll(Player player)
    {
        var answer = new RefreshShopSupplyBoxInfoResponse();
        answer.supplyBoxInfoList.AddRange(Server.Tables.CSVSupplyBox.Select(row => Describe(BoxOf(player, row), row)));
        player.Send(answer);
    }

    /// <summary>
    /// A kind that exists as an item has to be brought. Of the others there is one: at once when gold hurries it, or else in its time.
    /// </summary>
    int CountOf(SupplyBox box, CSVSupplyBox row)
    {
        if (Server.Tables.CSVItemAll.Exists(item => item.iItemType == (int)ItemTypes.SupplyBox && item.iParamValue == box.Id))
            return box.Brought;

        return row.iOpenMoney > 0 || box.ReadyTime <= Server.Clock.Now ? 1 : 0;
    }

    SupplyBox BoxOf(Player player, CSVSupplyBox row)
    {
        var boxes = player.Get<ShopState>().Boxes;
        if (boxes.Find(box => box.Id == row.iSupplyBoxID) is { } known)
        {
            Repack(player, known, row);
            return known;
        }

        var made = new SupplyBox { Id = row.iSupplyBoxID };
        Fill(player, made, row);
        made.ReadyTime = 0;
        boxes.Add(made);
        return made;
    }

    /// <summary>
    /// In older saves a closed box holds fewer things to choose from, and any box letters for a player who is still alone. What he has seen in
    /// it stays, unless there is more for him by now.
    /// </summary>
    void Repack(Player player, SupplyBox box, CSVSupplyBox row)
    {
        var hasLetters = box.Items.Exists(item => FirstLetters.AreEarned(Server.Tables, player, item.itemId));
        if (!hasLetters && (box.Picked >= 0 || box.Items.Count == row.iCountA + row.iCountB + row.iCountC))
            return;

        var items = ItemsFor(player, row);
        if (!hasLetters && items.Count <= box.Items.Count)
            return;

        box.Items = items;
        box.Picked = Math.Min(box.Picked, box.Items.Count - 1);
    }

    void Fill(Player player, SupplyBox box, CSVSupplyBox row)
    {
        box.Picked = -1;
        box.ReadyTime = Server.Clock.Now + (long)row.iWaitTime * Second;
        box.Items = ItemsFor(player, row);
    }

    List<ProtoBaseItem> ItemsFor(Player player, CSVSupplyBox row) =>
    [
        .. Pick(player, row.sRandItemsA, row.iCountA),
        .. Pick(player, row.sRandItemsB, row.iCountB),
        .. Pick(player, row.sRandItemsC, row.iCountC),
    ];

    /// <summary>Draws what is open to a player from a group like "3050#2;3055", in which a count may follow the item.</summary>
    IEnumerable<ProtoBaseItem> Pick(Player player, string group, int count)
    {
        var entries = group.Split(';').Select(entry => entry.Split('#'))
            .Where(parts => Numbers.TryInt(parts[0], out var id) && Server.MakingLevels.Of(id) <= player.Get<RoleState>().Level
                && !FirstLetters.AreEarned(Server.Tables, player, id)).ToArray();
        Server.Dice.Shuffle(entries);
        return entries.Take(count).Select(parts =>
            new ProtoBaseItem { itemId = Numbers.ToInt(parts[0]), itemCount = parts.Length > 1 ? Numbers.ToInt(parts[1]) : 1 });
    }

    PbShopSupplyBoxInfo Describe(SupplyBox box, CSVSupplyBox row)
    {
        var isOpen = box.Picked >= 0;
        var count = CountOf(box, row);
        var info = new PbShopSupplyBoxInfo
        {
            supplyBoxId = box.Id,
            haveBoxNum = isOpen ? Math.Max(1, count) : count,
            boxState = isOpen ? Opened : count > 0 ? Closed : Missing,
            cdTime = isOpen ? 0 : (int)Math.Max(0, (box.ReadyTime - Server.Clock.Now + Second - 1) / Second),
            itemIndex = Math.Max(0, box.Picked),
        };
        if (info.haveBoxNum > 0)
            info.itemList.AddRange(box.Items);
        return info;
    }

    /// <summary>A player who can't wait pays.</summary>
    void Open(Player player, OpenSupplyBoxRequest request)
    {
        var row = Server.Tables.CSVSupplyBox.Find(row => row.iSupplyBoxID == request.supplyBoxId);
        var box = row is null ? null : BoxOf(player, row);
        var opens = box is { Picked: < 0, Items.Count: > 0 } && CountOf(box, row!) > 0;
        if (opens && box!.ReadyTime > Server.Clock.Now && !player.SpendGold(row!.iOpenMoney))
        {
            player.Tell("txt_server_no_gold");
            return;
        }

        var index = 0;
        if (opens)
            box!.Picked = index = Server.Dice.Next(box.Items.Count);
        player.Send(new OpenSupplyBoxResponse { isSuccess = opens, supplyBoxId = request.supplyBoxId, itemIndex = index });
        if (opens)
            TellAll(player);
    }

    void HandOut(Player player, ReceiveSupplyBoxRewardRequest request)
    {
        if (Server.Tables.CSVSupplyBox.Find(row => row.iSupplyBoxID == request.supplyBoxId) is not { } row
            || BoxOf(player, row) is not { Picked: >= 0 } box)
        {
            player.Tell("txt_server_box_closed");
            return;
        }

        var bags = new Bags(Server, player);
        var prize = box.Items[box.Picked];
        if (bags.WhyPresentsWait([prize]) is { } refusal)
        {
            player.Tell(refusal);
            return;
        }

        bags.GiveAll([prize]);
        bags.Tell();
        box.Brought = Math.Max(0, box.Brought - 1);
        Fill(player, box, row);
        var item = Server.Tables.Item(prize.itemId);
        var isForGarage = item?.iItemType == (int)ItemTypes.ChariotDrawing;
        player.Tell(isForGarage ? "txt_server_got_papers" : "txt_get_goods_tips", item?.sItemName ?? "", prize.itemCount);
        player.Send(new ReceiveSupplyBoxRewardResponse { isSuccess = true, supplyBoxId = box.Id, supplyBoxInfo = Describe(box, row) });
    }
}

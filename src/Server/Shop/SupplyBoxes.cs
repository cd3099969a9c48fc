using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Fills boxes by and by, and lets players take one thing out of each.</summary>
sealed class SupplyBoxes : Feature
{
    const int Closed = 0;
    const int Opened = 1;
    const int Second = 1000;

    protected override void Listen()
    {
        OnLogic<RefreshShopSupplyBoxInfoRequest>((player, _) =>
        {
            var answer = new RefreshShopSupplyBoxInfoResponse();
            answer.supplyBoxInfoList.AddRange(Server.Tables.CSVSupplyBox.Select(row => Describe(BoxOf(player, row))));
            player.Send(answer);
        });
        OnLogic<OpenSupplyBoxRequest>(Open);
        OnLogic<ReceiveSupplyBoxRewardRequest>(HandOut);
    }

    SupplyBox BoxOf(Player player, CSVSupplyBox row)
    {
        var boxes = player.Get<ShopState>().Boxes;
        if (boxes.Find(box => box.Id == row.iSupplyBoxID) is { } known)
            return known;

        var made = new SupplyBox { Id = row.iSupplyBoxID };
        Fill(made, row);
        boxes.Add(made);
        return made;
    }

    void Fill(SupplyBox box, CSVSupplyBox row)
    {
        box.Picked = -1;
        box.ReadyTime = Server.Clock.Now + row.iWaitTime * Second;
        box.Items = [.. Pick(row.sRandItemsA, row.iCountA), .. Pick(row.sRandItemsB, row.iCountB), .. Pick(row.sRandItemsC, row.iCountC)];
    }

    IEnumerable<ProtoBaseItem> Pick(string group, int count)
    {
        var ids = group.Split(';').Where(text => Numbers.TryInt(text, out _)).Select(Numbers.ToInt).ToArray();
        Server.Dice.Shuffle(ids);
        return ids.Take(count).Select(id => new ProtoBaseItem { itemId = id, itemCount = 1 });
    }

    PbShopSupplyBoxInfo Describe(SupplyBox box)
    {
        var isOpen = box.Picked >= 0;
        var info = new PbShopSupplyBoxInfo
        {
            supplyBoxId = box.Id,
            haveBoxNum = 1,
            boxState = isOpen ? Opened : Closed,
            cdTime = isOpen ? 0 : (int)Math.Max(0, (box.ReadyTime - Server.Clock.Now + Second - 1) / Second),
            itemIndex = Math.Max(0, box.Picked),
        };
        info.itemList.AddRange(box.Items);
        return info;
    }

    /// <summary>Who can't wait pays.</summary>
    void Open(Player player, OpenSupplyBoxRequest request)
    {
        var row = Server.Tables.CSVSupplyBox.Find(row => row.iSupplyBoxID == request.supplyBoxId);
        var box = row is null ? null : BoxOf(player, row);
        var opens = box is { Picked: < 0, Items.Count: > 0 } && (box.ReadyTime <= Server.Clock.Now || player.SpendGold(row!.iOpenMoney));
        if (opens)
            box!.Picked = Server.Dice.Next(box.Items.Count);
        player.Send(new OpenSupplyBoxResponse { isSuccess = opens, supplyBoxId = request.supplyBoxId, itemIndex = opens ? box!.Picked : 0 });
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
        if (!bags.GiveAll([box.Items[box.Picked]]))
        {
            player.Tell("txt_server_bags_full");
            return;
        }

        bags.Tell();
        Fill(box, row);
        player.Send(new ReceiveSupplyBoxRewardResponse { isSuccess = true, supplyBoxId = box.Id, supplyBoxInfo = Describe(box) });
    }
}

using CSV;
using Engine;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he comes by things, wears and uses them, and gets rid of them.</summary>
partial class Settler
{
    const int Stack = 20;

    static readonly string[] Shelves = ["Materials", "Food", "Tools", "Companions"];

    /// <summary>Fifty blows, in hundredths.</summary>
    const int Threadbare = 5000;

    /// <summary>What the things in work are made of, which isn't thrown away for room.</summary>
    readonly List<int> reserved = [];

    /// <summary>What he comes by to wear it; else 0.</summary>
    int dressingIn;

    /// <summary>Comes by things, and first by what they are made of, until the bags hold them all.</summary>
    public void Obtain(params List<(int Id, int Count)> needs)
    {
        Provide(needs);
        Fetch(needs);
    }

    /// <summary>Makes and puts on what he doesn't wear or has worn out, and throws away the clothes that it replaces.</summary>
    public void Wear(int id)
    {
        if (IsDressedIn(id))
            return;

        var worn = Saved<Belongings>().Worn.Values;
        var before = worn.ToList();
        if (!IsWeapon(id))
            outfit[PlaceOf(id)] = id;
        dressingIn = id;
        Provide([(id, 1)]);
        dressingIn = 0;
        if (!IsDressedIn(id))
            PutOnOwn(id);
        foreach (var old in before.ExceptBy(worn.Select(item => item.itemSrl), item => item.itemSrl))
        {
            if (!IsWeapon(old.itemId))
                Discard(old.itemId);
        }
    }

    public void Discard(int id)
    {
        Say($"throws away {id}");
        while (Bags.CountOf(id) > 0)
            InBag($"click BagWidget/@{id}", "click BtnDel", "click MsgBoxYesNo/btn_yes");
    }

    /// <summary>Lays things into the crates, or throws away what is worth least, until so many cells are free.</summary>
    public void MakeRoom(int cells)
    {
        if (Map == Home && FreeCells < cells)
            Stow();
        while (FreeCells < cells && Carried.Except(reserved).Where(IsSpare).OrderBy(WorthOf).FirstOrDefault() is > 0 and var cheapest)
            Discard(cheapest);
    }

    /// <summary>Uses one. The first blow of a fight closes the bag, and he begins again.</summary>
    public void Use(int id)
    {
        var left = Bags.CountOf(id) - 1;
        Repeat($"{id} can't be used", () =>
        {
            try
            {
                InBag($"click BagWidget/@{id}", "click BtnUse", $"until bags.CountOf({id}) = {left}");
            }
            catch (StageException) when (!Sees("BagPanel") && !IsHeldUp)
            {
                // He was struck.
            }

            return Bags.CountOf(id) <= left;
        });
    }

    /// <summary>Buys something until the bags hold so many or the shelf is empty, at home: nobody delivers where the late walk.</summary>
    public void Buy(int id, int count)
    {
        var missing = count - Bags.CountOf(id);
        if (missing <= 0)
            return;

        GoHome();
        Repeat("Somebody is always after him, and the shop's sign stays away", () =>
        {
            Heed();
            Game.Run(0.5);
            return !Danger.Current.IsNear;
        });
        MakeRoom(1 + missing / Tables.Item(id)!.iMaxCount);

        // On his way home he may have bought the last one.
        if (OfferOf(id) is not { } offer)
            return;

        var goal = InHand(id) + missing;
        var shelf = Shelves[offer.iItemType - 1];
        Do("click MainMenuShop", "until StorePanel/GiftBagItem", "click StoreTabCell_3", $"click StoreSubTab/\"{shelf}\"");
        Pick($"PromotionItem/@{id}/^/clickBtn");
        Repeat($"{id} can't be bought", () =>
        {
            Do("click buyButton");
            return InHand(id) >= goal || OfferOf(id) is null;
        });
        Close();
    }

    /// <summary>Does so until bags and crates together hold them: at home one makes and builds out of both.</summary>
    void Provide(List<(int Id, int Count)> needs)
    {
        var outer = reserved.Count;
        reserved.AddRange(needs.Select(need => need.Id));
        Supply(needs);
        Repeat($"There is no room for {string.Join(' ', needs)}", () =>
        {
            // What is made from the others comes first.
            var (id, count) = needs.Where(need => Stock(need.Id) < need.Count).OrderByDescending(need => need.Id).FirstOrDefault();
            if (id == 0)
                return true;

            var lacking = count - Stock(id);
            MakeRoom(2 + lacking / Stack);
            if (PartsOf(id, lacking) is null)
                Supply(needs);
            else if (BenchFor(id) is var (bench, recipe))
                Produce(bench, recipe, lacking);
            else
                Craft(BlueprintOf(id)!, lacking);
            return false;
        });
        reserved.RemoveRange(outer, reserved.Count - outer);
    }

    bool IsDressedIn(int id) => Saved<Belongings>().Worn.Values.Any(
        item => item.itemId == id && !(id >= FirstClothes && item.equipAttr?.durabilityCurrent is > 0 and < Threadbare));

    bool Holds(List<(int Id, int Count)> needs) => needs.TrueForAll(need => Bags.CountOf(need.Id) >= need.Count);

    int FreeCells => Bags.Pocket.FreeSlots + Bags.ExtraBag.FreeSlots;

    bool IsSpare(int id) => IsStowed(id) && !StoryItems.Contains(Tables.Item(id));

    float WorthOf(int id) => Tables.Item(id)!.fItemValue * Bags.CountOf(id);

    void PutOnOwn(int id)
    {
        Fetch([(id, 1)]);

        // A larger bag goes on by itself.
        if (IsDressedIn(id))
            return;

        if (!IsWeapon(id) && PlaceOf(id) == WornAt.ExtraBag && Bags.ExtraBag.Items.Count > 0)
            ChangeBag(id);
        else
            PutOn(id);
    }

    /// <summary>The game itself takes up a spare weapon when one breaks.</summary>
    void PutOn(int id) => InBag("wait 0.3", $"if BagWidget/@{id} then double BagWidget/@{id}");

    void InBag(params string[] steps)
    {
        Do(["key Tab", "until BagPanel", .. steps]);
        Close();
    }
}

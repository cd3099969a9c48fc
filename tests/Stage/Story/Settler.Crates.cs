using Game.ServerCore.pb;
using Server;
using Zell.Character;
using Zell.GameData;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he keeps his things at home.</summary>
partial class Settler
{
    IEnumerable<ProtoHomeBuilding> Crates =>
        Saved<HomeState>().Buildings.Where(building => ModelOf(building.buildId).iFunctionType == (int)BuildingFunction.Box);

    /// <summary>What he holds, in his bags and at home. What he makes to wear it may be on him already.</summary>
    int Stock(int id) =>
        Bags.CountOf(id) + Crates.Sum(crate => CountIn(crate, id)) + (id == dressingIn && IsDressedIn(id) ? 1 : 0);

    static int CountIn(ProtoHomeBuilding crate, int id) =>
        crate.deptFunction?.inventory.Where(item => item.itemId == id).Sum(item => item.itemCount) ?? 0;

    int RoomIn(ProtoHomeBuilding crate) =>
        Numbers.IntOrZero(ModelOf(crate.buildId).sFunctionParam) - (crate.deptFunction?.inventory.Count ?? 0);

    /// <summary>At home he lays into his crates what he needn't carry, like to like.</summary>
    void Stow()
    {
        if (IsGreedy && FreeCells > Cramped)
            return;

        Say("tidies up");
        foreach (var id in Carried.Distinct().Where(IsSurplus).ToList())
            Discard(id);
        Stow((crate, id) => CountIn(crate, id) > 0);
        Stow((_, _) => true);
    }

    void Stow(Func<ProtoHomeBuilding, int, bool> fits)
    {
        foreach (var crate in Crates.ToList())
        {
            var things = Carried.Where(IsStowed).Distinct().Where(id => fits(crate, id)).ToList();
            if (RoomIn(crate) == 0 || things.Count == 0)
                continue;

            Open(crate);
            foreach (var id in things)
            {
                for (var before = 0; RoomIn(crate) > 0 && Bags.CountOf(id) > 0 && Bags.CountOf(id) != before;)
                {
                    before = Bags.CountOf(id);
                    Do($"double BagWidget/@{id}", "wait 0.3");
                }
            }

            Close();
        }
    }

    /// <summary>Weapons that are worse than his spare one, and food and bottles of which he has a stack already. A greedy one keeps all.</summary>
    bool IsSurplus(int id) => !IsGreedy && (IsWeapon(id)
        ? id < FirstGun && !IsTool(id) && id != Spare
        : (id == Bottle || id >= FirstFood) && Crates.Sum(crate => CountIn(crate, id)) >= Stack);

    /// <summary>All but money, medicine and his spare weapon.</summary>
    bool IsStowed(int id) => id != Spare && id is not (Ring or Tin or FirstAidKit or Antibiotics or Bandage);

    /// <summary>Takes things out of the crates until the bags hold so many, or the crates none.</summary>
    void Fetch(List<(int Id, int Count)> needs)
    {
        if (Holds(needs))
            return;

        MakeRoom(needs.Sum(need => (need.Count - 1) / Tables.Item(need.Id)!.iMaxCount + 1));
        foreach (var crate in Crates.ToList())
        {
            var wanted = needs.Where(need => Bags.CountOf(need.Id) < need.Count && CountIn(crate, need.Id) > 0).ToList();
            if (wanted.Count == 0)
                continue;

            Open(crate);
            foreach (var (id, count) in wanted)
            {
                Repeat($"The bags don't take {id}", () =>
                {
                    if (Bags.CountOf(id) < count && CountIn(crate, id) > 0)
                        Do($"double BoxGrid/@{id}", "wait 0.3");
                    return Bags.CountOf(id) >= count || CountIn(crate, id) == 0;
                });
            }

            Close();
        }
    }

    /// <summary>A bag comes off only when it is empty: he lays what is in it into a crate, and takes it out again.</summary>
    void ChangeBag(int id)
    {
        GoHome();
        Stow();
        var content = Bags.ExtraBag.Items.Select(item => (item.itemId, Bags.CountOf(item.itemId))).Distinct().ToList();
        if (content.Count > 0)
        {
            Open(Crates.MaxBy(RoomIn)!);
            Repeat("His crates don't take what is in his bag", () =>
            {
                if (Bags.ExtraBag.Items is [var first, ..])
                    Do($"double ExtraBagGrid/@{first.itemId}", "wait 0.3");
                return Bags.ExtraBag.Items.Count == 0;
            });
            Close();
        }

        Fetch([(id, 1)]);
        PutOn(id);
        Fetch(content);
    }
}

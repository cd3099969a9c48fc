using Server;
using Stage.Driving;
using Stage.Steps;
using Zell.Character;
using Zell.GameData;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How a newcomer gathers who takes along whatever he sees.</summary>
partial class Settler
{
    const int Pile = 5;

    /// <summary>He tidies up only when no more cells than this are free.</summary>
    const int Cramped = 3;

    /// <summary>On his outings he takes what lies nearest, whether he needs it or not.</summary>
    public bool IsGreedy { get; set; }

    /// <summary>Takes all that he comes across on this map until that minute of play, or until nothing more finds room.</summary>
    public void Hoard(double minute)
    {
        IsGreedy = true;
        while (Saved<PlayTime>().Seconds < minute * 60 && TakeNearest())
            ChangeToLargerBag();
        Say("has hoarded");
    }

    /// <summary>Makes the next bag as soon as he has what it takes.</summary>
    void ChangeToLargerBag()
    {
        var worn = Saved<Belongings>().Worn.GetValueOrDefault(WornAt.ExtraBag)?.itemId ?? 0;
        var next = Tables.CSVBagpack.Select(bag => bag.iBagpackID).Where(bag => bag > worn).DefaultIfEmpty().Min();
        if (next > 0 && BlueprintOf(next)!.iStudyRoleLevel <= Saved<RoleState>().Level && CanMake(next, 1))
            Wear(next);
    }

    /// <summary>Answers whether there was anything for which he has tools and room.</summary>
    bool TakeNearest()
    {
        Heed();
        var field = NetData.Instance.FarmMapResource ?? throw new StageException("He has strayed off the map");
        var bags = field.mCollectableRes.Values.OfType<ResBag>()
            .Where(bag => bag.IsReady && !bag.Empty && !lost.Contains(bag.Center)).ToList();
        var points = field.FarmAllUnits.OfType<NetFarmResProperty>()
            .Where(point => !point.IsDone && !lost.Contains(point.SpawnPos) && IsClearOfBosses(point.SpawnPos)
                && HasToolFor(point) && (FreeCells > 0 || point.Drops.Exists(HasRoomFor)))
            .ToList();
        if (PointSteps.Choose(bags, bag => bag.Center, 0.4f) is { } left && FreeCells > 0)
        {
            lost.Add(left.Center);
            Try(left.Center, () => Empty(left.Center, 0));
            return true;
        }

        if (PointSteps.Choose(points, point => point.SpawnPos) is not { } next)
            return false;

        Try(next.SpawnPos, () => Take(next));
        if (!next.IsDone)
            lost.Add(next.SpawnPos);
        return true;
    }

    bool HasToolFor(NetFarmResProperty point) => point.CollectData!.iFunc != NetFarmResProperty.FarmUseWeapon
        || point.CollectData.iListUseWeaponId.Exists(tool => Bags.CountOf(tool) > 0 || Weapon == tool);

    /// <summary>A thing lies there in a pile, which he takes as a whole.</summary>
    bool HasRoomFor(int id) => Bags.HasRoomFor([new() { itemId = id, itemCount = Pile }]);
}

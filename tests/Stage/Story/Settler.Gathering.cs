using System.Numerics;
using CSV;
using Engine;
using Server;
using Stage.Driving;
using Stage.Steps;
using Zell.Character;
using Zell.GameData;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he gathers on a map, with tools and by hand, and searches chests and the dead.</summary>
partial class Settler
{
    /// <summary>Seconds after which a map has filled up again.</summary>
    const int Refill = 1860;

    const int MostTools = 3;

    /// <summary>Cells with which an outing is worth the way.</summary>
    const int LeastRoom = 4;

    /// <summary>What he picks up on his way until he has so much of it: for tools, bandages and meals.</summary>
    static readonly Dictionary<int, int> alwaysOfUse = new()
    {
        [Driftwood] = 20,
        [Stone] = 10,
        [Reeds] = 20,
        [ScrapIron] = 6,
        [Pitch] = 3,
        [Coal] = 6,
        [Berries] = 12,
    };

    /// <summary>When he last left a map on which nothing more was to be had, in the server's seconds.</summary>
    readonly Dictionary<int, long> emptied = [];

    /// <summary>Places that he has done with, or to which there is no way.</summary>
    readonly HashSet<Vector3> lost = [];

    /// <summary>The tools for which he is gathering just now.</summary>
    readonly HashSet<int> needy = [];

    long Now => Game.Server.Clock.Now / 1000;

    bool IsEmptied(int map) => emptied.TryGetValue(map, out var left) && Now < left + Refill;

    /// <summary>Goes to a map, takes what he lacks for as long as there is any and the bags have room, and comes home.</summary>
    void Gather(int map, Dictionary<int, int> goals)
    {
        var lacking = goals.Where(IsLacking).Select(goal => $"{goal.Key} {Stock(goal.Key)}/{goal.Value}");
        Say($"goes to {map} for {string.Join(", ", lacking)}");
        GoHome();
        if (IsGreedy)
            ChangeToLargerBag();
        Stow();
        Arm();
        Provision(Saved<RoleState>().Level / 3 + 1);
        TakeTools(map, goals);
        reserved.AddRange(goals.Keys);
        MakeRoom(LeastRoom);
        reserved.RemoveRange(reserved.Count - goals.Count, goals.Count);
        if (IsEmptied(map))
            Do($"skip {emptied[map] + Refill - Now}");
        var start = Saved<PlayTime>().Seconds;
        try
        {
            Collect(map, goals);
        }
        finally
        {
            gathered += Saved<PlayTime>().Seconds - start;
        }
    }

    void Collect(int map, Dictionary<int, int> goals)
    {
        Travel(map);
        var complete = false;
        while (!complete && FreeCells > 0 && ((IsGreedy && TakeNearest()) || TakeNext(goals)))
            complete = !goals.Any(IsLacking);
        if (!complete && FreeCells > 0)
            emptied[map] = Now;
        GoHome();
        Say($"is back from {map}");
    }

    bool IsLacking(KeyValuePair<int, int> goal) => Stock(goal.Key) < goal.Value;

    /// <summary>Searches the dead, gathers, or goes for somebody who may carry it. Answers whether there was anything to do.</summary>
    bool TakeNext(Dictionary<int, int> goals)
    {
        Heed();
        var wanted = goals.Concat(alwaysOfUse).Where(IsLacking).Select(goal => goal.Key).ToHashSet();
        var field = NetData.Instance.FarmMapResource ?? throw new StageException("He has strayed off the map");
        var bags = field.mCollectableRes.Values.OfType<ResBag>()
            .Where(bag => bag.IsReady && !lost.Contains(bag.Center))
            .Where(bag => Carries(field.GetFarmResProperty<FarmNetMonsterProperty>(bag.ResSrl)));
        if (bags.FirstOrDefault() is { } bag)
        {
            lost.Add(bag.Center);
            Try(bag.Center, () => Empty(bag.Center, 0));
            return true;
        }

        // While he makes a tool, more can come to the map.
        var points = field.FarmAllUnits.OfType<NetFarmResProperty>().ToList()
            .Where(point => !point.IsDone && !lost.Contains(point.SpawnPos) && point.Drops.Exists(wanted.Contains)
                && IsClearOfBosses(point.SpawnPos) && GetsToolFor(point.CollectData!));
        if (PointSteps.Choose(points, point => point.SpawnPos) is { } point)
        {
            Try(point.SpawnPos, () => Take(point));
            return true;
        }

        if (Living().FirstOrDefault(monster => Carries(monster.myProperty as FarmNetMonsterProperty)) is not { } prey)
            return false;

        Chase(prey, Sight, () => Attacker() is not null);
        Fight(prey);
        return true;

        bool Carries(FarmNetMonsterProperty? monster) =>
            goals.Where(IsLacking).Any(goal => LootOf(monster?.CsvGenerator, goal.Key) > 0);
    }

    /// <summary>Whoever has lost everything begins with what lies about.</summary>
    void Regain(int tool)
    {
        Obtain((tool, 1));
        needy.Remove(tool);
    }

    /// <summary>Makes as many tools as what he goes for will wear out, as far as his stocks allow.</summary>
    void TakeTools(int map, Dictionary<int, int> goals)
    {
        var work = goals.Where(goal => Stock(goal.Key) < goal.Value)
            .SelectMany(goal => PointsWith(map, goal.Key).OrderByDescending(kind => kind.Harvest).Take(1)
                .Where(kind => kind.Point.iFunc == NetFarmResProperty.FarmUseWeapon)
                .Select(kind => (kind.Point, Harm: (goal.Value - Stock(goal.Key)) / kind.Each * kind.Point.iMaxHP)))
            .GroupBy(part => ToolFor(part.Point));
        foreach (var part in work)
        {
            var most = Math.Min(MostTools, (int)(part.Sum(kind => kind.Harm) / part.Key.iLifeDamage / part.Key.iDurability) + 1);
            if (Enumerable.Range(1, most).LastOrDefault(count => CanMake(part.Key.iWeaponID, count)) is > 0 and var tools)
                Obtain((part.Key.iWeaponID, tools));
            else if (!part.Any(kind => HasToolFor(kind.Point)) && needy.Add(part.Key.iWeaponID))
                Regain(part.Key.iWeaponID);
        }
    }

    /// <summary>The tool for a point that does most for its worth, of those that he has learnt to make and has the materials for.</summary>
    CSVWeapon ToolFor(CSVMapCollectPoint point)
    {
        var tools = Tables.CSVWeapon.Where(tool => point.iListUseWeaponId.Contains(tool.iWeaponID))
            .OrderByDescending(tool => tool.iLifeDamage * tool.iDurability / Tables.Item(tool.iWeaponID)!.fItemValue);
        return tools.FirstOrDefault(tool => Knows(tool.iWeaponID) && CanMake(tool.iWeaponID, 1)) ?? tools.Last();
    }

    bool HasToolFor(CSVMapCollectPoint point) => point.iListUseWeaponId.Exists(tool => Bags.CountOf(tool) > 0 || Weapon == tool);

    /// <summary>Answers whether he has a tool that is good for a point. If not, he makes one if he can.</summary>
    bool GetsToolFor(CSVMapCollectPoint point)
    {
        if (point.iFunc != NetFarmResProperty.FarmUseWeapon)
            return true;
        if (HasToolFor(point))
            return true;

        var blueprint = BlueprintOf(point.iListUseWeaponId[0])!;
        if (!Holds(CostOf(blueprint, 1)))
            return false;

        Craft(blueprint, 1);
        return true;
    }

    /// <summary>Does something at a place, or leaves it for good if there is no way there.</summary>
    void Try(Vector3 place, Action deed)
    {
        try
        {
            deed();
        }
        catch (StageException error) when (Saved<VitalState>().Health > 0 && Map != 0 && !IsHeldUp)
        {
            play.Output.WriteLine($"He gives up what is at {place} on map {Map}: {error.Message}");
            lost.Add(place);
        }

        if (Saved<VitalState>().Health == 0)
            throw new StageException("He has died while gathering");
    }

    void Take(NetFarmResProperty point)
    {
        PointSteps.GoTo(Game, point.SpawnPos, PointSteps.Reach, WalkAlert);
        if (point.CollectType == MapFarmResourceType.CollectTypeBox)
        {
            Empty(point.SpawnPos, point.CollectData!.fCollectTime);
            return;
        }

        if (point.CollectData!.iFunc == NetFarmResProperty.FarmUseWeapon)
            Hew(point);
        PointSteps.Take(Game, point, WalkAlert, () => !GetsToolFor(point.CollectData!), IsGreedy ? HasRoomFor : null);
    }

    /// <summary>Holds the key until a tree or stone has fallen, somebody comes or the tool breaks.</summary>
    void Hew(NetFarmResProperty point) => Repeat($"What stands at {point.SpawnPos} doesn't fall", () =>
    {
        WalkAlert(Game, point.SpawnPos, PointSteps.Reach);
        Input.Current.KeyDown(Key.E);
        for (var end = Time.Now + LongestWork; Time.Now < end && !point.IsDone && !IsStopped;)
            Game.Frame();
        Input.Current.KeyUp(Key.E);
        Game.Frame();
        return point.IsDone || !GetsToolFor(point.CollectData!);
    });

    /// <summary>Opens a chest, or searches the dead, and takes what finds room.</summary>
    void Empty(Vector3 place, float openingTime)
    {
        Repeat($"What stands at {place} stays shut", () =>
        {
            WalkAlert(Game, place, openingTime > 0 ? PointSteps.Reach : 0.4f);
            Walker.Face(Game, place);
            Do("key E", FormattableString.Invariant($"wait {openingTime + 0.5f}"));
            return Sees("MapBoxWidget");
        });
        TakeAll();
    }

    void TakeAll()
    {
        Do("click MapBoxWidget/BtnTakeAll", "wait 1");
        if (Sees("MapBoxWidget"))
            Close();
    }
}

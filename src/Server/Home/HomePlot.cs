using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>A home as a grid: what stands where, and what else could. It is made for one task and then dropped.</summary>
public sealed partial class HomePlot
{
    const int Sides = 4;

    readonly TableSet tables;
    readonly HomeState home;
    readonly Dictionary<int, CSVHomeBuildModel> models;
    readonly Dictionary<(int X, int Z), ProtoHomeBuilding> floors = [];
    readonly Dictionary<(int X, int Z), ProtoHomeBuilding> things = [];

    /// <summary>Each wall from both of its sides.</summary>
    readonly Dictionary<Spot, ProtoHomeBuilding> walls = [];

    public HomePlot(TableSet tables, HomeState home)
    {
        this.tables = tables;
        this.home = home;
        models = tables.CSVHomeBuildModel.DistinctBy(row => row.iBuildID).ToDictionary(row => row.iBuildID);
        home.Buildings.ForEach(Enter);
    }

    public int Comfort => home.Buildings.Sum(building => Model(building.buildId)?.iLuxury ?? 0);

    public CSVHomeBuildModel? Model(int id) => models.GetValueOrDefault(id);

    /// <summary>Whether the cells are free and have the right floor, and no wall runs between them.</summary>
    /// <param name="model">What is to stand there.</param>
    /// <param name="spot">Its corner with the lowest x and z.</param>
    /// <param name="moved">A building that isn't in its own way.</param>
    public bool Fits(CSVHomeBuildModel model, Spot spot, ProtoHomeBuilding? moved = null)
    {
        var cells = spot.Square(model.iSize).ToList();
        if (spot.Side is < 0 or >= Sides || cells.Count == 0 || !cells.TrueForAll(cell => HomeRules.IsOnGrid(cell.X, cell.Z)))
            return false;
        if (HomeRules.IsFloor(model))
            return cells.TrueForAll(cell => (!floors.ContainsKey(cell) || FindReplaced(model, spot) is not null) && IsFreeFor(model, cell));
        if (HomeRules.IsWall(model))
            return floors.ContainsKey((spot.X, spot.Z)) && (!walls.ContainsKey(spot) || FindReplaced(model, spot) is not null) && !CutsThrough(spot);

        return model.iType != HomeRules.Structure && cells.TrueForAll(cell => things.GetValueOrDefault(cell, moved!) == moved
            && model.iListCondition.Contains(floors.GetValueOrDefault(cell)?.buildId ?? 0)
            && !(cell.X > spot.X && walls.ContainsKey(new Spot(cell.X, cell.Z, 0)))
            && !(cell.Z > spot.Z && walls.ContainsKey(new Spot(cell.X, cell.Z, 3))));
    }

    /// <summary>The wall or the floor in whose place a new one would go; null for none.</summary>
    public ProtoHomeBuilding? FindReplaced(CSVHomeBuildModel model, Spot spot) =>
        (HomeRules.IsFloor(model) ? floors.GetValueOrDefault((spot.X, spot.Z)) : walls.GetValueOrDefault(spot)) is { } old
        && Model(old.buildId) is { } standing && HomeRules.TakesPlaceOf(model, standing)
            ? old
            : null;

    /// <summary>Whether the home has as many as it may. Something in pieces counts as what it will be.</summary>
    /// <param name="model">What is to be added.</param>
    /// <param name="replaced">A building that makes room for it.</param>
    public bool IsAtLimit(CSVHomeBuildModel model, ProtoHomeBuilding? replaced = null)
    {
        var recipes = tables.CSVProductRecipe.DistinctBy(row => row.iRecipeID).ToDictionary(row => row.iRecipeID);
        return HomeRules.WholesOf(model, recipes, models).Append(model).Any(kind => kind.iMaxAmount > 0
            && home.Buildings.Count(other => other != replaced && CountsAs(Model(other.buildId), kind)) >= kind.iMaxAmount);
    }

    /// <summary>
    /// What the weakest wall is made of: 0 for boards or where a floor lies open at its edge, and one more for each better material.
    /// </summary>
    public int WallGrade()
    {
        var edges = from cell in floors.Keys
                    from side in Enumerable.Range(0, Sides)
                    let edge = new Spot(cell.X, cell.Z, side)
                    where !floors.ContainsKey((edge.OtherSide.X, edge.OtherSide.Z))
                    select edge;
        return edges.All(walls.ContainsKey)
            ? home.Buildings.Select(building => Model(building.buildId)).Where(model => model is not null && HomeRules.IsWall(model))
                .Select(GradeOf).DefaultIfEmpty().Min()
            : 0;

        int GradeOf(CSVHomeBuildModel? model) =>
            tables.CSVHomeBuildModel.Find(row => row.iNextLevel == model?.iBuildID) is { } worse ? GradeOf(worse) + 1 : 0;
    }

    public bool CarriesSomething(ProtoHomeBuilding floor) => things.ContainsKey((Spot.Of(floor).X, Spot.Of(floor).Z));

    /// <summary>Puts up a building without asking whether it fits.</summary>
    public ProtoHomeBuilding Add(CSVHomeBuildModel model, Spot spot)
    {
        var building =
            new ProtoHomeBuilding { buildSrl = ++home.LastSerial, buildId = model.iBuildID, buildPos = spot.CellId, buildDir = spot.Side };
        BuildingRecords.Begin(tables, building, model);
        home.Buildings.Add(building);
        if (HomeRules.IsWall(model))
            home.Gaps.RemoveAll(gap => Spot.Of(gap) is var open && (open == spot || open.OtherSide == spot));
        Enter(building);
        return building;
    }

    static bool CountsAs(CSVHomeBuildModel? standing, CSVHomeBuildModel kind) => standing is not null && (kind.iType == HomeRules.Structure
        ? standing.iType == kind.iType && standing.iSubType == kind.iSubType
        : HomeRules.CountTogether(standing, kind));

    bool IsFreeFor(CSVHomeBuildModel floor, (int X, int Z) cell) => !things.TryGetValue(cell, out var thing)
        || (Model(thing.buildId) is { } standing && HomeRules.SlidesUnder(floor, standing));

    /// <summary>Whether one thing stands on both sides of a wall.</summary>
    bool CutsThrough(Spot wall) => things.TryGetValue((wall.X, wall.Z), out var thing)
        && things.GetValueOrDefault((wall.OtherSide.X, wall.OtherSide.Z)) == thing;

    void Enter(ProtoHomeBuilding building)
    {
        if (Model(building.buildId) is not { } model)
            return;

        var spot = Spot.Of(building);
        if (HomeRules.IsWall(model))
        {
            walls[spot] = building;
            walls[spot.OtherSide] = building;
            return;
        }

        foreach (var cell in spot.Square(model.iSize))
            (HomeRules.IsFloor(model) ? floors : things)[cell] = building;
    }
}

using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.Scene;

namespace Game.Tests.Home;

public sealed class HomeGroundTests
{
    static readonly CSVHomeBuildModel Floor = new() { iType = 1, iSubType = 1, iSize = 1 };
    static readonly CSVHomeBuildModel Wall = new() { iType = 1, iSubType = 2, iSize = 1 };
    static readonly CSVHomeBuildModel Lamp = new() { iType = 4, iSize = 1, iListCondition = [0] };
    static readonly CSVHomeBuildModel Kennel = new() { iType = 2, iSize = 2, iListCondition = [0] };

    readonly HomeGround ground = new();
    long lastSerial;

    [Theory]
    [InlineData(0, 0, "9,9", false)]
    [InlineData(-0.1, -0.1, "8,8", false)]
    [InlineData(100, -100, "17,0", true)]
    public void A_place_lies_on_a_cell_or_is_given_the_nearest(float x, float z, string cell, bool isOutside) =>
        Assert.Equal((cell, isOutside), (HomeGround.NameOf(ground.GetCell(new Vector3(x, 0, z), out var clamped)), clamped));

    [Fact]
    public void Floors_are_offered_around_the_first_and_walls_along_their_outline()
    {
        Assert.Equal("5,5 5,6 6,6 6,5", Run(Floor, 4, cell => cell.AssignFloor(++lastSerial)));
        ground.ResetInfraUtils();
        Assert.Equal("5,5 5,6 5,6 6,6 6,6 6,5 6,5 5,5", Run(Wall, 8, cell => Build(cell, ground.RecommendWallOri)));
        ground.UpdateRoofs();
        Assert.Equal(4, ground.Cells.Count(cell => cell.HasRoof));
        Assert.Equal("4,6", Run(Lamp, 1, _ => { }));
        Assert.Equal("7,7", HomeGround.NameOf(ground.GetNextPlacebaleCell(Lamp, 6, 6)!));
    }

    [Fact]
    public void A_room_is_offered_beside_what_stands_about_and_can_be_left_half_done()
    {
        foreach (var (x, z) in ((int, int)[])[(5, 5), (6, 5), (4, 7)])
            ground.GetCell(x, z)!.AssignUtil(++lastSerial);

        Run(Floor, 4, cell => cell.AssignFloor(++lastSerial));
        ground.ResetInfraUtils();
        Run(Floor, 5, cell => cell.AssignFloor(++lastSerial));
        var room = ground.Cells.Where(cell => cell.FloorSrl > 0).Select(HomeGround.NameOf);
        Assert.Equal("5,6 6,6 7,6 5,7 6,7 7,7 5,8 6,8 7,8", string.Join(' ', room));

        Run(Wall, 12, cell => Build(cell, ground.RecommendWallOri));
        ground.UpdateRoofs();
        Assert.Equal(9, ground.Cells.Count(cell => cell.HasRoof));
    }

    /// <param name="walls">Each is x, z and the side.</param>
    /// <param name="roofed">The cells that get a roof.</param>
    [Theory]
    [InlineData("550 551 552 553", "5,5")]
    [InlineData("550 551 552", "")]
    [InlineData("051 052 053", "")]
    [InlineData("050 051 052 053", "0,5")]
    [InlineData("550 551 552 553 651 652 653", "5,5 6,5")]
    [InlineData("550 553 560 561 562 651 652 653", "5,5 6,5 5,6")]
    public void Closed_rooms_get_roofs(string walls, string roofed)
    {
        foreach (var wall in walls.Split(' '))
            Build(ground.GetCell(wall[0] - '0', wall[1] - '0')!, wall[2] - '0');
        ground.UpdateRoofs();
        Assert.Equal(roofed, string.Join(' ', ground.Cells.Where(cell => cell.HasRoof).Select(HomeGround.NameOf)));
    }

    [Theory]
    [InlineData(3, 3, Misfit.None)]
    [InlineData(4, 5, Misfit.None)]
    [InlineData(5, 5, Misfit.Wall)]
    [InlineData(17, 5, Misfit.Edge)]
    [InlineData(8, 8, Misfit.Taken)]
    [InlineData(11, 11, Misfit.Taken)]
    public void A_large_building_needs_all_of_its_cells(int x, int z, Misfit misfit)
    {
        Build(ground.GetCell(5, 5)!, 2);
        ground.GetCell(6, 6)!.AssignUtil(6);
        ground.GetCell(9, 9)!.AssignUtil(7);
        ground.GetCell(12, 11)!.AssignUtil(HomeCell.MapResource);
        Assert.Equal(misfit, ground.FindMisfit(Kennel, HomeCell.FormatCellId(x, z), 1));
    }

    /// <summary>The door stands at the north side of a cell.</summary>
    [Theory]
    [InlineData(0, 0, 0.55, 0.55, true)]
    [InlineData(0, 2.5, 0.55, 0.55, true)]
    [InlineData(0, 0, 0.2, 0.2, false)]
    [InlineData(1.2, 1.25, 0.9, 0.1, false)]
    public void A_door_needs_a_free_step_on_both_sides(float x, float z, float halfWidth, float halfDepth, bool isShut)
    {
        var cell = ground.GetCell(5, 5)!;
        var box = new Bounds(cell.Center + new Vector3(x, 0, z), new Vector3(halfWidth, 1, halfDepth));
        Assert.Equal(isShut, HomeGround.IsInDoorway(box, (cell, 1)));
    }

    [Theory]
    [InlineData(3, 3, "3,3")]
    [InlineData(5, 5, "4,5")]
    [InlineData(17, 17, "16,16")]
    public void A_large_building_covers_the_chosen_cell_where_it_fits(int x, int z, string corner)
    {
        Build(ground.GetCell(5, 5)!, 2);
        Assert.Equal(corner, HomeGround.NameOf(ground.GetBestCorner(Kennel, ground.GetCell(x, z)!, 1)));
    }

    /// <param name="size">Of the building, in cells.</param>
    /// <param name="x">Of the place at which the player points. Cell 9,9 lies from 0 to 2.5.</param>
    /// <param name="z">The same.</param>
    /// <param name="corner">The building's lowest cell.</param>
    [Theory]
    [InlineData(2, 2.3, 2.3, "9,9")]
    [InlineData(2, 0.2, 0.2, "8,8")]
    [InlineData(2, 0.2, 2.3, "8,9")]
    [InlineData(2, 1.2, 1.2, "9,9")]
    [InlineData(3, 1.2, 1.2, "8,8")]
    public void A_large_building_has_its_middle_under_the_pointer(int size, float x, float z, string corner)
    {
        var model = new CSVHomeBuildModel { iType = 2, iSize = size, iListCondition = [0] };
        Assert.Equal(corner, HomeGround.NameOf(ground.GetBestCorner(model, ground.GetCell(9, 9)!, 1, new Vector3(x, 0, z))));
    }

    void Build(HomeCell cell, int side)
    {
        cell.AssignWall(++lastSerial, side);
        ground.GetNeigbourCell(cell.CellID, side)?.AssignWall(lastSerial, HomeRules.Opposite(side));
    }

    /// <summary>Takes what is offered several times, each search starting where the last ended.</summary>
    string Run(CSVHomeBuildModel model, int times, Action<HomeCell> take)
    {
        var taken = new List<HomeCell>();
        while (taken.Count < times)
        {
            taken.Add(ground.GetNearestValidCell(model, taken.LastOrDefault()?.CellID ?? HomeCell.FormatCellId(5, 5))!);
            take(taken[^1]);
        }
        return string.Join(' ', taken.Select(HomeGround.NameOf));
    }
}

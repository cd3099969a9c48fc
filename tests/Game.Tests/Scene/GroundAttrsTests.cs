/*
 * Checks the ground cells that record what lies where, the search for the thing a player can
 * reach, and the safe zones. Field.Make supplies the grid and the GroundAttrs component; after
 * that the tests use static methods, which work on the ground of the current world. Things are
 * registered under a serial number and cover a square of cells around their place, and a search
 * looks at the cell under the player.
 */
using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Game.Tests.Scene;

public class GroundAttrsTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Ground_cells_are_counted_from_the_corner_of_the_grid()
    {
        Field.Make(200);
        // The grid spans -50 to 50 here: -49.9 falls into cell 0, and 60.2 / 0.5 gives cell 120.
        // GetPos returns the centre of the cell, not the point passed in.
        GroundAttrs.FormatPos(new Vector3(-49.9f, 0, 10.2f), out var x, out var z);
        Assert.Equal((0, 120), (x, z));
        Assert.Equal(new Vector3(-49.75f, 0, 10.25f), GroundAttrs.GetPos(x, z));
        Assert.Equal((-3, -4), CellId.Unpack(CellId.Pack(-3, -4)));
        // The cell at distance 6 still belongs to the border, so each side has seven such cells: 0
        // to 6 and 193 to 199.
        Assert.All([0, 6, 193, 199], i => Assert.True(GroundAttrs.IsGroundBorder(GroundAttrs.GetPos(i, 100), 6)));
        Assert.All([7, 192], i => Assert.False(GroundAttrs.IsGroundBorder(GroundAttrs.GetPos(100, i), 6)));
    }

    [GameFact]
    public void The_player_finds_the_nearest_thing_or_the_one_preferred()
    {
        Field.Make();
        var tree = new CSVMapCollectPoint { iCollectPointID = 7, fItemActiveRange = 1.2f };
        GroundAttrs.RegisterAttr(1, new Vector3(0.1f, 0, 0.1f), tree);
        GroundAttrs.RegisterAttr(2, new Vector3(1.1f, 0, 0.1f), new CSVItemAll { iItemID = 9 });
        Assert.Equal(1, Find(new Vector3(0.4f, 3, 0), 0)!.ResSrl);
        Assert.Equal(2, Find(new Vector3(0.4f, 3, 0), 2)!.ResSrl);
        // A range of 1.2 is 2.4 cells, rounded up to 3 on each side: 7 * 7 = 49 cells.
        Assert.Equal((49, 2, 9), (Find(default, 1)!.CoverPos.Count, Find(default, 2)!.ResType, Find(default, 2)!.CollectId));
        // The tree in row 20 reaches up to row 23, and this place is in row 25.
        Assert.Null(Find(new Vector3(0.1f, 0, 2.6f), 0));

        // A serial number in use is refused: the new place stays empty and the first entry
        // remains.
        GroundAttrs.RegisterAttr(1, new Vector3(5, 0, 5), tree);
        world.Expect("lies on the ground already");
        Assert.True(GroundAttrs.IsGroundEmpty(30, 30));
        GroundAttrs.UnRegisterAttr(1);
        GroundAttrs.UnRegisterAttr(1);
        // A preferred thing that is gone falls back to the nearest one.
        Assert.Equal(2, Find(default, 1)!.ResSrl);

        GroundAttrs.RegisterAttr(3, GroundAttrs.GetPos(1, 1), tree);
        // Around cell (1, 1) the square is cut off at the edge of the grid: cells 0 to 4 both
        // ways, 25 in all.
        Assert.Equal(25, Find(GroundAttrs.GetPos(0, 0), 0)!.CoverPos.Count);

        static GroundAttrs.CellAttr? Find(Vector3 place, long preferred)
        {
            GroundAttrs.FocusProvider!.GetGroundFuncAttr(false, preferred, place, out IGroundFocus? focus);
            return (GroundAttrs.CellAttr?)focus;
        }
    }

    [GameFact]
    public void Without_a_baked_grid_there_is_no_ground()
    {
        new SceneObject("a").Add<GroundAttrs>();
        world.Expect("no grid component");
        var item = new SceneObject("b");
        // A grid component without data counts as little as none: queries then answer false or
        // return the place given.
        item.Add<GridComponent>();
        item.Add<GroundAttrs>();
        world.Expect("must be baked");
        Assert.Null(GroundAttrs.FocusProvider);
        Assert.False(GroundAttrs.IsGroundBorder(default, 6));
        Assert.False(GroundAttrs.IsGroundEmpty(0, 0));
        Assert.Equal(Vector3.One, GroundAttrs.GetRandomBorderPos(Vector3.One));
    }

    [GameFact]
    public void Safe_zones_cover_the_ground_under_their_boxes()
    {
        var zone = new SceneObject("zone");
        zone.Add<BoxCollider>().Size = new Vector3(2, 1, 1);
        zone.Add<SafeZone>();
        Field.Make();
        world.Frames();
        // The box reaches 1 in x and 0.5 in z from its middle; height doesn't matter. The zone was
        // added before the field and still counts after a frame.
        Assert.True(SafeZone.IsInSafeZone(new Vector3(0.99f, 50, 0.49f)));
        Assert.False(SafeZone.IsInSafeZone(new Vector3(1.01f, 0, 0)));
        zone.DestroyNow();
        Assert.False(SafeZone.IsInSafeZone(default));
    }
}

using System.Numerics;
using Engine;
using Game.Tests.Fakes;
using Wyx.Services;
using Zell.Scene;

namespace Game.Tests.Scene;

/// <summary>A flat field with a path grid and ground cells around the origin.</summary>
static class Field
{
    public static PathGrid Make(int size = 40, float cellSize = 0.5f, float[]? heights = null)
    {
        var item = new SceneObject("field");
        item.SetActive(false);
        item.Add<GridComponent>().Data = new GridData(size, size, cellSize, heights);
        item.Add<GroundAttrs>();
        item.SetActive(true);
        return item.Get<GridComponent>()!.Grid!;
    }

    /// <summary>Closes the cells from one corner to another, both included.</summary>
    public static void Block(this PathGrid grid, int x, int z, int toX, int toZ)
    {
        for (var i = x; i <= toX; i++)
        {
            for (var j = z; j <= toZ; j++)
                grid.CellAt(i, j).SetBlocked(true);
        }
    }

    /// <summary>Puts a main player into the scene that only has a place and a speed.</summary>
    public static PlayerStandIn Player()
    {
        WyxGameService.messageBus = new WyxBasicMessageBus();
        var player = new PlayerStandIn();
        SceneUnitContainer.RegisterMainPlayer(player);
        return player;
    }

    public sealed class PlayerStandIn : FakeUnit, IMovingObject
    {
        public Vector3 Velocity { get; set; }
    }
}

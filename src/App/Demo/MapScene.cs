using System.Numerics;
using Engine;

namespace App.Demo;

/// <summary>A map of the game as the player first sees it.</summary>
static class MapScene
{
    public static void Build(string name)
    {
        var map = Props.Put($"Scene/{name}/scene", 0, 0);
        CampScene.PutSun();
        var camera = CampScene.PutCamera(12);
        camera.Transform.Position += map.FindDeep("GameStart")?.Transform.Position ?? Vector3.Zero;
    }
}

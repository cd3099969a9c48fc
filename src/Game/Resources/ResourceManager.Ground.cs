using Engine;

namespace Zell.AssetLoad;

partial class ResourceManager
{
    const int SeenThrough = 3000;

    /// <summary>Lets the ground of a map be drawn after the water around it.</summary>
    public static void FixupGroundMatOnOcean(SceneObject go)
    {
        foreach (var material in go.GetAllBelow<Renderer>(false).SelectMany(renderer => renderer.Materials))
        {
            if (material.Exists())
                material.Queue = SeenThrough;
        }
    }
}

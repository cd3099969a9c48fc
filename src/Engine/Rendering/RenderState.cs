using System.Numerics;

namespace Engine;

/// <summary>Switches that hold for everything that is drawn.</summary>
public sealed class RenderState
{
    /// <summary>While this keyword is set, water shows the picture of its material's "_ReflectionTex".</summary>
    public const string WaterReflective = "WATER_REFLECTIVE";

    public const int MostSights = 8;

    public static RenderState Current => World.Current.Get<RenderState>();

    public HashSet<string> Keywords { get; } = [];

    /// <summary>
    /// Those who must be seen whatever stands before them: the middle of each, and how far around it things that open are clear. After the
    /// last of them this is 0.
    /// </summary>
    public Vector4[] Sights { get; } = new Vector4[MostSights];

    /// <summary>Triangles are seen from their other side, as in a mirror.</summary>
    public bool InvertsCulling { get; set; }

    /// <summary>Draws a camera's picture into its target; null while nothing can draw.</summary>
    public Action<Camera>? Drawer { get; set; }
}

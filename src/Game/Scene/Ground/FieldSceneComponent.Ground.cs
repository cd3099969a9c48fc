using Wyx.Services;

namespace Zell.Scene;

public sealed partial class FieldSceneComponent : WyxNetSingletonComponent<FieldSceneComponent>
{
    /// <summary>Ground heights are taken from the colliders of the scene, not from the baked height maps.</summary>
    [field: ThreadStatic] public static bool RealTimeGroundHeight { get; set; }
}

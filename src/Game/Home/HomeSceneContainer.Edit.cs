namespace Zell.Scene;

partial class HomeSceneContainer
{
    /// <summary>Begins or ends building in the home that is shown.</summary>
    public static void ToggleEditMode()
    {
    }
}

namespace Zell.Scene;

/// <summary>The people of the guide who stand in the current scene.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public static partial class ActorContainer
{
    public static void OnSceneStart()
    {
    }

    public static void OnSceneUpdate()
    {
    }

    public static void OnSceneDestory()
    {
    }
}

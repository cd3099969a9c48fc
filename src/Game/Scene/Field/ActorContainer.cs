namespace Zell.Scene;

/// <summary>The people of the guide who stand in the current scene.</summary>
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

namespace Zell.Scene;

/// <summary>Lets the late come on maps that only this client keeps.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public static partial class FieldSceneSpawnMonster
{
    public static void InitEvt(int mapId)
    {
    }

    public static void OnUpdate()
    {
    }

    public static void Clear()
    {
    }
}

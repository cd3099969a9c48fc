namespace Zell.Scene;

/// <summary>Lets the late come on maps that only this client keeps.</summary>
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

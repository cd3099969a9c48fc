using System.Numerics;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Puts people and what they leave behind into the scene.</summary>
public static partial class CharacterSpawner
{
    public static void SpawnPlayer(NetCharacterInfo netData, Vector3 startPos, Quaternion startRot)
    {
    }
}

using System.Numerics;
using Engine;
using Zell.Character;

namespace Zell.Scene;

partial class CharacterSpawner
{
    /// <summary>A figure of a dog for the interface.</summary>
    public static HomePetDisplay SpawnDisplayHomePet(
        HomePetProperty info, Vector3 startPos, Quaternion startRot, string layerName, bool checkBag)
    {
        var dog = Make<HomePetDisplay>("HomePet", Layers.Number(layerName), null, OnGround(startPos), startRot);
        dog.CheckBag = checkBag;
        info.LinkUnit(BeginKnown(dog, info).Srl);
        return dog;
    }
}

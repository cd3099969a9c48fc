using System.Numerics;
using Engine;
using Zell.Character;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class CharacterSpawner
{
    public static HomePetComponent SpawnHomePet(HomePetProperty info, Vector3 startPos, Quaternion startRot, bool enableAI)
    {
        var dog = Make<HomePetComponent>("HomePet", Layers.Units, SceneDefine.PetNode, OnGround(startPos), startRot);
        dog.InitProperty(info, enableAI);
        dog.RegisterToSceneMgr();
        info.LinkUnit(dog.Srl);
        return WithModel(dog, info);
    }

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

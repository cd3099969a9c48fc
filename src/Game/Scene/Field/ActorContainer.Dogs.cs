/*
 * Sets a dog down some way off from the dead player and sends it to him. It is registered, linked
 * to its properties and given its target first; the model is requested last, under the dog's
 * serial.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class ActorContainer
{
    /// <summary>Lets a dog come running to the dead player.</summary>
    public static void SpawnPickBackDog(int dogId, ProtoDeathResponse ret)
    {
        const float StopsShort = 1.5f;
        if (SceneUnitContainer.MainPlayer is not { Position: var player })
            return;
        if (!LocalData.Instance.MonsterGenerator.ContainsKey(dogId))
        {
            MyLog.LogError("SpawnPickBackDog dogId not exists");
            return;
        }

        GeometryExtensions.GetNearestWalkablePos(PlaceOnGridAround(player), out var start);
        start = GeometryExtensions.OnGround(start);
        // Normalizing a zero vector gives no number, so a dog that starts on the player gets no
        // direction and the default rotation.
        var way = start == player ? Vector3.Zero : Vector3.Normalize(player - start);
        var info = new FriendNpcProperty(dogId, null);
        var dog = CharacterSpawner.Make<PickBackDogActor>(
            "pickBackObj", Layers.Units, SceneDefine.PetNode, start, way == Vector3.Zero ? Quaternion.Identity : Rotation.Look(way));
        dog.RegisterToSceneMgr();
        info.LinkUnit(dog.Srl);
        dog.InitProperty(info, false);
        // From 10 away it runs 8.5 and halts 1.5 before him.
        dog.MoveTarget = player - way * StopsShort;
        dog.NetReq = ret;
        ResourceManager.Instance.LoadInstance(new CharacterLoadReq(info.ModelPath, info.AnimPath, dog.Srl));
    }

    static Vector3 PlaceOnGridAround(Vector3 middle)
    {
        const int Directions = 8;
        const float Distance = 10;
        // Tries eight directions, 45 degrees apart, from a random first one. If none has a grid,
        // the last place tried is returned, and the caller looks for walkable ground near it.
        var first = World.Current.Random.Range(0, Directions);
        var place = middle;
        for (var i = 0; i < Directions; i++)
        {
            place = middle + Vector3.Transform(Vector3.UnitZ * Distance, Rotation.Yaw((first + i) * 360f / Directions));
            if (QxGridManager.instance.GetGrid(place) is not null)
                break;
        }
        return place;
    }
}

using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Puts people and what they leave behind into the scene.</summary>
public static partial class CharacterSpawner
{
    const float PlayerMass = 4000;

    /// <summary>The main player, who hears from where he stands.</summary>
    public static MainPlayerComponent SpawnPlayer(NetCharacterInfo netData, Vector3 startPos, Quaternion startRot)
    {
        var item = new SceneObject("PCObj") { Layer = Layers.Units, Tag = "Player" };
        item.SetParent(SceneDefine.UnitContainer.OrNull()?.Object);
        var player = Add<MainPlayerComponent>(item, OnGround(startPos), startRot);
        Camera.Main?.Object.Get<SoundListener>()?.DestroyNow();
        if (netData is MainPlayerInfo { CurMapCfg.iSyncMap: 0 })
            item.Add<NavMeshBuilder>();
        item.Add<SoundListener>();
        item.Get<RigidBody>()!.Mass = PlayerMass;
        player.RegisterToSceneMgr();
        player.InitProperty(netData, false);
        LoadModel(player);
        return player;
    }

    static Vector3 OnGround(Vector3 place) => place with { Y = GeometryExtensions.GetGroundHeight(place) };

    static T Add<T>(SceneObject item, Vector3 place, Quaternion turn) where T : CharacterComponent, new()
    {
        item.Transform.Position = place;
        item.Transform.Rotation = turn;
        var unit = item.Add<T>();
        item.Add<BoxCollider>();
        item.Add<RigidBody>().IsKinematic = true;
        return unit;
    }

    static void LoadModel(CharacterComponent unit)
    {
        if (unit.CProperty is { } property)
            ResourceManager.Instance.LoadInstance(new CharacterLoadReq(property.ModelPath, property.AnimPath, unit.Srl));
    }
}

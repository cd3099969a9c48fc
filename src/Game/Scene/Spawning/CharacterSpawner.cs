using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

/// <summary>Puts people and what they leave behind into the scene.</summary>
public static partial class CharacterSpawner
{
    const float PlayerMass = 4000;
    const string DisplayName = "DisplayObj";

    /// <summary>The player comes onto the map. Sounds are heard from where he stands.</summary>
    public static MainPlayerComponent SpawnPlayer(NetCharacterInfo netData, Vector3 startPos, Quaternion startRot)
    {
        var player = MakePlayer(startPos, startRot);
        if (Camera.Main?.Object.Get<SoundListener>() is { } ears)
            ears.Destroy();
        if (NetData.Instance.MainPlayerData?.CurMapCfg is { iSyncMap: 0 })
            player.Object.Add<NavMeshBuilder>();
        player.Object.Add<SoundListener>();
        player.Object.GetOrAdd<RigidBody>().Mass = PlayerMass;
        return Begin(player, netData);
    }

    /// <summary>The player in a scene of the editors.</summary>
    public static MainPlayerComponent SpawnEditorPlayer(NetCharacterInfo netData, Vector3 startPos, Quaternion startRot) =>
        Begin(MakePlayer(startPos, startRot), netData);

    /// <summary>A figure of a player for the interface.</summary>
    public static CharacterDisplay SpawnUIDisplayPlayer(
        NetCharacterInfo netData, Vector3 startPos, Quaternion startRot, string layerName) =>
        Begin(Make<CharacterDisplay>("UI_Displayer", Layers.Number(layerName), null, OnGround(startPos), startRot), netData);

    public static CharacterDisplay SpawnDisplayCharacter(PlayerProperty prop, Vector3 startPos, Quaternion startRot, string layerName)
    {
        var figure = Make<CharacterDisplay>(DisplayName, Layers.Number(layerName), null, startPos, startRot);
        return BeginKnown(figure, prop);
    }

    public static CharacterDisplay SpawnDisplayHeroCharacter(HeroProperty prop, Vector3 startPos, Quaternion startRot, string layerName)
    {
        var figure = Make<CharacterDisplay>(DisplayName, Layers.Number(layerName), null, startPos, startRot);
        figure.HeroProperty = prop;
        return BeginKnown(figure, prop);
    }

    static MainPlayerComponent MakePlayer(Vector3 startPos, Quaternion startRot)
    {
        var player = Make<MainPlayerComponent>("PCObj", Layers.Units, SceneDefine.UnitContainer, OnGround(startPos), startRot);
        player.Object.Tag = "Player";
        return player;
    }

    /// <summary>A character with a box that can be hit and that triggers notice.</summary>
    internal static T Make<T>(string name, int layer, Transform? parent, Vector3 position, Quaternion rotation)
        where T : CharacterComponent, new()
    {
        var item = new SceneObject(name, parent.OrNull()?.Object) { Layer = Math.Max(layer, Layers.Default) };
        item.Transform.Position = position;
        item.Transform.Rotation = rotation;
        var character = item.Add<T>();
        item.GetOrAdd<BoxCollider>();
        item.GetOrAdd<RigidBody>().IsKinematic = true;
        return character;
    }

    /// <summary>Gives a character its serial, then what it is, and asks for its model.</summary>
    static T Begin<T>(T character, CPropertyBase property, bool enableAI = false) where T : CharacterComponent
    {
        character.RegisterToSceneMgr();
        character.InitProperty(property, enableAI);
        return WithModel(character, property);
    }

    /// <summary>The same for one that must know what it is before it can register.</summary>
    static T BeginKnown<T>(T character, CPropertyBase property) where T : CharacterComponent
    {
        character.InitProperty(property, false);
        character.RegisterToSceneMgr();
        return WithModel(character, property);
    }

    static T WithModel<T>(T character, CPropertyBase property) where T : CharacterComponent
    {
        ResourceManager.Instance.LoadInstance(new CharacterLoadReq(property.ModelPath, property.AnimPath, character.Srl));
        return character;
    }
}

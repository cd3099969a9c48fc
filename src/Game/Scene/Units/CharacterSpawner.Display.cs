using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

partial class CharacterSpawner
{
    /// <summary>A player whom the interface shows, on the ground.</summary>
    public static CharacterDisplay SpawnUIDisplayPlayer(NetCharacterInfo netData, Vector3 startPos, Quaternion startRot, string layerName)
    {
        var figure = Add<CharacterDisplay>(new SceneObject("UI_Displayer") { Layer = Layers.Number(layerName) }, OnGround(startPos), startRot);
        figure.RegisterToSceneMgr();
        figure.InitProperty(netData, false);
        LoadModel(figure);
        return figure;
    }

    /// <summary>A player whom the interface shows, exactly where it says.</summary>
    public static CharacterDisplay SpawnDisplayCharacter(PlayerProperty prop, Vector3 startPos, Quaternion startRot, string layerName) =>
        Display(prop, null, startPos, startRot, layerName);

    public static CharacterDisplay SpawnDisplayHeroCharacter(HeroProperty prop, Vector3 startPos, Quaternion startRot, string layerName) =>
        Display(prop, prop, startPos, startRot, layerName);

    static CharacterDisplay Display(PlayerProperty prop, HeroProperty? hero, Vector3 startPos, Quaternion startRot, string layerName)
    {
        var figure = Add<CharacterDisplay>(new SceneObject("DisplayObj") { Layer = Layers.Number(layerName) }, startPos, startRot);
        figure.HeroProperty = hero;
        figure.InitProperty(prop, false);
        figure.RegisterToSceneMgr();
        LoadModel(figure);
        return figure;
    }
}

/*
 * Plays a clip at a point in the world instead of through a source on the caller's object, so that
 * Frail, for one, can sound while it topples. The constants are asset paths for Play.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Sounds that come from a place and outlast what made them.</summary>
public static class PlaceSound
{
    public const string TreeFall = "Sound/treefall";
    public const string Trap = "Sound/trap";
    public const string Blast = "Sound/blast";
    public const string Sniff = "Sound/sniff";
    public const string Pound = "Sound/pound";
    public const string Rise = "Sound/rise";
    public const string Door = "Sound/door";
    public const string Bark = "Sound/bark";
    public const string Bump = "Sound/bump";
    public const string Topple = "Sound/topple";

    /// <summary>
    /// Looks the clip up by its path at each call.
    /// </summary>
    public static void Play(string path, Vector3 place) =>
        SoundSource.PlayAt(World.Current.Get<AssetLibrary>().Find<SoundClip>(path), place);
}

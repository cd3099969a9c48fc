using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;

namespace Game.Tests.Character;

/// <summary>Bodies with a few bones, and movements for them that last a second each.</summary>
static class Bodies
{
    public const int AnimSet = 1;

    static readonly string[] bones = ["root", "Bip001", "Bip001 Prop1"];
    static readonly Skeleton skeleton = new(bones, [-1, 0, 1], [default, Vector3.UnitY, new Vector3(0.3f, 1, 0)]);

    /// <summary>Puts the states of all bodies among the built-in resources.</summary>
    public static void Install()
    {
        var states = Enumerable.Range(1, 28).Select(Zell.Character.AnimatorMState.GetState)
            .Concat(Enumerable.Range(1, 4).SelectMany(number => new[] { $"skill{number}", $"overlay{number}" }));
        var archive = new ArchiveWriter();
        archive.Add("Animation/BaseController", new AnimatorController(states.ToDictionary(state => state, _ => (AnimationClip?)null)));
        var file = Path.GetTempFileName();
        archive.Save(file);
        World.Current.Get<BuiltIn>().Archive = AssetArchive.Open(file);
        File.Delete(file);
    }

    public static SceneObject Make()
    {
        var body = new SceneObject("body");
        body.Add<Animator>().Skeleton = skeleton;
        foreach (var bone in bones)
            new SceneObject(bone, body).Add<BoneNode>();
        return body;
    }

    /// <summary>Movements by their names; those whose name ends with '*' go on and on.</summary>
    public static AnimationClip[] Clips(params string[] names) =>
        [.. names.Select(name => new AnimationClip([], [], 1, name.EndsWith('*')) { Name = name.TrimEnd('*') })];

    /// <summary>Says which movement shows a state, for everybody or for one style of weapons.</summary>
    public static void Configure(string clip, string state, int weaponStyle = 0) =>
        LocalData.Instance.AnimConfigData.Append(new CSVAnimConfig
        {
            iConfigID = AnimSet,
            sAnimName = clip,
            iAnimType = Zell.Character.AnimatorMState.GetState(state),
            iWeaponstyle = weaponStyle,
        });
}

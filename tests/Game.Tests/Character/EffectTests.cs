/*
 * Checks how long effects and sounds stay with a walker as his skills and movements change. The
 * tests call the walker's handlers themselves, such as OnEffectLoaded and OnAnimSwitch, in place
 * of real loads and animations. Time passes by frames, sixty to the second, so that delays and
 * durations can run out between two calls.
 */
using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;

namespace Game.Tests.Character;

public class EffectTests : IDisposable
{
    readonly PlayerWorld game = new();
    readonly Walker walker;

    public EffectTests()
    {
        walker = Walker.Spawn(new Vector3(2, 0, 0), "stand*", "move*", "dead");
        ResourceManager.Instance.Init(walker);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Effects of two seconds: by how they live, what happens after one second, and whether they are there at the time given.
    /// </summary>
    [GameTheory]
    [InlineData(0, "end", 1.5f, true)]
    [InlineData(0, "end", 2.5f, false)]
    [InlineData(0, "cancel", 1.5f, false)]
    [InlineData(1, "end", 1.5f, false)]
    [InlineData(1, "release", 1.5f, true)]
    [InlineData(2, "release", 1.5f, false)]
    [InlineData(3, "cancel", 9, true)]
    public void An_effect_lives_as_long_as_its_row_says(int lifeType, string after, float time, bool isThere)
    {
        // As the rows show, type 0 outlives the end of its skill until its 2 s are over, but not a
        // cancel. Type 1 survives the release of a charge and goes with the end, type 2 goes with
        // the release, and type 3 is still there after 9 s.
        var effect = new SkillCreateEffect(
            7, new CSVEvtEffect { sResPath = "E_x", fDuration = 2, iLifeType = lifeType, iAttachToRoot = 1 }, walker);
        var id = walker.AttachEffect(effect, LoadEffectData.State.TargetEffect);
        var instance = new SceneObject("E_x");
        // The id from AttachEffect joins the loaded object to the effect that waits for it.
        walker.OnEffectLoaded(instance, new LoadEffectData(id, LoadEffectData.State.TargetEffect));
        Assert.Equal(walker.Object, instance.Parent);

        game.World.Frames(60);
        if (after == "release")
            walker.OnSkillChargeStop(7);
        else
            walker.OnSkillEnd(7, after == "cancel");
        // One second has gone by already: a time of 1.5 leaves 30 frames, 9 leaves 480.
        game.World.Frames((int)((time - 1) * 60));
        Assert.Equal(isThere, instance.Exists());
    }

    [GameFact]
    public void An_effect_of_a_movement_begins_late_and_ends_with_it()
    {
        LocalData.Instance.ActionEffects[5] =
            new() { iAEffectID = 5, sEffectPath = "E_dust", fDelay = 0.5f, fDuration = 9, iAttachToRoot = 1 };
        walker.OnAnimSwitch("", "move", true, [5], "");
        game.World.Frames(20);
        // The movement changes after 20 frames, a third of a second, before the delay of 0.5 s is
        // over. The next 20 frames pass that moment.
        walker.OnAnimSwitch("move", "stand", true, [], "");
        game.World.Frames(20);
        // The first number, 1, is still free, so the dust was never attached.
        Assert.Equal(1, walker.AttachEffect(
            new EquipEffect(LocalData.Instance.ActionEffects[5], walker), LoadEffectData.State.ActionEffect));
    }

    [GameFact]
    public void A_missing_bone_leaves_an_effect_where_it_was_but_a_missing_body_is_no_fault()
    {
        var row = new CSVActionEffect { iAEffectID = 8, sEffectPath = "E_x", fDuration = 1, iAttachToBone = 1, sBoneName = "tail" };
        var instance = new SceneObject("E_x");
        new ActionEffect(row, walker).OnEffectLoaded(instance);
        Assert.Null(instance.Parent);
        game.World.Expect("EvtEffect表 id: 8 中骨骼找不到：tail");

        // This walker has no body yet: the same row then attaches to his own object, and no
        // message is expected.
        var bodiless = new SceneObject("Far away").Add<Walker>();
        new ActionEffect(row, bodiless).OnEffectLoaded(instance);
        Assert.Same(bodiless.Object, instance.Parent);
    }

    [GameFact]
    public void A_sound_that_goes_on_ends_with_its_movement_and_never_takes_another_along()
    {
        var sound = Sound("steps");
        // He still stands, so a sound that belongs to "move" comes too late and not even a source
        // is made.
        walker.PlaySound(sound, new SoundClipLoadReq.Param("move", true));
        Assert.Null(walker.Object.Get<SoundSource>());

        walker.AnimController!.OnMove(1, false, Vector3.UnitZ, false);
        walker.PlaySound(sound, new SoundClipLoadReq.Param("move", true));
        var source = walker.Object.Get<SoundSource>()!;
        Assert.True(source is { IsPlaying: true, Loop: true });
        walker.OnAnimSwitch("move", "stand", true, [], "");
        Assert.False(source.IsPlaying);

        LocalData.Instance.EvtSounds[3] = new() { iSoundID = 3, fSoundRange = 30 };
        walker.PlaySound(Sound("shot"), new SoundClipLoadReq.Param(9, 3));
        Assert.Equal((true, 30, 15), (source.IsPlaying, source.MaxDistance, source.MinDistance));
        walker.OnAnimSwitch("move", "stand", true, [], "");
        // The shot is not bound to a movement, so the same switch that silenced the steps leaves
        // it playing.
        Assert.True(source.IsPlaying);
    }

    /// <summary>A second of silence.</summary>
    static SoundClip Sound(string name)
    {
        // A header of 44 bytes and 8000 bytes of data; at the 8000 bytes a second written at
        // offset 28 that lasts one second. Header fields not written here stay zero.
        var data = new byte[44 + 8000];
        "RIFF\0\0\0\0WAVEfmt "u8.CopyTo(data);
        BitConverter.TryWriteBytes(data.AsSpan(16), 16);
        BitConverter.TryWriteBytes(data.AsSpan(28), 8000);
        "data"u8.CopyTo(data.AsSpan(36));
        BitConverter.TryWriteBytes(data.AsSpan(40), 8000);
        var clip = SoundClip.Read(data);
        clip.Name = name;
        return clip;
    }
}

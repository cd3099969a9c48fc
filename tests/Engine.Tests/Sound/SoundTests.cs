using System.Numerics;

namespace Engine.Tests.Sound;

public class SoundTests
{
    static readonly SoundClip Second = SoundClip.Read(
    [
        .. "RIFF"u8, 0, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 4, 0, 0, 0, 8, 0, 0, 0, 2, 0, 16, 0,
        .. "data"u8, 8, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8,
    ]);

    [GameFact]
    public void A_source_plays_pauses_loops_and_ends_by_the_clock()
    {
        using var world = new TestWorld();
        var source = new SceneObject("radio").Add<SoundSource>();
        source.Clip = Second;
        source.Play();
        world.Frames(1, 0.6f);
        source.Pause();
        world.Frames(1, 5);
        Assert.False(source.IsPlaying);
        source.Play();
        Assert.True(source.IsPlaying);
        Assert.Equal(0.6f, source.Voice!.Position, 3);
        world.Frames(1, 0.5f);
        Assert.False(source.IsPlaying);
        Assert.Empty(world.World.Get<SoundList>().Voices);

        source.Loop = true;
        source.Play();
        world.Frames(5, 0.7f);
        Assert.True(source.IsPlaying);
        source.PlayOnce(Second);
        Assert.Equal(2, world.World.Get<SoundList>().Voices.Count);
        source.Object.SetActive(false);
        world.Frames();
        Assert.Empty(world.World.Get<SoundList>().Voices);
    }

    [GameFact]
    public void Sounds_in_space_fade_with_the_distance_to_the_listener_or_else_the_camera()
    {
        using var world = new TestWorld();
        var camera = new SceneObject("camera") { Tag = "MainCamera" };
        camera.Add<Camera>();
        camera.Transform.Position = new Vector3(10, 0, 0);
        var ear = new SceneObject("player").Add<SoundListener>();
        var source = new SceneObject("car").Add<SoundSource>();
        source.Transform.Position = new Vector3(6, 0, 0);
        source.Clip = Second;
        source.Loop = true;
        source.SpatialBlend = 1;
        source.MinDistance = 1;
        source.MaxDistance = 11;
        source.Play();
        Assert.Equal((0.5f, 1), source.Voice!.Heard);
        ear.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        Assert.Equal((0.5f, 1), source.Voice.Heard);
        ear.Enabled = false;
        Assert.Equal((0.7f, -1), source.Voice.Heard);
        source.SpatialBlend = 0;
        Assert.Equal((1, 0), source.Voice.Heard);
    }
}

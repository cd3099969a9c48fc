/*
 * Stores a controller as its move state and a counted list of states, where the clip codec puts
 * each clip's bytes in line through the same writer and reader.
 */
namespace Engine;

sealed class AnimatorControllerCodec : AssetCodec<AnimatorController>
{
    protected override AnimatorController Read(AssetReader reader)
    {
        var clips = AssetCodecs.Of(typeof(AnimationClip));
        var moveState = reader.ReadText();
        var states = new Dictionary<string, AnimationClip?>();
        // A state takes at least 5 bytes, 4 for the length of its name and 1 for the flag, so 12
        // remaining bytes allow a count of 2 at most.
        for (var left = reader.ReadCount(sizeof(int) + 1); left > 0; left--)
            states[reader.ReadText()] = reader.ReadBool() ? (AnimationClip)clips.ReadAsset(reader) : null;
        return new AnimatorController(states) { MoveState = moveState };
    }

    protected override void Write(AssetWriter writer, AnimatorController asset)
    {
        var clips = AssetCodecs.Of(typeof(AnimationClip));
        writer.Write(asset.MoveState);
        writer.Write(asset.States.Count);
        foreach (var (state, clip) in asset.States)
        {
            writer.Write(state);
            writer.Write(clip is not null);
            if (clip is not null)
                clips.WriteAsset(writer, clip);
        }
    }
}

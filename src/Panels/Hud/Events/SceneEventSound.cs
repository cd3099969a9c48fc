using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell;

/// <summary>A sound is heard where the player stands.</summary>
public sealed class SceneEventSound(CSVSceneEvent evt) : SceneEvent(evt, evt.ssoundEffect), BGMClipLoadReq.IBGMSoundLoadCB
{
    const float SpatialBlend = 0.8f;

    SoundSource? audioSrc;
    SoundClip? clip;

    /// <summary>A source that has fallen silent goes back to the player, who may be playing something else on it by now.</summary>
    bool IsHeard => audioSrc.Exists() && audioSrc.IsPlaying && audioSrc.Clip == clip;

    public override void EventPlay()
    {
        base.EventPlay();
        ResourceManager.Instance.LoadInstance(new BGMClipLoadReq(str, this));
    }

    public void OnLoaded(string path, SoundClip? asset)
    {
        if (asset.Missing() || path != str)
        {
            MyLog.LogError("clip 资源错误");
            return;
        }

        if (IsComplete || SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        audioSrc = player.PopAudioSrc();
        audioSrc.Clip = clip = asset;
        audioSrc.Loop = false;
        audioSrc.SpatialBlend = SpatialBlend;
        audioSrc.Play();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (audioSrc is not null && !IsHeard)
            DestroySelf();
    }

    public override void DestroySelf()
    {
        base.DestroySelf();
        if (IsHeard)
        {
            audioSrc!.Stop();
            audioSrc.Clip = null;
        }

        audioSrc = null;
    }
}

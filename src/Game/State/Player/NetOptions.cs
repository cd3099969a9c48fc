using Engine;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.Messages;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>The player's settings as the server keeps them. A new value works at once.</summary>
/// <remarks>
/// Music that was switched on this device, and a quality that the command line has set, count for more than what the server remembers.
/// </remarks>
public sealed class NetOptions
{
    public const int PlayBGM_ID = 1;
    public const int PlaySoundEffect_ID = 2;
    public const int GQuality_ID = 3;

    const int On = 1;

    public NetOptions(ProtoSystemSetting? ret)
    {
        if (ret is null)
            return;

        RefreshPlayBGM(SceneBGMPlayer.Chosen ?? ret.music == On);
        RefreshPlaySoundEffect(ret.musicEffect == On);
        var isChosen = ret.imageQuality is >= (int)GraphicQuality.Low and <= (int)GraphicQuality.High && !Quality.Current.IsOrdered;
        gQuality = (GraphicQuality)(isChosen ? ret.imageQuality : Quality.Current.Level + 1);
        SetGraphicQuality();
    }

    public enum GraphicQuality
    {
        None = 0,
        Low = 1,
        Medium = 2,
        High = 3,
    }

    public bool playBGM { get; set; }

    public bool playSoundEffect { get; set; }

    public GraphicQuality gQuality { get; set; }

    /// <summary>The settings as requests name them.</summary>
    public (int Id, int Value)[] Values =>
        [(PlayBGM_ID, playBGM ? On : 0), (PlaySoundEffect_ID, playSoundEffect ? On : 0), (GQuality_ID, (int)gQuality)];

    public void RefreshPlayBGM(bool open)
    {
        playBGM = open;
        SceneBGMPlayer.Instance.Enable(open);
    }

    /// <summary>Also silences what goes on already: an engine, a fire, the wind.</summary>
    public void RefreshPlaySoundEffect(bool open) => World.Current.Get<SoundList>().HearsEffects = playSoundEffect = open;

    public void RefreshGQuality(GraphicQuality state)
    {
        gQuality = state;
        SetGraphicQuality();
    }

    public void SetGraphicQuality()
    {
        if (gQuality != GraphicQuality.None)
            Quality.Current.Level = (int)gQuality - 1;
        WyxGameService.messageBus.Post(new CameraMsg(CameraMsg.MsgCode.UpdateGraphicQuality));
    }
}

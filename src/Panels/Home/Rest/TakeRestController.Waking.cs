using Engine;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class TakeRestController
{
    /// <summary>Seconds of dark before waking, and after a sleep in which the sun was to be seen.</summary>
    const float EffectTime = 3, ShortEffectTime = 0.9f;

    /// <summary>Seconds in which it grows dark, and in which the dark lifts when the player is up.</summary>
    const float DawnTime = 0.8f;

    /// <summary>The player's figure lies in the bed, and has to be put back into the home before the dialog goes.</summary>
    bool isInBed;

    /// <summary>An answer has come since the effect began, or the time for one is over.</summary>
    bool hasWaitEnded;

    /// <summary>Whether to ask the server for waking in the dark, so that nobody sees the sleeper vanish, and whether for gold.</summary>
    bool? asksForGold;
    SceneObject? _SleepEffect;
    float _SleepEffectTimeDelta;

    void BeginSleepEffect(bool? forGold = null)
    {
        asksForGold = forGold;
        _SleepEffect = UIUtiliy.Make(PathDef.MainCity.SleepEffect, ui.UITransform);
        _SleepEffectTimeDelta = 0;
        hasWaitEnded = false;
        _SelfTran.Find<Panel>("").Alpha = 0;
    }

    /// <summary>
    /// The player gets up when the bed is free, whoever ended the sleep. After a refusal he sleeps on, with the dialog in sight.
    /// </summary>
    void UpdateWaking()
    {
        if (_SleepEffect is null)
        {
            if (!IsMySleep)
                BeginSleepEffect();
            return;
        }

        _SleepEffectTimeDelta += Time.Delta;
        if (IsMySleep && asksForGold is { } forGold)
        {
            if (_SleepEffectTimeDelta < DawnTime)
                return;

            asksForGold = null;
            hasWaitEnded = false;
            AskToWake(forGold);
        }
        else if (IsMySleep && hasWaitEnded)
        {
            EndSleepEffect();
            _SelfTran.Find<Panel>("").Alpha = 1;
        }
        else if (!IsMySleep && _SleepEffectTimeDelta > (hasSeenSky ? ShortEffectTime : EffectTime))
        {
            EndSleepEffect();

            // What is told to whoever gets up looks for room: nothing of the bed's may still take it.
            _SelfTran.SetActive(false);
            CloseUI();
            GetUp();
        }
    }

    void EndSleepEffect()
    {
        var effect = _SleepEffect!;
        var fade = _SleepEffect!.Find<TweenAlpha>("");
        fade.From = effect.Find<Panel>("").Alpha;
        fade.To = 0;
        fade.Duration = DawnTime;
        effect.Destroy(DawnTime);
        fade.ResetToBeginning();
        fade.PlayForward();
        _SleepEffect = null;
    }

    void GetUp()
    {
        isInBed = false;
        Post(FieldSceneMsg.MsgCode.RespawnMainPlayer, HomeSceneContainer.GetUnit<HomeUnitCouch>(bedSrl)?.StandSlot);
        ComingLate?.AnnounceToHost();
    }

    bool Resume()
    {
        if (IsMySleep)
            LifeFeature.OpenBed(ui, _Bed!);
        else
            GetUp();
        return true;
    }
}

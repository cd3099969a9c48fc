using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Counts the seconds that the player stands at the edge of a map, and takes him to the world map when they are over. It stands still
/// while a panel or a box hides from him that it counts, while a blow is about to fall near him, and once he has fallen, and begins anew with each
/// blow of somebody who stands there and fights. Whoever has work there stays. Whoever only wants to get away does, however often he is struck at.
/// </summary>
public sealed class SceneChangeCountDown : Singleton<SceneChangeCountDown>
{
    /// <summary>Each number is shown for so long, and again until the next one comes.</summary>
    const float StepTime = 1;

    /// <summary>
    /// How much faster it goes when nobody is after the player, nor was a moment ago, and he has done nothing there. Whoever is after him has time
    /// to come up with him, and to strike; and he himself to pick up what he has worked for. A vehicle can't stop as fast as somebody on foot.
    /// </summary>
    const float Ease = 2;

    /// <summary>
    /// The same while the late are at the player's home, or will be in a moment, where lies what somebody great has left, or in a raid while a box is
    /// locked: nobody gives that up by two steps over a fence. A driver who turns round takes as long.
    /// </summary>
    const float Reluctance = 4;

    /// <summary>Metres within which the player seems to have forgotten that.</summary>
    const float Forgotten = 20;

    float mTime;
    int mLastTime;
    double shownSince;
    bool hasWorked;

    /// <summary>Nobody weighs his bags while he is struck at.</summary>
    bool hasWeighed;

    public bool IsCountDownFinish { get; private set; } = true;

    public void OpenCountDown()
    {
        if (!IsCountDownFinish)
            return;

        IsCountDownFinish = false;
        hasWorked = hasWeighed = false;
        mTime = LocalData.Instance.Globals.LeaveCurrentSceneTime;
        UpdateManager.Instance.UpdateEvt += Tick;
        SleepersSun.Current.OnLeaving(mTime);
    }

    public void CloseCountDown()
    {
        if (UpdateManager.HasInstance)
            UpdateManager.Instance.UpdateEvt -= Tick;
        IsCountDownFinish = true;
        mTime = mLastTime = 0;
    }

    void Tick()
    {
        if (!Voices.Current.IsFree(Voice.Note) || NetData.Instance.MainPlayerData is { CurHP: < 1 })
            return;

        if (SceneUnitContainer.MainPlayer is MainPlayerComponent { IsAtWork: true } worker)
        {
            worker.Stay();
            return;
        }

        if (SceneUnitContainer.MainPlayer is MainPlayerComponent { IsMoving: false, SkillMgr.RunningSkill: not null })
        {
            hasWorked = true;
            mTime = LocalData.Instance.Globals.LeaveCurrentSceneTime;
            mLastTime = 0;
            return;
        }

        var isHunted = Danger.FindPursuer(Danger.Reach) is not null;
        var isAtHome = NetData.Instance.MainPlayerData is { CurMapCfg.iMapType: MapTypes.HomeMap };
        var areLateThere = isAtHome && NetData.Instance.ZWaveContext is { IsOver: false, Walking: > 0 };
        var areLateNear = isAtHome && NetData.Instance.ZWaveState is { AreAtHand: true };
        if (!hasWeighed && !areLateThere && Danger.Current.HasPassed)
        {
            hasWeighed = true;
            LargerBag.WarnOfLoad();
        }

        var place = SceneUnitContainer.MainPlayer?.Position ?? default;
        var leavesLoot = !isHunted && NetData.Instance.FarmMapResource?.IsGreatLootNear(place, Forgotten) == true;
        var leavesBox = !isHunted && NetData.Instance.HomeData is RobNetHomeLand { HasLockedBox: true };
        var isDriving = ChariotComponent.AtWheel is not null;
        var length = areLateThere || areLateNear || leavesLoot || leavesBox || IsTurningRound() ? Reluctance
            : isHunted || hasWorked || isDriving || Danger.Current.IsNear ? Ease : 1;
        if (!BlowWatch.IsAnyPending(place, Danger.Reach))
            mTime -= Time.Delta / length;
        var seconds = Math.Max(0, (int)MathF.Ceiling(mTime * length));
        if (seconds == 0 || seconds != mLastTime || Time.Now - shownSince >= StepTime)
            Show(seconds, seconds == 0 ? "txt_LeaveCurrentScene" : TextFor(isHunted, areLateThere, areLateNear, leavesLoot, leavesBox));
        if (seconds > 0)
            return;

        CloseCountDown();
        QuitScene();
    }

    static bool IsTurningRound() => ChariotComponent.AtWheel is { LeadingEnd: var end } car && MainPlayerComponent.WithinBorder is { } ground
        && car.TurnsFrom(end - MainPlayerComponent.KeepWithin(ground, end, 0));

    static string TextFor(bool isHunted, bool areLateThere, bool areLateNear, bool leavesLoot, bool leavesBox) =>
        areLateThere ? "txt_leave_home_to_late"
        : isHunted ? "txt_leave_hunted"
        : areLateNear ? "txt_leave_home_before_late"
        : leavesLoot ? "txt_leave_loot"
        : leavesBox ? "txt_leave_raid"
        : "txt_LeaveCurrentScene";

    void Show(int seconds, string text)
    {
        mLastTime = seconds;
        shownSince = Time.Now;
        Post(UIMsg.MsgCode.ShowLeaveMappMsg, TextFormat.Fill(LocalData.Instance.GetString(text), seconds), StepTime);
    }

    static void QuitScene()
    {
        Post(UIMsg.MsgCode.OnQuitCurrentScene);
        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.QuitMapDispose();
        LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
    }
}

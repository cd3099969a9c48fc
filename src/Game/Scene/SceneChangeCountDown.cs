using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Counts the seconds that the player stands at the edge of a map, and takes him to the world map when they are over. It stands still
/// while a panel or a box hides from him that it counts, and begins anew with each blow of somebody who stands and fights there. Whoever only wants
/// to get away does.
/// </summary>
public sealed class SceneChangeCountDown : Singleton<SceneChangeCountDown>
{
    /// <summary>Each number stays until the next one comes.</summary>
    const float StepTime = 1;

    float mTime;
    int mLastTime;

    public bool IsCountDownFinish { get; private set; } = true;

    public void OpenCountDown()
    {
        if (!IsCountDownFinish)
            return;

        IsCountDownFinish = false;
        mTime = LocalData.Instance.Globals.LeaveCurrentSceneTime;
        UpdateManager.Instance.UpdateEvt += Tick;
        LargerBag.WarnOfLoad();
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
        if (!Voices.Current.IsFree(Voice.Note))
            return;

        if (Danger.Current.IsNear && SceneUnitContainer.MainPlayer is MainPlayerComponent { IsMoving: false, SkillMgr.RunningSkill: not null })
        {
            mTime = LocalData.Instance.Globals.LeaveCurrentSceneTime;
            mLastTime = 0;
            return;
        }

        mTime -= Time.Delta;
        var seconds = Math.Max(0, (int)MathF.Ceiling(mTime));
        if (seconds == 0 || seconds != mLastTime)
            Show(seconds);
        if (seconds > 0)
            return;

        CloseCountDown();
        QuitScene();
    }

    void Show(int seconds)
    {
        mLastTime = seconds;
        Post(UIMsg.MsgCode.ShowLeaveMappMsg, TextFormat.Fill(LocalData.Instance.GetString("txt_LeaveCurrentScene"), seconds), StepTime);
    }

    static void QuitScene()
    {
        Post(UIMsg.MsgCode.OnQuitCurrentScene);
        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.QuitMapDispose();
        LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
    }
}

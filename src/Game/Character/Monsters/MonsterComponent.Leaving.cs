using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MonsterComponent
{
    /// <summary>Seconds for which somebody who takes his leave is still seen to walk.</summary>
    const double Farewell = 4;

    double mfLeavingTime = Never;

    public bool IsTakingLeave => mfLeavingTime != Never;

    /// <summary>
    /// The player has a friend coming, who wouldn't see the monster. It lets go of him and walks back to where it has come from, and nobody can strike
    /// at it any more.
    /// </summary>
    public void TakeLeave()
    {
        if (!IsAlive)
            return;

        Post(UIMsg.MsgCode.RemoveMiniMapIcon, mnSceneSrl);
        if (!Object.ActiveSelf)
        {
            DestroySelf();
            return;
        }

        mfLeavingTime = Time.Now + Farewell;
        Mind?.Forget();
        IsInBattle = false;
        PauseAI(true);
        mBoundCollider?.Enabled = false;
        CharacterSpawner.Say(mnSceneSrl, LocalData.Instance.GetString("txt_late_leaves_company"));
        MoveTo(mPosBorn);
    }

    void FadeAway()
    {
        var part = (Time.Now - mfLeavingTime) / FadeTime;
        if (part < 1)
            mBodyEquip?.Fade((float)Math.Min(1 - part, 0.99));
        else
            DestroySelf();
    }
}

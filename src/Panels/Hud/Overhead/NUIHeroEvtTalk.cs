using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>A hero's remark, which stays for some seconds.</summary>
public sealed class NUIHeroEvtTalk(SceneObject uiRoot, Camera? uiCamera) : NUIActorEvtTalk(uiRoot, uiCamera)
{
    readonly float mLifeTime = LocalData.Instance.Globals.CompanionDialogueDurationInSeconds;

    /// <summary>The game time at which the remark was made.</summary>
    public double ShowTime { get; set; }

    /// <summary>Its time is over.</summary>
    public bool isDie { get; private set; }

    public override void OnUpdate()
    {
        isDie = Time.Now - ShowTime > mLifeTime;
        if (!isDie)
            base.OnUpdate();
    }

    public override void SetContent(string text)
    {
        base.SetContent(text);
        if (SceneUnitContainer.GetUnit<CharacterCombat>(TargetUnitSrl) is { } speaker)
            speaker.SpeaksUntil = Time.Now + mLifeTime;
    }

    protected override float MostWidth => 400;

    protected override bool IsInterrupted(CharacterCombat? talker) => false;
}

/// <summary>Keeps the newest remark of each hero for its time.</summary>
public sealed class HeroEvtTalkMgr(SceneObject uiRoot, Camera? uiCamera) : INUICtrlMsg
{
    readonly Dictionary<int, NUIHeroEvtTalk> mActEvtTalk = [];
    readonly List<int> mRemoveList = [];

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is not { Code: UIMsg.MsgCode.ShowHeroTalkEvt, Data: ActorNpcTalkData said })
            return;

        Drop(said.UnitSrl);
        (mActEvtTalk[said.UnitSrl] = new NUIHeroEvtTalk(uiRoot, uiCamera) { ShowTime = Time.Now }).Open(said.UnitSrl, said.Line);
    }

    public void OnUpdate()
    {
        mRemoveList.Clear();
        foreach (var (srl, talk) in mActEvtTalk)
        {
            talk.OnUpdate();
            if (talk.isDie)
                mRemoveList.Add(srl);
        }

        foreach (var srl in mRemoveList)
            Drop(srl);
    }

    void Drop(int srl)
    {
        if (mActEvtTalk.Remove(srl, out var talk))
            talk.DestroySelf();
    }
}

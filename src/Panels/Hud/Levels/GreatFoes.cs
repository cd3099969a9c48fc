using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Announces the greatest when a player comes before them, with a tape and with music, and gives them the floor. He speaks once they have fallen.
/// </summary>
sealed class GreatFoes
{
    const string Music = "wave", Entrance = "txt_entrance_", Farewell = "txt_farewell_", Speech = "txt_speech_", LastWords = "txt_last_words_";
    const int FramesBetweenLooks = 20;

    /// <summary>Metres within which somebody is met who is to be seen.</summary>
    const float Near = 16;

    /// <summary>Seconds from one sentence of a speech to the next.</summary>
    const double Sentence = 4;

    /// <summary>The serials of those whom the player has met already.</summary>
    readonly HashSet<int> met = [];

    /// <summary>What somebody has yet to say, and what he says whenever he takes the floor again.</summary>
    readonly Queue<string> speech = [], speeches = [];
    int speaker;
    int sentences;
    double nextSentence;

    public void OnUpdate()
    {
        if (Time.Frame % FramesBetweenLooks != 0 || SceneUnitContainer.MainPlayer is not { IsAlive: true, Position: var here })
            return;

        // Behind a panel nobody makes an entrance, or a speech.
        if (Voices.Current.IsHeard(Voice.Panel))
            return;

        GoOn();
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is { IsAlive: true, CProperty: MonsterProperty { CsvGenerator.iID: var kind } } mob && !met.Contains(mob.Srl)
                && mob.Position.HorizonDistance(here) < Near && Tools.IsInViewport(mob.Position) && met.Add(mob.Srl))
            {
                if (LocalData.Instance.HasString($"{Entrance}{kind}"))
                    Announce(kind);
                GiveFloor(mob, kind);
            }
        }
    }

    public void OnFallen(int kind)
    {
        SceneBGMPlayer.Instance.StopEventBGM(Music);
        SmallTalk.Current.NoteFall(kind);
        var last = SceneUnitContainer.GetUnit<MonsterComponent>(speaker)?.myProperty?.CsvGenerator?.iID;
        if (last == kind && LocalData.Instance.HasString($"{LastWords}{kind}"))
            Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(speaker, LocalData.Instance.GetString($"{LastWords}{kind}")));
        if (LocalData.Instance.HasString($"{Farewell}{kind}") && NetData.Instance.MainPlayerData is { } player)
        {
            Post(UIMsg.MsgCode.ChatBubbleMessage, new NetPlayerChatBubbleBaseCtrl.ChatBubbleData(
                player.PlayerId, SceneUnitContainer.MainPlayer?.Srl ?? 0, LocalData.Instance.GetString($"{Farewell}{kind}")));
        }
    }

    void GiveFloor(ICharacterUnit mob, int kind)
    {
        if (!LocalData.Instance.HasString($"{Speech}{kind}"))
            return;

        speaker = mob.Srl;
        nextSentence = Time.Now + 1;
        speech.Clear();
        speeches.Clear();
        Array.ForEach(LocalData.Instance.GetString($"{Speech}{kind}").Split('|'), speeches.Enqueue);
        Array.ForEach(speeches.Dequeue().Split(';'), speech.Enqueue);
        sentences = speech.Count;

        // Whoever comes later has missed what the others have heard.
        while (mob.CProperty is SyncNetMonsterProperty && speech.Count > 0 && IsNextDue(mob))
            speech.Dequeue();
    }

    /// <summary>Where several fight him, his wounds call for each sentence, so that all of them hear the same.</summary>
    bool IsNextDue(ICharacterUnit mob) =>
        mob.CProperty is not SyncNetMonsterProperty foe || foe.CurHP < foe.Attr.MaxHP * speech.Count / sentences;

    /// <summary>Nobody lets a fight keep him from his speech.</summary>
    void GoOn()
    {
        if (speech.Count == 0 && speeches.Count > 0
            && SceneUnitContainer.GetUnit<CharacterCombat>(speaker)?.SkillMgr?.RunningSkill is { Data.iSkillID: KnownIds.SkillMain.Address })
            Array.ForEach(speeches.Dequeue().Split(';'), speech.Enqueue);
        if (speech.Count == 0 || Time.Now < nextSentence)
            return;

        if (SceneUnitContainer.GetUnit<CharacterCombat>(speaker) is not { IsAlive: true } mob)
        {
            speech.Clear();
        }
        else if (IsNextDue(mob))
        {
            nextSentence = Time.Now + Sentence;
            Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(speaker, speech.Dequeue()));
        }
    }

    /// <summary>He comes before blueprints, which wait until he isn't to be seen. A new level only takes a moment.</summary>
    static void Announce(int kind)
    {
        SceneBGMPlayer.Instance.PlayEventBGM(Music);
        if (NetData.Instance.MainPlayerData is not { LevelPages: var pages } || pages.TryPeek(out var next) && next.Gains.Length == 0)
        {
            ShowTip($"{Entrance}line_{kind}");
            return;
        }

        LevelPage[] others = [.. pages];
        pages.Clear();
        pages.Enqueue(new LevelPage(0, [], Foe: kind, IsEntrance: true, Until: Time.Now + Sentence));
        Array.ForEach(others, pages.Enqueue);
    }
}

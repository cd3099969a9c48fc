using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// A player who looks up from his work because somebody is upon him draws his breath, a sign jumps up over his head, and the picture jolts.
/// To whoever goes on shoving somebody off, what strikes is shown there, until he has taken the hint a few times.
/// </summary>
public sealed class StartSign : INUICtrl
{
    const string Template = "UI/MainCity/StartSign", Gasp = "Sound/gasp";

    const string StruckTemplate = "UI/MainCity/StruckSign";

    /// <summary>The row of the jolt.</summary>
    const int Jolt = 1;

    const double Duration = 1.1;
    const float HeightOverGround = 2.15f;

    /// <summary>The first time says what the key does now.</summary>
    const string KnownKey = "HasStarted";

    /// <summary>How often the player has struck after he had been shown how, and in how many fights by himself.</summary>
    const string LearntKey = "HasStruckBack";

    /// <summary>The shove from which on he may not know it, and the times after which he does.</summary>
    const int Enough = 2, Lessons = 3;

    /// <summary>The last level on which a player is told of keys.</summary>
    const int NewcomersLevel = 4;

    /// <summary>Seconds from one time that it is put in words to the next.</summary>
    const double Reminder = 60;

    /// <summary>Seconds in which words are read before others say more.</summary>
    const double Reading = 3;

    /// <summary>Seconds after a blow for which a player needn't be shown what strikes.</summary>
    const double Engaged = 2;

    /// <summary>Seconds after his last blow with which the player begins another fight.</summary>
    const double Peace = 10;

    readonly SceneObject uiRoot, myRoot, mark, behind, betterKey;
    readonly Camera? uiCamera;
    readonly EdgeGlow glow;

    /// <summary>Says in the middle of the picture what happens to a player who doesn't heed it.</summary>
    readonly SceneObject struck;
    double shown = Danger.Current.LastStart;
    double lastWords = double.NegativeInfinity;

    /// <summary>The key of the words that the player may still be reading; null when he has heeded them.</summary>
    string? lesson;

    /// <summary>When anything was last said here.</summary>
    double lastSaid = double.NegativeInfinity;
    double lastStruck = double.NegativeInfinity;

    /// <summary>When the player last hit somebody in a fight that counts as a lesson.</summary>
    double lastFought = double.NegativeInfinity;

    /// <summary>Since when what strikes is shown; null when it isn't.</summary>
    double? hintSince;

    static bool IsNewcomer => NetData.Instance.MainPlayerData?.Level <= NewcomersLevel;

    /// <summary>No key helps a player who lies there.</summary>
    static bool IsUp => NetData.Instance.MainPlayerData is { CurHP: > 0, IsNearDeathState: false };

    public StartSign(SceneObject uiRoot, Camera? uiCamera)
    {
        this.uiRoot = uiRoot;
        this.uiCamera = uiCamera;
        glow = new EdgeGlow(uiRoot, uiCamera);
        struck = UIUtiliy.Make(StruckTemplate, uiRoot);
        myRoot = UIUtiliy.Make(Template, uiRoot);
        mark = myRoot.Find("Mark")!;
        behind = myRoot.Find("Behind")!;
        betterKey = myRoot.Find("Space")!;
        myRoot.SetActive(false);
    }

    public void OnUpdate()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        glow.Update(player);
        struck.SetActive(IsUp && player.IsHeedless && Time.Now - lastSaid > Reading);
        if (struck.ActiveSelf)
            lastStruck = Time.Now;
        if (shown != Danger.Current.LastStart)
            Begin(player);
        var isFresh = Time.Now - shown < Duration;
        Teach(player);
        var isHinting = IsUp && !isFresh && Time.Now - player.LastStroke > Engaged
            && (hintSince is not null || player.IsAtHisMercy || player is { StrikesByReflex: true, IsClumsy: true }
                || (Turns.IsPlayerAtALoss && player.IsBeset && Time.Now - Danger.Current.LastBlow < Turns.Patience));
        myRoot.SetActive(isFresh || isHinting);
        if (!myRoot.ActiveSelf)
            return;

        mark.SetActive(isFresh);
        behind.SetActive(isFresh && Danger.Current.IsFromBehind);
        betterKey.SetActive(isHinting);
        WorldAnchor.Follow(myRoot, player, HeightOverGround, uiCamera);
        if (isHinting)
            KeepOffPlate();
    }

    /// <summary>The key stands on the name of whom the player fights, where the two would meet.</summary>
    void KeepOffPlate()
    {
        const float HalfWidth = 56, HalfHeight = 20;
        var lift = 0f;
        if (WorldAnchor.Instance.TargetPlate.OrNull() is { ActiveInHierarchy: true } plate)
        {
            var at = myRoot.Transform.ToLocal(plate.Transform.Position);
            var (low, high) = WidgetBounds.Below(plate);
            if (at.X + low.X < HalfWidth && at.X + high.X > -HalfWidth && at.Y + low.Y < HalfHeight && at.Y + high.Y > -HalfHeight)
                lift = at.Y + high.Y + HalfHeight;
        }

        betterKey.Transform.LocalPosition = betterKey.Transform.LocalPosition with { Y = lift };
    }

    void Teach(MainPlayerComponent player)
    {
        var learnt = Settings.Current.GetInt(LearntKey);
        var fightsByHimself = player.LastHit > player.LastStroke && player.LastHit - player.LastStroke < Engaged;
        if (hintSince < player.LastStroke || (fightsByHimself && learnt < Lessons && player.LastHit - lastFought > Peace))
            Settings.Current.Set(LearntKey, ++learnt);
        if (fightsByHimself)
            lastFought = player.LastHit;
        if (lesson is not null && lastWords < player.LastStroke)
        {
            UIPopUpMessage.TakeBack(uiRoot, LocalData.Instance.GetString(lesson));
            lesson = null;
        }

        if (player.Shoves < Enough || learnt >= Lessons || !IsNewcomer)
        {
            hintSince = null;
            return;
        }

        hintSince ??= Time.Now;
        if (Time.Now - lastWords < Reminder || Time.Now - Math.Max(lastSaid, lastStruck) < Reading)
            return;

        lastWords = lastSaid = Time.Now;
        lesson = player.IsAtHisMercy ? "txt_shove_tired" : "txt_shove";
        ShowTip(lesson);
    }

    void Begin(ISceneUnit player)
    {
        shown = Danger.Current.LastStart;
        myRoot.SetActive(false);
        myRoot.SetActive(true);
        PlaceSound.Play(Gasp, player.Position);
        if (LocalData.Instance.EvtCameraShake.TryGetValue(Jolt, out var jolt))
            Post(CameraMsg.MsgCode.Shake, jolt);
        if (Settings.Current.GetInt(KnownKey) > 0 || Settings.Current.GetInt(LearntKey) >= Lessons || !IsNewcomer)
            return;

        lastSaid = Time.Now;
        ShowTip("txt_start");
        Settings.Current.Set(KnownKey, 1);
    }
}

using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows the player's needs, and warns him when one of them is low or something else harms him.</summary>
public sealed class PropertyWarningController : INUICtrlMsg
{
    const int LittlePollution = 100;
    const int MuchPollution = 300;
    const float UsualStep = 5;

    /// <summary>Seconds after a blow in which an infection comes from it.</summary>
    const double Bite = 3;

    /// <summary>Seconds for which a great one's fall comes before anything that is wrong.</summary>
    const double Triumph = 4;

    /// <summary>Takes the note about a need clear of the row of needs, and that about health clear of all bars.</summary>
    const float NoteDrop = 76, HealthDrop = 128;

    const string LeastInfection = "InfectLastWarmingValue";

    static readonly string[] texts =
    [
        "txt_pollution_yellow_warning", "txt_pollution_red_warning", "txt_thirsty_warning", "txt_hunger_warning", "txt_brain_warning",
        "txt_infect_tooltip_desc",
    ];

    readonly SceneObject _UIRoot;
    readonly WarningStrip strip;
    readonly DialRow dials;
    readonly NeedBar hunger, thirst, mind;

    /// <summary>How bad each thing is; its sign shows above 0.</summary>
    readonly int[] grades = new int[texts.Length];

    /// <summary>Of which of them a text tells.</summary>
    readonly bool[] told = new bool[texts.Length];

    /// <summary>What was wrong already when the display was made is no news.</summary>
    readonly bool isInformed;

    bool isInfected;

    /// <summary>The player has caught something, and sees the sign of it for the first time.</summary>
    bool hasCaught;

    double foeFellAt = double.NegativeInfinity;
    float DisplayDetla;
    int _CurIndex;
    bool IsDead;
    bool IsShowMainMenu = true;

    /// <param name="selfTran">Where the warnings appear.</param>
    /// <param name="leftTop">Where the needs are.</param>
    /// <param name="uiRoot">Over which gains rise.</param>
    public PropertyWarningController(SceneObject selfTran, SceneObject leftTop, SceneObject uiRoot)
    {
        _UIRoot = uiRoot;
        strip = new WarningStrip(selfTran, leftTop.Find<Label>("Complaint"));
        dials = new DialRow(leftTop);
        hunger = new NeedBar(leftTop, "HungerBar", "Hunger", player => player.CurHunger, player => player.csvData.iMaxHunger);
        thirst = new NeedBar(leftTop, "ThirstyBar", "Thirsty", player => player.CurThirsty, player => player.csvData.iMaxThirsty);
        mind = new NeedBar(leftTop, "BrainBar", "Brain", player => player.CurBrain, player => player.csvData.iMaxBrain);
        Init();
        isInformed = true;
        Explain(leftTop, "HpBar/Slot", "health", HealthDrop);
        Explain(leftTop, "HungerBar", "hunger");
        Explain(leftTop, "ThirstyBar", "thirsty");
        Explain(leftTop, "BrainBar", "brain");
        Explain(leftTop, "BioHpBar", "infect");
        Explain(leftTop, "Radiation", "silt");
    }

    bool IsAnythingWrong => Array.Exists(grades, grade => grade > 0);

    public void Init()
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return;

        hunger.Show(player);
        thirst.Show(player);
        mind.Show(player);
        dials.Arrange();
        RefreshTwAlphaState(player);
        Warn(Warning.Hunger, GradeOf(hunger, player));
        Warn(Warning.Thirst, GradeOf(thirst, player));
        Warn(Warning.Mind, GradeOf(mind, player));
        JudgeInfection(player);
        JudgePollution(player);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.ShowMainMenuPanel or UIMsg.MsgCode.ShowMainMenuPanelUI)
            IsShowMainMenu = (bool)msg.Data!;
        if (NetData.Instance.MainPlayerData is not { } player)
            return;

        switch (msg.Code)
        {
            case UIMsg.MsgCode.UpdateHunger:
                Follow(hunger, Warning.Hunger, player, (int)msg.Data!);
                break;
            case UIMsg.MsgCode.UpdateThirsty:
                Follow(thirst, Warning.Thirst, player, (int)msg.Data!);
                break;
            case UIMsg.MsgCode.UpdateBrain:
                Follow(mind, Warning.Mind, player, (int)msg.Data!);
                break;
            case UIMsg.MsgCode.UpdateInfect:
                JudgeInfection(player);
                break;
            case UIMsg.MsgCode.PollutionWarning:
                JudgePollution(player);
                break;
            case UIMsg.MsgCode.GreatFoeFell:
                foeFellAt = Time.Now;
                break;
            case UIMsg.MsgCode.EnterNearDead:
                SetNearDeath(true);
                break;
            case UIMsg.MsgCode.PlayerRelive or UIMsg.MsgCode.PlayerDead or UIMsg.MsgCode.ExitNearDead:
                SetNearDeath(false);
                break;
        }
    }

    public void OnUpdate()
    {
        strip.Update(Voices.Current.IsFree(Voice.Warning) && Danger.Current.HasPassed && Time.Now - foeFellAt > Triumph);
        if (hasCaught)
        {
            hasCaught = false;
            dials.Arrange();
            TellOfInfection();
        }

        if (IsDead || !IsAnythingWrong)
            return;

        DisplayDetla += Time.Delta;
        if (DisplayDetla <= UsualStep)
            return;

        DisplayDetla = 0;
        dials.Arrange();
        if (GetWarningTips() is { Length: > 0 } text)
            strip.Say(text);
    }

    public void RefreshTable() => strip.RefreshTable();

    /// <summary>A need that has run empty costs health.</summary>
    static int GradeOf(NeedBar need, MainPlayerInfo player) => need.Percent(player) switch
    {
        <= 0 => 2,
        < DressingRule.LowNeed => 1,
        _ => 0,
    };

    static void Explain(SceneObject root, string bar, string need, float drop = NoteDrop)
    {
        var texts = LocalData.Instance;
        var note = root.Find<Button>(bar).Object.Add<ItemTooltipRecv>();
        note.Below = drop;
        note.InitData(texts.GetString($"txt_{need}_tooltip_title"), texts.GetString($"txt_{need}_tooltip_desc"), 0);
    }

    void RefreshTwAlphaState(MainPlayerInfo player)
    {
        mind.RefreshTwAlphaState(player);
        hunger.RefreshTwAlphaState(player);
        thirst.RefreshTwAlphaState(player);
    }

    void Follow(NeedBar need, Warning warning, MainPlayerInfo player, int gain)
    {
        RefreshTwAlphaState(player);
        if (IsShowMainMenu)
            need.ShowGain(gain, _UIRoot);
        need.Show(player);
        dials.Arrange();
        Warn(warning, GradeOf(need, player));
    }

    /// <summary>A player who fights is bitten again and again, and has read once what it means.</summary>
    void TellOfInfection()
    {
        if (Time.Now - Danger.Current.LastBlow >= Bite)
            strip.Note(LocalData.Instance.GetString("txt_infect_swallowed"));
        else if (!NetData.Instance.KnowsBites)
            strip.Note(LocalData.Instance.GetString("txt_infect_bitten"));
        NetData.Instance.KnowsBites = true;
    }

    void JudgeInfection(MainPlayerInfo player)
    {
        Warn(Warning.Infection, player.CurInfect >= LocalData.Instance.Globals.GetIntValue(LeastInfection) ? 1 : 0);
        hasCaught |= isInformed && !isInfected && player.CurInfect > 0;
        isInfected = player.CurInfect > 0;
    }

    void JudgePollution(MainPlayerInfo player)
    {
        Warn(Warning.LittlePollution, player.CurPollution is > LittlePollution and <= MuchPollution ? 1 : 0);
        Warn(Warning.MuchPollution, player.CurPollution > MuchPollution ? 1 : 0);
    }

    /// <summary>Begins, changes or ends a warning. A player who is about to die has other worries.</summary>
    void Warn(Warning warning, int grade)
    {
        if (IsDead)
            return;

        var slot = (int)warning;
        var isWorse = grade > grades[slot];
        grades[slot] = grade;
        told[slot] = grade > 0;
        if (grade == 0)
        {
            DestroyWarning();
            return;
        }

        AddWarning();
        if (isWorse && isInformed)
        {
            _CurIndex = slot;
            strip.ShowNews();
        }
    }

    void SetNearDeath(bool isNear)
    {
        IsDead = isNear;
        ClearData();
        if (isNear)
            AddWarning();
        else
            DestroyWarning();
    }

    void AddWarning() => strip.Show(grades);

    /// <summary>The strip goes with its last sign.</summary>
    void DestroyWarning()
    {
        if (IsAnythingWrong)
        {
            strip.Show(grades);
            return;
        }

        strip.Remove();
        ClearData();
    }

    /// <summary>The signs begin anew, except for the infection, which outlives everything.</summary>
    void ClearData()
    {
        DisplayDetla = 0;
        _CurIndex = 0;
        Array.Clear(grades, 0, (int)Warning.Infection);
        Array.Clear(told);
        strip.Say("");
    }

    /// <summary>The texts take turns; empty when there is none.</summary>
    string GetWarningTips()
    {
        for (var tried = 0; tried < told.Length; tried++)
        {
            var slot = _CurIndex;
            _CurIndex = (slot + 1) % told.Length;
            if (told[slot])
                return LocalData.Instance.GetString(texts[slot]);
        }

        return "";
    }
}

namespace Zell.Character;

/// <summary>The states that a body can be animated in: each has a number and the name that the animator knows.</summary>
public static class AnimatorMState
{
    public const int Stand = 1;
    public const int Move = 3;
    public const int Wound = 5;
    public const int Dead = 6;
    public const int CrouchEnter = 7;
    public const int CrouchExit = 10;
    public const int StandIdle = 11;
    public const int BuildEnter = 13;
    public const int Building = 14;
    public const int BuildExit = 15;
    public const int NeardeadEnter = 19;
    public const int NeardeadExit = 23;
    public const int Vertigo = 28;

    /// <summary>Any movement of a skill.</summary>
    public const int Skill = int.MaxValue;

    static readonly string[] names =
    [
        "stand", "standcombat", "move", "movecombat", "wound", "dead", "crouch_enter", "crouch_stand", "crouch_move", "crouch_exit",
        "standIdle", "deadcombat", "build_enter", "building", "build_exit", "box_enter", "box_opening", "box_exit", "neardead_enter",
        "neardead_idle", "neardead_move", "neardead_dead", "neardead_exit", "resting", "sleep", "prison", "prison_wound", "vertigo",
    ];

    /// <summary>The number of a name; 0 for any other text.</summary>
    public static int GetState(string state) => Array.IndexOf(names, state) + 1;

    /// <summary>The name of a number; empty for any other.</summary>
    public static string GetState(int state) => state >= 1 && state <= names.Length ? names[state - 1] : "";
}

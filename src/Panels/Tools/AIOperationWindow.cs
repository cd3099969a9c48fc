/*
 * Binds two buttons to two switches, and labels each with what the next click would do. A click
 * changes only the state; the labels follow when the owner calls Refresh. The pause state lives in
 * the Switches object that is passed in, so a new window finds it as the last one left it, while
 * the log's state is read from the log itself.
 */
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Lets a developer pause the monsters of the scene, and switch the log.</summary>
public sealed class AIOperationWindow
{
    public const string LogKey = "log.enable";

    static readonly string[] _mBtnText1 = ["Close 小怪AI", "Open 小怪AI"];
    static readonly string[] _mLogText = ["Enable Log", "Disable Log"];

    readonly Switches switches;
    readonly Label monsters;
    readonly Label log;

    public AIOperationWindow(SceneObject root, Switches switches)
    {
        this.switches = switches;
        monsters = root.Find<Label>("Monsters/Label");
        log = root.Find<Label>("Log/Label");
        root.Find<Button>("Monsters").Clicked = SwitchMonsters;
        root.Find<Button>("Log").Clicked = SwitchLog;
    }

    static int mLogSelectIndex => World.Current.Log.Enabled ? 1 : 0;

    public void Refresh()
    {
        monsters.Text = _mBtnText1[switches._mSelectIndex1];
        log.Text = _mLogText[mLogSelectIndex];
    }

    static void SwitchLog()
    {
        World.Current.Log.Enabled = mLogSelectIndex == 0;
        // The index is read anew here, so the new state is stored: a log that was on is turned
        // off, and 0 is saved.
        Settings.Current.Set(LogKey, mLogSelectIndex);
    }

    void SwitchMonsters()
    {
        // 0 becomes 1 and pauses, 1 becomes 0 and resumes.
        switches._mSelectIndex1 = (switches._mSelectIndex1 + 1) % 2;
        foreach (var monster in SceneUnitContainer.Mobs.OfType<MonsterComponent>())
            monster.PauseAI(switches._mSelectIndex1 == 1);
    }

    /// <summary>What outlasts the window.</summary>
    public sealed class Switches
    {
        /// <summary>1 while the monsters are paused.</summary>
        public int _mSelectIndex1 { get; set; }
    }
}

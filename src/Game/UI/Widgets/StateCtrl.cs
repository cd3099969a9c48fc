/*
 * Fills two labels with fixed texts from the tables once, and from then on tells the state by
 * which of their objects is active.
 */
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Says whether a trap still works.</summary>
public sealed class StateCtrl
{
    readonly Label _StateGood;
    readonly Label _StateBroken;

    public StateCtrl(SceneObject root)
    {
        _StateGood = root.Find<Label>("StateGood");
        _StateGood.Text = LocalData.Instance.GetString("txt_TrapWidget_StateGood");
        _StateBroken = root.Find<Label>("StateBroken");
        _StateBroken.Text = LocalData.Instance.GetString("txt_TrapWidget_StateBroken");
    }

    public void SetActive(bool isActive)
    {
        // Switches both labels alike, so after true a call of SetState must follow to leave one
        // showing.
        _StateGood.Object.SetActive(isActive);
        _StateBroken.Object.SetActive(isActive);
    }

    public void SetState(bool bBroken)
    {
        _StateGood.Object.SetActive(!bBroken);
        _StateBroken.Object.SetActive(bBroken);
    }
}

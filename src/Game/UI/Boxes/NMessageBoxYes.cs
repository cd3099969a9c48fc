using Engine;

namespace Zell.UI;

/// <summary>Tells something that the player has to take note of. It hides when it closes and can be shown again.</summary>
public sealed class NMessageBoxYes : MessageBox
{
    readonly Button confirm;
    OnClicked? mcbYes;

    public NMessageBoxYes(SceneObject root) : base(root, 0) => confirm = Bind("btn_yes", YesKey, null, OnYesClicked);

    public delegate void OnClicked();

    private protected override bool IsReused => true;

    public void Show(string? sContent, OnClicked? cbYes)
    {
        mcbYes = cbYes;
        confirm.Object.Get<BackKey>()?.Decides = cbYes is not null;
        Open(sContent);
    }

    public void OnYesClicked() => Answer(mcbYes is null ? null : mcbYes.Invoke);

    private protected override void ForgetCallbacks() => mcbYes = null;
}

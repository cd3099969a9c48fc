using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>What all message boxes do: they open with a swing, tell what was pressed, fade out and go.</summary>
public abstract class MessageBox
{
    private protected const string YesKey = "txt_buildBox_ChangeTagBtn_Lab";
    private protected const string NoKey = "txt_CancelBtn";

    private protected const string Frame = "MsgBox";

    /// <summary>What a box leaves free above its text and below it, where the buttons stand.</summary>
    const float Margins = 146;

    const double DoubleClick = 0.4;

    private protected readonly SceneObject mRoot;
    readonly Label mTxtContent;
    readonly TweenAlpha twAlpha;
    readonly TweenScale twScale;
    readonly float textWidth;
    readonly Widget frame;
    readonly float leastHeight;
    readonly int panelId;
    double opened;

    /// <param name="root">The instance of the box's template.</param>
    /// <param name="panelId">The box's number among the open panels; 0 when it is not counted.</param>
    private protected MessageBox(SceneObject root, int panelId)
    {
        mRoot = root;
        this.panelId = panelId;
        mTxtContent = root.Find<Label>($"{Frame}/txt_content");
        textWidth = mTxtContent.Width;
        frame = root.Find<Widget>(Frame);
        leastHeight = frame.Height;
        twAlpha = root.Find<TweenAlpha>(Frame);
        twScale = root.Find<TweenScale>(Frame);
        if (panelId > 0)
            FieldUIController.ShowingPanels.Add(panelId);
    }

    /// <summary>The box is there to be shown again after it has closed.</summary>
    private protected virtual bool IsReused => false;

    /// <summary>Fades the box out.</summary>
    public void CloseAnim() => PlayShowAnimation(false);

    public void PlayShowAnimation(bool show)
    {
        twAlpha.Finished.Clear();
        if (show)
        {
            twAlpha.PlayForward();
            twScale.PlayForward();
            return;
        }

        twAlpha.Finished.Add(ClosePanel);
        twAlpha.PlayReverse();
        twScale.PlayReverse();
    }

    public void ClosePanel()
    {
        ForgetCallbacks();
        if (panelId > 0)
            FieldUIController.ShowingPanels.Remove(panelId);
        if (IsReused)
            mRoot.SetActive(false);
        else
            mRoot.Destroy();
    }

    private protected abstract void ForgetCallbacks();

    /// <summary>Closes the box and does what was chosen, once, however often a button is pressed while the box fades.</summary>
    private protected void Answer(Action? chosen)
    {
        ForgetCallbacks();
        CloseAnim();
        chosen?.Invoke();
    }

    private protected void Open(string? content)
    {
        opened = Time.Now;
        mTxtContent.Width = textWidth;
        mTxtContent.Text = content ?? "";
        mTxtContent.BalanceLines();
        frame.Height = MathF.Max(leastHeight, MathF.Ceiling(mTxtContent.PrintedSize.Y) + Margins);
        mRoot.SetActive(true);
        PlayShowAnimation(true);
    }

    /// <summary>Writes a button's caption, a text key or an own text, and says what a click does.</summary>
    private protected Button Bind(string name, string captionKey, string? caption, Action clicked)
    {
        var button = mRoot.Find<Button>($"{Frame}/{name}");
        button.Clicked = clicked;
        button.Object.Find<Label>("Label").Text = string.IsNullOrEmpty(caption) ? LocalData.Instance.GetString(captionKey) : caption;
        return button;
    }

    /// <summary>A click beside the box. The second of a double click is still meant for what has opened it.</summary>
    private protected void BindMask(Action clicked) => mRoot.Find<Button>("Mask").Clicked = () =>
    {
        if (Time.Now - opened > DoubleClick)
            clicked();
    };
}

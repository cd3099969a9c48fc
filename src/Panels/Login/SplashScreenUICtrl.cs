using Engine;

namespace Zell.UI;

/// <summary>Shows the first pictures, one after the other, once in a run. The interface behind them starts when they have gone.</summary>
[Element("Splash")]
public sealed class SplashScreenUICtrl : Component
{
    [ThreadStatic] static bool IsComplete;

    readonly List<Sprite> m_img_list = [];
    Action? m_func_pointer;
    int m_img_idx;
    double m_elasped_time;

    /// <summary>Holds "Bg" with the pictures.</summary>
    public SceneObject? SplashScreen { get; set; }

    /// <summary>Seconds for each picture, fading included.</summary>
    public float Duration { get; set; } = 3;

    public float FadeInTime { get; set; } = 0.5f;

    public float FadeOutTime { get; set; } = 0.5f;

    /// <summary>The interface that waits.</summary>
    public LoginUICtrller? Login { get; set; }

    Sprite Shown => m_img_list[m_img_idx];

    float Passed => (float)(Time.Real - m_elasped_time);

    protected override void OnCreated() => Login?.Enabled = false;

    protected override void OnStarted() => Run(Begin());

    protected override void OnFrame()
    {
        if (m_func_pointer is not null && IsAnythingPressed())
            Go(FadeOutFunc);
        m_func_pointer?.Invoke();
    }

    /// <summary>A player who has seen enough presses something.</summary>
    bool IsAnythingPressed()
    {
        var input = Input.Current;
        return m_func_pointer != FadeOutFunc && Shown.Alpha >= 1
            && (input.Touches is [{ Phase: TouchPhase.Began }, ..] || input.Typed.Length > 0 || input.WentDown(Key.Enter)
                || input.WentDown(Key.Escape));
    }

    IEnumerator<IWaitable?> Begin()
    {
        SplashScreen?.SetActive(true);
        yield return Wait.EndOfFrame;
        foreach (var picture in IsComplete ? [] : SplashScreen?.Find("Bg")?.Children ?? [])
        {
            if (picture.Get<Sprite>() is not { } sprite)
                continue;

            sprite.Alpha = 0;
            m_img_list.Add(sprite);
            picture.SetActive(true);
        }

        if (m_img_list.Count == 0)
            Complete();
        else
            Go(FadeInFunc);
    }

    void Go(Action step)
    {
        m_func_pointer = step;
        m_elasped_time = Time.Real;
    }

    void FadeInFunc()
    {
        Shown.Alpha = Passed >= FadeInTime ? 1 : Passed / FadeInTime;
        if (Passed >= FadeInTime)
            Go(StayFunc);
    }

    void StayFunc()
    {
        if (Passed >= Duration - FadeInTime - FadeOutTime)
            Go(FadeOutFunc);
    }

    void FadeOutFunc()
    {
        if (Passed < FadeOutTime)
        {
            Shown.Alpha = 1 - Passed / FadeOutTime;
            return;
        }

        Shown.Alpha = 0;
        m_img_idx++;
        if (m_img_idx < m_img_list.Count)
            Go(FadeInFunc);
        else
            Complete();
    }

    void Complete()
    {
        IsComplete = true;
        m_func_pointer = null;
        Login?.Enabled = true;
        SplashScreen?.SetActive(false);
    }
}

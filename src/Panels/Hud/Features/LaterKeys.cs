using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>
/// Answers the keys of buttons that the guide shows late: from their level on they come at the first press, and until then it is said when.
/// </summary>
/// <param name="menu">What holds the buttons.</param>
/// <param name="keys">Each key with its button and what that is called.</param>
sealed class LaterKeys(SceneObject menu, params (Key Key, int Button, string Name)[] keys)
{
    /// <summary>Seconds that a button takes to come.</summary>
    const double Coming = 0.5;

    public static readonly (Key Key, int Button, string Name)
        Village = (Key.V, NetGuideConst.mAchievementBtn, "txt_board"), Companions = (Key.H, NetGuideConst.HeroBtn, "txt_key_companions");

    /// <summary>The key with which the player has asked for a button that is about to come, and until when.</summary>
    (Key Key, double Until)? asked;

    public void Update()
    {
        Answer();
        if (NetData.Instance.MainPlayerData is not { IsNearDeathState: false } || InputField.IsAnySelected || !Voices.Current.IsFree(Voice.Guide))
            return;

        foreach (var (key, button, name) in keys)
        {
            if (!Input.Current.WentDown(key) || NetGuideInfo.HasShown(button))
                continue;

            if (NetData.Instance.GuideInfo?.OpenEarly(button) == true)
                asked = (key, Time.Now + Coming);
            else
                ShowTip("txt_key_later", LocalData.Instance.GetString(name), NetGuideInfo.LevelFor(button));
        }
    }

    /// <summary>Presses the button for which the player has asked, once it is there.</summary>
    void Answer()
    {
        if (asked is null)
            return;

        var button = menu.GetAllBelow<HotKey>(false).Find(key => key.Key == asked?.Key && key.IsRunning)?.Object.Get<Button>();
        if (button is not null || Time.Now > asked?.Until)
            asked = null;
        button?.Clicked?.Invoke();
    }
}

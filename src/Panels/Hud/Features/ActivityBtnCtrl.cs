using Engine;
using SDK;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens the activities.</summary>
public sealed class ActivityBtnCtrl : MenuButton
{
    public ActivityBtnCtrl(SceneObject parentTr)
        : base(parentTr, PathDef.MainCity.MainMenuActivity, "txt_store_tab_1_2") => RefreshRedSign();

    public static void OpenActivityPanel()
    {
        ShuShuSDKMgr.Instance.Track("activity_icon_click");
        Post(UIMsg.MsgCode.OpenActivityPanel);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshActivityRedSign)
            RefreshRedSign();
    }

    protected override void OnPressed() => OpenActivityPanel();

    /// <summary>After a lost link some pages light up again, only to be looked at. To whoever has done so that is no news.</summary>
    void RefreshRedSign()
    {
        if (State.ActivitySignInData is not { } activities)
            return;

        EnableShowRedSign(activities.ShowActivityBtnRedSign);
        State.KnownNews ??= [];
        if (!State.KnownNews.TryGetValue(MyRoot.Name, out var known))
            State.KnownNews[MyRoot.Name] = known = [];
        if (activities.News.Count(known.Add) > 0)
            TellAnew();
    }
}

using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Warns that from now on waves of monsters come to the home.</summary>
public sealed class UCtrlZombieNotice : IApplicationQuitPanel
{
    readonly SceneObject myRoot;

    public UCtrlZombieNotice(SceneObject parent)
    {
        var texts = LocalData.Instance;
        myRoot = UIUtiliy.Make(PathDef.HomePanelGroup.ZombieNotice, parent);
        myRoot.Find<Label>("ItemName").Text = NetZWaveState.Lure.TrimEnd('.');
        myRoot.Find<Label>("BuildDesc").Text = Describe();
        myRoot.Find<Label>("OkBtn/Label").Text = texts.GetString("txt_ZombieNotice_OkBtn_Label");
        myRoot.Find<Button>("OkBtn").Clicked = OnClicked;
    }

    /// <summary>It comes by itself, and nobody strikes back from behind it.</summary>
    public bool ServesFights => false;

    /// <summary>A blow closes the warning before it is read.</summary>
    public void OnClicked()
    {
        Post(UIMsg.MsgCode.CloseZombieWaveNotice);
        if (Danger.Current.IsStruck)
            Post(UIMsg.MsgCode.AppendZombieWaveNotice);
        else
            NetData.Instance.GuideInfo?.SetZombieWaveNoticed();
    }

    /// <summary>Unread, the warning comes again.</summary>
    public void AppQuit() => Post(UIMsg.MsgCode.CloseZombieWaveNotice);

    public void CloseSelf() => myRoot.Destroy();

    static string Describe()
    {
        var texts = LocalData.Instance;
        var warning = texts.GetString("txt_ZombieNotice_BuildDesc");
        if (NetData.Instance.ZWaveState is not { MinutesLeft: > 0 } wave)
            return warning;

        var when = wave.IsAwaitingNight ? "txt_ZombieNotice_tonight" : "txt_ZombieNotice_march";
        return $"{warning}\n\n{texts.Format(when, wave.MinutesLeft, wave.NightName)}";
    }
}

/*
 * Puts up the boxes that lie over the rest of the interface: the network wait, the reconnecting
 * sign, network messages, a lasting note and the question before quitting. The wait, the
 * reconnecting sign and the message box are opened on first need, kept in fields and then only
 * shown or hidden. The quit box is opened anew for each question, and its field also tells whether
 * the question is pending. WatchWait has to run repeatedly, since it alone ends a wait that lasts
 * too long.
 */
using System.Numerics;
using Engine;
using SDK;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class NUIController
{
    static readonly Vector3 StickyPlace = new(0, 220, 0);

    SceneObject? mNetWaitPanel;
    SceneObject? mTipAlways;
    /// <summary>
    /// The huge start value keeps the elapsed time negative, so no wait can run out before
    /// ShowNetWait has set the clock.
    /// </summary>
    float mfNetWaitStartTime = float.MaxValue;
    NMessageBoxYes? mMessageBoxYes;
    NetMapReconectingPanel? mMapReconnecting;
    NMessageBoxYesNo? mQuitAppMsg;

    /// <summary>The screen is covered until the server has answered.</summary>
    public bool IsNetWaiting => mNetWaitPanel is { ActiveSelf: true };

    public void ShowNetWait(bool bShow)
    {
        if (bShow)
        {
            mNetWaitPanel ??= UIUtiliy.Open(PathDef.CommonGroup.NetWait, UITransform);
            mfNetWaitStartTime = (float)Time.Now;
            // This has to be checked before the panel is switched on below. A repeated call during
            // a wait restarts the clock, but not the fade.
            if (mNetWaitPanel is { ActiveSelf: false })
                FadeInAnew(mNetWaitPanel);
        }

        mNetWaitPanel?.SetActive(bShow);
    }

    public void ShowNetMessage(UINetMsgData msgData)
    {
        // The message takes the place of both waiting signs, which would otherwise stay up beside
        // it.
        mNetWaitPanel?.SetActive(false);
        mMapReconnecting?.SetActive(false);
        if (mMessageBoxYes is null && UIUtiliy.Open(PathDef.CommonGroup.MsgBoxYes, UITransform) is { } box)
            mMessageBoxYes = new NMessageBoxYes(box);
        // The code chooses what the box is given to run; a code not listed here gives null, so
        // only the text is shown.
        mMessageBoxYes?.Show(msgData.sContent, msgData.NetMsgCode switch
        {
            UINetMsgData.code_logged_in_elsewhere => ReturnLoginPanel,
            UINetMsgData.code_disconnected => OnNetworkDisconnected,
            UINetMsgData.code_incorrect_protocol or UINetMsgData.code_update_failed => QuitWrongProtocol,
            UINetMsgData.code_udp_disconnected => OnUDPDisconnected,
            _ => null,
        });
    }

    public void ShowMapReconnectingMessage(bool bShow)
    {
        if (bShow)
        {
            mNetWaitPanel?.SetActive(false);
            if (mMapReconnecting is null && UIUtiliy.Open(PathDef.CommonGroup.MapReconecting, UITransform) is { } panel)
                mMapReconnecting = new NetMapReconectingPanel(panel);
        }

        mMapReconnecting?.SetActive(bShow);
    }

    /// <summary>Shows a note that stays.</summary>
    public void ShowTipAlwaysMsg(string sContent, bool isShowBg)
    {
        mTipAlways = UIUtiliy.Open(PathDef.CommonGroup.UITipBoxAlways, UITransform);
        if (mTipAlways is null)
            return;

        mTipAlways.Transform.LocalPosition = StickyPlace;
        mTipAlways.Find<Sprite>("bg").Object.SetActive(isShowBg);
        mTipAlways.Find<Label>("txt_content").Text = sContent;
    }

    /// <summary>Asks whether the player wants to leave, or takes the question back.</summary>
    public void ShowQuitAppMsg()
    {
        if (mQuitAppMsg is not null)
        {
            mQuitAppMsg.CloseAnim();
            mQuitAppMsg = null;
            return;
        }

        if (UIUtiliy.Open(PathDef.CommonGroup.MsgBoxYesNo, UITransform) is not { } box)
            return;

        mQuitAppMsg = new NMessageBoxYesNo(box);
        mQuitAppMsg.Show(QuitQuestion(), QuitApp, CancelQuitApp);
    }

    /// <summary>
    /// Whether the window closes at once. While friends play on this machine's server, the player is asked first, and closing it once more
    /// is an answer.
    /// </summary>
    public bool MayClose()
    {
        // With one friend here, the first attempt opens the question and returns false; the second
        // finds the field set and returns true. If the box can't be opened, the field stays null
        // and the window may close at once.
        if (mQuitAppMsg is null && OthersHere().Count > 0)
        {
            ShowQuitAppMsg();
            return mQuitAppMsg is null;
        }

        return true;
    }

    public void QuitApp()
    {
        if (GameDefine.LoginSDK)
            SdkMgr.Instance.Sdk?.Exit();
        else
            Device.Current.Quit();
    }

    /// <summary>
    /// Forgetting the box lets the next attempt to close ask again instead of counting as an
    /// answer.
    /// </summary>
    public void CancelQuitApp() => mQuitAppMsg = null;

    public void ReturnLoginPanel() => LoadingSceneComponent.StartLoad("Login");

    public void OnNetworkDisconnected() => LoadingSceneComponent.StartLoad("Login");

    public void OnUDPDisconnected()
    {
    }

    /// <summary>The names of those who would be cut off.</summary>
    static List<string> OthersHere()
    {
        // Without player data this is null, and every name counts as another's.
        var own = NetData.Instance.MainPlayerData?.Name;
        return [.. World.Current.Get<ClientConfig>().PlayersHere().Where(name => name != own)];
    }

    static string QuitQuestion()
    {
        var others = OthersHere();
        // The names are escaped because they go into a text that is read as markup.
        return others.Count == 0
            ? LocalData.Instance.GetString("msg_box_quit_app")
            : TextFormat.Fill(LocalData.Instance.GetString("msg_box_quit_app_others"), Markup.Escape(string.Join(", ", others)));
    }

    /// <summary>The sign of a wait comes late, so that a quick answer makes nothing flicker.</summary>
    static void FadeInAnew(SceneObject wait)
    {
        // Only direct children are searched; those without a TweenAlpha drop out.
        foreach (var fade in wait.Children.Select(child => child.Get<TweenAlpha>()).OfType<TweenAlpha>())
        {
            fade.ResetToBeginning();
            fade.PlayForward();
        }
    }

    void ReplaceTipAlways(string? text)
    {
        // The old note is destroyed first, because showing a new one overwrites the field. A null
        // text only removes the note.
        mTipAlways?.Destroy();
        mTipAlways = null;
        if (text is not null)
            ShowTipAlwaysMsg(text, true);
    }

    /// <summary>A wait without end is given up, and the player is told.</summary>
    void WatchWait()
    {
        // Time during which this is showing doesn't count towards the limit, as the clock starts
        // over at each call.
        if (ToBidSdkMgr.Instance.IsShowing)
            mfNetWaitStartTime = (float)Time.Now;
        if (mNetWaitPanel is not { ActiveInHierarchy: true } || Time.Now - mfNetWaitStartTime <= LocalData.MaxNetWaitTime)
            return;

        // Hiding the panel also makes the next call return early, so the messages are posted once
        // for each wait.
        mNetWaitPanel.SetActive(false);
        Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_net_wait_overtime"));
        Post(UIMsg.MsgCode.NetGameFileVerified);
    }
}

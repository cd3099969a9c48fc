using Engine;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows the player's place in the queue before a server.</summary>
public sealed class NLoginLineupPanel : INUICtrlMsg
{
    const string Box = "Lineup";

    /// <summary>How fast the queue moves.</summary>
    const float MinutesPerPlace = 0.0016f;

    readonly SceneObject? myRoot;
    readonly Label? mContent1;
    readonly Label? mContent2;

    public NLoginLineupPanel(SceneObject uiroot)
    {
        myRoot = UIUtiliy.Open(PathDef.CommonGroup.LoginLineupPanel, uiroot);
        if (myRoot?.Find(Box) is not { } box)
            return;

        var texts = LocalData.Instance;
        box.Find<Label>("bg_head/Label").Text = texts.GetString("txt_Login_line_Head_Lab");
        box.Find<Label>("server_Label").Text = texts.GetString("txt_Login_line_Server_Lab");
        box.Find<Label>("btn_quit/Label").Text = texts.GetString("txt_Login_line_Btn_quit_Lab");
        box.Find<Label>("server_val").Text = texts.DefaultSvrName ?? "";
        box.Find<Button>("btn_quit").Clicked = OnQuit;
        mContent1 = box.Find<Label>("txt_content1");
        mContent2 = box.Find<Label>("txt_content2");
        ResetContent();
    }

    public bool IsOpen => myRoot.Exists();

    public void ResetContent()
    {
        if (NetData.Instance.LoginInfo?.Ticket is not { } ticket)
            return;

        var texts = LocalData.Instance;
        if (ticket.serverFull)
        {
            mContent1?.Text = texts.GetString("txt_login_line_up_serverfull");
            mContent2?.Text = "";
            return;
        }

        var ahead = Math.Max(1, ticket.position - ticket.headPosition);
        var minutes = Math.Max(1, (long)(ahead * MinutesPerPlace));
        mContent1?.Text = TextFormat.Fill(texts.GetString("txt_login_line_up_queue"), ahead);
        mContent2?.Text = TextFormat.Fill(texts.GetString("txt_login_line_up_time"), minutes);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.CloseLineUpPanel)
            Destroy();
        else if (msg.Code == UIMsg.MsgCode.OnLoginTicketUpdate)
            ResetContent();
    }

    public void OnUpdate()
    {
    }

    public void Destroy()
    {
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.UnRegisterCtrl, this));
        myRoot?.Destroy();
    }

    void OnQuit()
    {
        if (!GameDefine.LoginSDK)
        {
            LoadingSceneComponent.StartLoad(LoadingConfig.login);
            return;
        }

        Destroy();
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.CloseLoginLineup));
    }
}

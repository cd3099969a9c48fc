using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>The road to the login for builds without a platform, too: there the player types an account.</summary>
public sealed class LoginFlowSDKTest : LoginFlowSDK
{
    readonly Button shore;
    readonly Label enter;

    public LoginFlowSDKTest(Component parent, SceneObject uiroot) : base(parent, uiroot)
    {
        enter = uiroot.Find<Label>("LoginBtn/Label");
        mInput.Changed = Greet;
        mInput.Text = AccountLogin.LastAccount;
        Greet();
        mInput.Object.SetActive(false);
        mInput.Submitted = OnBtnClick;
        shore = mInput.Object.Find<Button>("Shore");
        shore.Clicked = ChooseServer;
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code != UIMsg.MsgCode.InnnerOpenUserInput)
        {
            base.ProcessMsg(msg);
            return;
        }

        shore.Object.SetActive(NetFileMgr.ServerList is { Count: > 0 });
        shore.Object.Find<Label>("Name").Text = LocalData.Instance.DefaultSvrName ?? "";
        mInput.Object.SetActive(true);
        Pointer.Current.Select(mInput.Object);
        mInput.Propose();
        ShowLoginBtn(true);
    }

    protected override void OnBtnClick()
    {
        if (GameDefine.LoginSDK)
            base.OnBtnClick();
        else
            AccountLogin.Start(mInput.Text.Trim(), true);
    }

    /// <summary>Whoever has played here before isn't asked as if he were new.</summary>
    void Greet()
    {
        var isKnown = mInput.Text.Length > 0 && mInput.Text == AccountLogin.LastAccount && mInput.Text != AccountLogin.Hesitant;
        var texts = LocalData.Instance;
        mInput.Object.Find<Label>("Question").Text = texts.GetInternalStr(isKnown ? "welcome_back" : "ask_name");
        enter.Text = texts.GetInternalStr(isKnown ? "enter_again" : "enter_game");
    }

    void ChooseServer()
    {
        mInput.Object.SetActive(false);
        ShowLoginBtn(false);
        OpenServerList();
    }
}

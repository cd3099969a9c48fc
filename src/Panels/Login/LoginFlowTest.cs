using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>The shortest road to the login: a typed account and nothing else.</summary>
public sealed class LoginFlowTest : NUISubController
{
    readonly InputField _AccountInput;
    readonly SceneObject _LoginBtn;

    public LoginFlowTest(SceneObject uiroot)
    {
        var enter = uiroot.Find<Button>("LoginBtn");
        _LoginBtn = enter.Object;
        _LoginBtn.Find<Label>("Label").Text = LocalData.Instance.GetInternalStr("enter_game");
        enter.Clicked = OnBtnClick;
        _LoginBtn.SetActive(true);
        _AccountInput = uiroot.Find<InputField>("Input");
        _AccountInput.Hint = LocalData.Instance.GetInternalStr("input_account");
        _AccountInput.Object.SetActive(true);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.ShowLoginBtn)
            _LoginBtn.SetActive(true);
    }

    void OnBtnClick() => AccountLogin.Start(_AccountInput.Text, false);
}

using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks for the lucky draw, which opens with the answer.</summary>
public sealed class ArsenalBtnCtrl : MenuButton
{
    public ArsenalBtnCtrl(SceneObject parentTr, bool showLine) : base(parentTr, PathDef.MainCity.MainMenuArsenal, "txt_Arsenal_btn")
    {
        MyRoot.Find("Line")?.SetActive(showLine);
        RefreshRedSign();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshArsenalRedSign)
            RefreshRedSign();
    }

    protected override void OnPressed()
    {
        StartWait();
        NetworkManager.Instance.Ask<ProtoGetLuckDrawInfoResponse>(
            new AnswerCallback(() => Post(UIMsg.MsgCode.OpenLuckyDraw)), server => server.ProtoGetLuckDrawInfoRequest(new()));
    }

    void RefreshRedSign() => EnableShowRedSign(State.ArsenalData is { ShowBtnRedSign: true });
}

using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

partial class FieldUIController
{
    /// <summary>What concerns the display as a whole. Panels are opened by those who announced them.</summary>
    protected override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.ShowMainMenuPanel:
                ShowMainMenuPanel((bool)msg.Data!);
                Render((bool)msg.Data!);
                break;
            case UIMsg.MsgCode.ShowMainMenuPanelUI:
                ShowMainMenuPanel((bool)msg.Data!);
                break;
            case UIMsg.MsgCode.PlayerRelive or UIMsg.MsgCode.EnterNearDead:
                if (msg.Code == UIMsg.MsgCode.EnterNearDead)
                    BackKeys.Current.CloseAll();
                CloseFullScreenPanels(true);
                EnableTouchInput(true);
                break;
            case UIMsg.MsgCode.PlayerDead:
                EnableTouchInput(false);
                NetData.Instance.MainPlayerData?.Dispose();
                break;
            case UIMsg.MsgCode.OnShowQuitMapCountDown when (bool)msg.Data!:
                SceneChangeCountDown.Instance.OpenCountDown();
                break;
            case UIMsg.MsgCode.OnShowQuitMapCountDown:
                SceneChangeCountDown.Instance.CloseCountDown();
                break;
            case UIMsg.MsgCode.OnQuitCurrentScene:
                CloseFullScreenPanels(false);

                // Until the loading picture is there, the player looks at where he was, not at what is left of it on a black ground.
                Render(true);
                break;
            case UIMsg.MsgCode.OnGuideShowUI when ((List<int>)msg.Data!).Contains(NetGuideConst.JoyStick):
                EnableTouchInput(true);
                break;
            case UIMsg.MsgCode.WalkToPlace when msg.Data is IGroundFocus thing:
                hand?.Use(thing);
                break;
            case UIMsg.MsgCode.WalkToPlace when msg.Data is BattleDropItemUnit gift:
                hand?.Fetch(gift);
                break;
            case UIMsg.MsgCode.WalkToPlace when msg.Data is NetPawn fallen:
                hand?.Help(fallen);
                break;
            case UIMsg.MsgCode.WalkToPlace:
                hand?.WalkTo((Vector3)msg.Data!);
                break;
            case UIMsg.MsgCode.ZombieWaveStateReceived when NetData.Instance.HomeData is { IsMyHome: true } && !LoadingSceneComponent.isLoading:
                NetData.Instance.ZWaveState?.CheckContext();
                break;
        }

        base.ProcessMsg(msg);
    }
}

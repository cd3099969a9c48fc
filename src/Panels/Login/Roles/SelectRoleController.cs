using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The interface of the scene in which a new player creates a role.</summary>
[Element("SelectRoleUI")]
public sealed class SelectRoleController : NUIController
{
    NSelectRolePanelLogin? _SelectRolePanelLogin;

    protected override void OnAwake()
    {
        base.OnAwake();
        LocalData.Instance.Initialize();
        _SelectRolePanelLogin = new NSelectRolePanelLogin(UITransform);
        AddCtrl(_SelectRolePanelLogin);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.Update();
    }

    /// <summary>A lost connection has been taken up again. It had taken the figure with it.</summary>
    protected override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code != UIMsg.MsgCode.OnLoginScene)
            return;

        ShowNetWait(false);
        ShowMapReconnectingMessage(false);
        _SelectRolePanelLogin?.RefreshLayout();
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        SceneUnitContainer.Clear();
        ResourceManager.Instance.CleanUp();
        _SelectRolePanelLogin?.AppQuit();
    }

    protected override void OnAppQuit()
    {
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.CleanUp();
    }
}

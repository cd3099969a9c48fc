using Engine;
using Zell.AssetLoad;
using Zell.GameData;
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

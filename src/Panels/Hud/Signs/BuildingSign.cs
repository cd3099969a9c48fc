using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Floats over the building at which the player stands, until he leaves it.</summary>
public abstract class BuildingSign(SceneObject sign, SceneObject uiRoot) : INUICtrlMsg
{
    const float Height = 1.6f;

    readonly Camera? _UICamera = uiRoot.GetBelow<Camera>();

    /// <summary>Null while nothing is shown.</summary>
    Vector3? _BuildPos;

    protected SceneObject Sign { get; } = sign;

    public void OnUpdate() => SetPosition();

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.CloseToCollectPoint)
            OnCloseTo(msg.Data);
        else if (msg.Code is UIMsg.MsgCode.FarFromCollectPoint or UIMsg.MsgCode.RefreshPlayerInfo or UIMsg.MsgCode.PlayerRelive)
            Hide();
    }

    public void Hide()
    {
        _BuildPos = null;
        Sign.SetActive(false);
    }

    protected abstract void OnCloseTo(object? focus);

    /// <summary>False when the scene doesn't show the building.</summary>
    protected bool ShowOver(long buildSrl)
    {
        _BuildPos = HomeSceneContainer.GetUnit<HomeUnit>(buildSrl)?.Position + Vector3.UnitY * Height;
        SetPosition();
        return _BuildPos is not null;
    }

    void SetPosition()
    {
        if (_BuildPos is { } place)
            Sign.SetActive(WorldAnchor.Place(Sign, place, _UICamera));
    }
}

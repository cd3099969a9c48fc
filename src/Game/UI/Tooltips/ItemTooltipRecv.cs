using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells what its object is about when somebody taps on it or rests the mouse there.</summary>
public sealed class ItemTooltipRecv : Component
{
    const float ShowTime = 2;

    string _Title = "";
    string _Message = "";
    int _ItemId;

    /// <summary>How far below the object's middle the note is pinned, in units of the interface.</summary>
    public float Below { get; set; } = 30;

    public void InitData(string title, string message, int itemId)
    {
        _ItemId = itemId;
        Hint(title, message);
        Object.GetOrAdd<Button>().Clicked = OnTooltipClick;
    }

    /// <summary>Says something only to whoever points there: a click does something else.</summary>
    public void Hint(string title, string message)
    {
        _Title = title;
        _Message = message;
        Object.GetOrAdd<Button>().PointedAt = OnPointedAt;
    }

    void OnPointedAt(bool isAtIt)
    {
        if (isAtIt)
            OnTooltipClick();
        else
            Tooltip.HideCurrent();
    }

    void OnTooltipClick()
    {
        if (_Title.Length == 0 || _Message.Length == 0)
            return;

        if (UIRoot.CameraOf(Object.Layer) is not { } camera || Object.Get<BoxCollider>() is not { } box)
        {
            Tooltip.HideCurrent();
            return;
        }

        var place = camera.ToScreen(Transform.ToWorld(box.Center)) - new Vector3(0, Below * TooltipPlace.Scale, 0);
        UIItemToolTipManager.ReCreatUIToolTip(
            UIItemToolTipManager.Join(_Title, _Message), place, PathDef.CommonGroup.UIItemTip, _ItemId, true, ShowTime);
    }
}

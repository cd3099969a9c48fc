using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A panel that is made of smaller pieces and hands its steps and messages on to them.</summary>
public class NUISubController : INUICtrlMsg
{
    const float TouchDepth = 1000;

    readonly CtrlGroup children = new();

    /// <summary>The names of what may be pressed without closing the tooltip.</summary>
    protected List<string> ItemTipsSlots { get; } = [];

    /// <summary>A child has left, or was not there.</summary>
    public virtual void OnCtrlRemoved(INUICtrl ctrl)
    {
    }

    public virtual void OnUpdate()
    {
        children.Update();
        var input = Input.Current;
        if (input.Touches is [{ Phase: TouchPhase.Began } touch, ..])
        {
            OnScreenClick();
            if (touch.Id != Input.MouseId)
                UIClickEffectController.Instance.CreateEffect(new(touch.Position, 0));
        }

        UIClickEffectController.Instance.OnUpdate();
    }

    public virtual void ProcessMsg(UIMsg msg) => children.Tell(msg);

    public void AddCtrl(INUICtrl ctrl) => children.Add(ctrl);

    public void RemoveCtrl(INUICtrl ctrl)
    {
        children.Remove(ctrl);
        OnCtrlRemoved(ctrl);
    }

    /// <summary>Hides the tooltip, unless something was pressed that shows one.</summary>
    public void OnScreenClick()
    {
        if (ItemTipsSlots.Count == 0)
            return;

        var pointer = Pointer.Current;
        if (pointer.EventCamera is { } camera)
        {
            var hits = new List<RayHit>();
            Physics.Current.CastAll(camera.RayThrough(pointer.LastPosition), hits, TouchDepth, 1 << Layers.UI, true);
            if (hits.Exists(hit => ItemTipsSlots.Contains(hit.Collider.Object.Name)))
                return;
        }

        Tooltip.HideCurrent();
    }
}

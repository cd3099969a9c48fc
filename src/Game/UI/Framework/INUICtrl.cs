namespace Zell.UI;

/// <summary>A piece of the interface that takes the frame step of its owner.</summary>
public interface INUICtrl
{
    void OnUpdate();
}

namespace Zell.Scene;

/// <summary>A unit that the registry hides while it is far from the player.</summary>
public interface IViewedUnit : ISceneUnit
{
    void OnInOutActiveView(bool bActive);
}

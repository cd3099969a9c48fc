namespace Zell.UI;

/// <summary>A feature that has panels. One class of this kind in each folder of panels is found by itself.</summary>
public interface IPanelFeature
{
    void Announce(PanelRegistry panels);
}

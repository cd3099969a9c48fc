namespace Zell.UI;

partial class UIManager
{
    public const int LandscapeLeft = 3;

    /// <summary>How the device is held: <see cref="LandscapeLeft"/> puts a notch on the left.</summary>
    public int CurDeviceOrientation { get; set; } = LandscapeLeft;
}

using Zell.Messages;

namespace Zell.UI;

partial class UIManager
{
    public const int LandscapeLeft = 3;

    /// <summary>How the device was held when the interface last made room for its notch.</summary>
    int shownOrientation = LandscapeLeft;

    /// <summary>The screen has a notch.</summary>
    public bool IsLiuHai { get; set; }

    /// <summary>How the device is held: <see cref="LandscapeLeft"/> puts a notch on the left.</summary>
    public int CurDeviceOrientation { get; set; } = LandscapeLeft;

    void WatchOrientation()
    {
        if (!IsLiuHai || shownOrientation == CurDeviceOrientation)
            return;

        shownOrientation = CurDeviceOrientation;
        Post(UIMsg.MsgCode.RefreshLiuHai);
    }
}

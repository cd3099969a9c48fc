using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Keeps the one note beside the finger, and changes between its kinds.</summary>
public static class UIItemToolTipManager
{
    [ThreadStatic] static Tooltip? mCurrentUITollTip;
    [ThreadStatic] static SceneObject? mItemTips;
    [ThreadStatic] static string? currentPath;

    /// <summary>Shows a note.</summary>
    /// <param name="text">The headline and, after ";", the text.</param>
    /// <param name="screenPos">The place in pixels beside which it stands.</param>
    /// <param name="targetTrPath">The template, which makes the kind.</param>
    /// <param name="itemId">0 when the text is about no item.</param>
    /// <param name="autoHide">Whether the note goes by itself.</param>
    /// <param name="showTime">Seconds until then.</param>
    /// <param name="clear">More pixels that stay free left and right of the place, where cells are.</param>
    public static void ReCreatUIToolTip(
        string text, Vector3 screenPos, string targetTrPath, int itemId, bool autoHide, float showTime, Vector2 clear = default)
    {
        if ((targetTrPath != currentPath || mItemTips.Missing()) && !Make(targetTrPath))
            return;

        currentPath = targetTrPath;
        if (mCurrentUITollTip is UIItemToolTip)
            UIItemToolTip.Show(text, screenPos, autoHide, showTime, itemId, clear);
        else
            DiaryRewardItemTip.ShowTips(text, screenPos);
    }

    /// <summary>The text of a note. The sign that parts headline and text may stand in neither.</summary>
    public static string Join(string header, string body) => $"{header.Replace(';', ',')};{body.Replace(';', ',')}";

    /// <summary>Forgets the note, which goes with its scene.</summary>
    public static void ClearData()
    {
        mCurrentUITollTip = null;
        mItemTips = null;
        currentPath = null;
    }

    static bool Make(string path)
    {
        mItemTips?.DestroyNow();
        ClearData();
        if (UIRoot.Current is not { } root || UIUtiliy.Open(path, root.Object) is not { } item)
            return false;

        mItemTips = item;
        mCurrentUITollTip = path == PathDef.CommonGroup.DiaryUIItemTip ? item.Add<DiaryRewardItemTip>() : item.Add<UIItemToolTip>();
        return true;
    }
}

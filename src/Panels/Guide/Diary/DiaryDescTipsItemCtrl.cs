using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Some words in the line that tells how a task is done.</summary>
public sealed class DiaryDescTipsItemCtrl
{
    /// <summary>The gap after a piece of the line.</summary>
    public const float offsetX = 6;

    public DiaryDescTipsItemCtrl(SceneObject parent, float x, float y, string text)
    {
        var mContentdes = UIUtiliy.Make(PathDef.DiaryPanelGroup.DescWordItemPre, parent).Find<Label>("");
        mContentdes.Text = text;
        mContentdes.Transform.LocalPosition = new Vector3(x, y, 0);
        mRightBoderPos = new Vector2(x + mContentdes.PrintedSize.X + offsetX, 0);
    }

    /// <summary>Where the next piece begins.</summary>
    public Vector2 mRightBoderPos { get; }
}

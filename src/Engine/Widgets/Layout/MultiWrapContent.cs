using System.Numerics;
using Engine;

/// <summary>A list with several columns that shows any number of entries with few objects.</summary>
[Element("WrapGrid")]
public sealed class MultiWrapContent : WrapList
{
    public int RowNum { get; set; }

    /// <summary>The number of columns.</summary>
    public int ColNum { get; set; } = 1;

    /// <summary>The width of a cell.</summary>
    public float itemWidth { get; set; } = 100;

    /// <summary>The height of a cell.</summary>
    public float itemHeight { get; set; } = 100;

    protected override float Length => Step * mChildren.Count / ColNum;

    protected override float Step => mHorizontal ? itemWidth : itemHeight;

    /// <summary>Puts the objects back to the beginning and fills them anew, as when the list has changed.</summary>
    public void Reset() => ResetChildPositions();

    public override void SortBasedOnScrollMovement()
    {
        if (!FindView())
            return;

        CollectChildren();
        ResetChildPositions();
    }

    public override void ResetChildPositions()
    {
        for (var i = 0; i < mChildren.Count; i++)
        {
            mChildren[i].Transform.LocalPosition = mHorizontal
                ? new Vector3(itemWidth * i, 0, 0)
                : new Vector3(itemWidth * (i % ColNum), -itemHeight * (i / ColNum), 0);
            UpdateItem(mChildren[i], i);
        }
    }

    public override void UpdateItem(SceneObject item, int index)
    {
        var place = Vector3.Abs(item.Transform.LocalPosition);
        int row = (int)MathF.Round(place.Y / itemHeight), column = (int)MathF.Round(place.X / itemWidth);
        onInitializeItem?.Invoke(item, index, column + row * ColNum);
    }

    /// <summary>The end of the list has come into the region.</summary>
    public bool isInBottom()
    {
        if (Panel is not { } panel)
            return false;

        var length = (maxIndex - minIndex) * (itemSize - 1);
        return mHorizontal ? panel.ClipOffset.X >= length - panel.ViewSize.X : panel.ClipOffset.Y <= panel.ViewSize.Y - length;
    }
}

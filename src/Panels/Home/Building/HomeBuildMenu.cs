using System.Numerics;
using CSV;
using Engine;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Names the building in hand, and offers what can be done with it.</summary>
public abstract class HomeBuildMenu(string template, SceneObject parent) : INUICtrl
{
    /// <summary>The room between the tabs and the button that ends building, from both sides of the screen, and its height.</summary>
    const float TabsEnd = 700, CloseBegins = 156, RowHeight = 158;

    /// <summary>A menu that is wider than that stands over the tabs.</summary>
    const float Lift = 52;

    /// <summary>The height of the buttons in the templates of the menus.</summary>
    const float ButtonHeight = -154;

    /// <summary>Of the plate behind a text, on both sides together.</summary>
    const float PlateMargin = 32;

    readonly Widget screen = parent.Find<Widget>("bg");

    protected static HomeEditUtils? Edit => HomeSceneContainer.EditUtils;

    protected SceneObject myRoot { get; } = UIUtiliy.Make(template, parent);

    public virtual void Activate(CSVHomeBuildModel model)
    {
        // What is new is marked among the cards.
        if (myRoot.Find("Title/Label")?.Get<Label>() is { } title)
        {
            title.Text = model.sBuildName;
            FitPlate(title);
        }
        OnUpdate();
    }

    /// <summary>Has a place of its own below the plot, so that no button lies on a square that the player is about to click.</summary>
    public virtual void OnUpdate()
    {
        float left = ReachTo(-1), right = ReachTo(1);
        var isWide = left + right > screen.Width - TabsEnd - CloseBegins;
        var x = isWide ? (left - right) / 2 : (TabsEnd - CloseBegins + left - right) / 2;
        var y = RowHeight - ButtonHeight + (isWide ? Lift : 0) - screen.Height / 2;
        myRoot.Transform.LocalPosition = new Vector3(MathF.Round(x), MathF.Round(y), 0);
    }

    public virtual void DestroySelf() => myRoot.Destroy();

    protected static void Close() => Post(UIMsg.MsgCode.CloseHomeBuildMenu);

    protected static void OnRotateClicked() => Edit?.CurFocus?.Rotate2((Edit.CurFocus.CurOri + 1) % 4);

    /// <summary>Makes the plate behind a text as wide as that.</summary>
    protected static void FitPlate(Label text) =>
        text.Object.Parent!.Find<Widget>("").Width = MathF.Ceiling(text.PrintedSize.X) + PlateMargin;

    protected void Bind(string button, Action clicked) => myRoot.Find<Button>(button).Clicked = clicked;

    /// <summary>How far its row of buttons reaches to the left (-1) or the right (1) of its middle.</summary>
    float ReachTo(int side)
    {
        var reach = 0f;
        foreach (var part in myRoot.Children)
        {
            if (part.ActiveSelf && part.Transform.LocalPosition.Y == ButtonHeight && part.Get<Widget>() is { } widget)
                reach = MathF.Max(reach, part.Transform.LocalPosition.X * side + widget.Width / 2);
        }
        return reach;
    }
}

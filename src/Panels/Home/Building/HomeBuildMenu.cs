using System.Numerics;
using CSV;
using Engine;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Floats over the building in hand, with its name and what can be done with it.</summary>
public abstract class HomeBuildMenu(string template, SceneObject parent) : INUICtrl
{
    /// <summary>How far its middle stays from the lower and the upper end of the screen.</summary>
    const float LowMargin = 400;
    const float HighMargin = 40;

    /// <summary>Over a building that is seen lower than this the buttons stand above it: below they would hide its neighbours.</summary>
    const float LowestAbove = 380;
    const float Lift = 354;

    /// <summary>How far its buttons stay from the sides, and from the panel that tells about a new building.</summary>
    const float SideMargin = 12;
    const float PanelWidth = 368;

    readonly Widget screen = parent.Find<Widget>("bg");
    Vector3 mBuildWorldPos;

    protected static HomeEditUtils? Edit => HomeSceneContainer.EditUtils;

    protected SceneObject myRoot { get; } = UIUtiliy.Make(template, parent);

    public virtual void Activate(Vector3 worldPos, CSVHomeBuildModel model)
    {
        mBuildWorldPos = Edit?.CurFocus?.Center ?? worldPos;
        myRoot.Find<Label>("Title").Text = model.sBuildName;
        OnUpdate();
    }

    /// <summary>
    /// Follows the building as far as its buttons stay in reach. While the view glides, it stands where the building will be seen: no
    /// button slides under the pointer.
    /// </summary>
    public virtual void OnUpdate()
    {
        var wayLeft = CameraDriven.Main?.WayLeft ?? default;
        if (Camera.Main?.ToViewport(mBuildWorldPos - wayLeft) is not { } seen)
            return;

        var over = new Vector2(seen.X, seen.Y) * screen.Size;
        if (over.Y < LowestAbove)
            over.Y += Lift;
        var panel = Edit is { CurEditMode: HomeEditUtils.EditMode_Create } ? PanelWidth : 0;
        var low = new Vector2(ReachTo(-1) + SideMargin, LowMargin);
        var high = screen.Size - new Vector2(ReachTo(1) + SideMargin + panel, HighMargin);
        var place = Vector2.Clamp(over, low, high) - screen.Size / 2;
        myRoot.Transform.LocalPosition = new Vector3(Vector2.Round(place), 0);
    }

    public virtual void DestroySelf() => myRoot.Destroy();

    protected static void Close() => Post(UIMsg.MsgCode.CloseHomeBuildMenu);

    /// <summary>Escape lets go of the building before it ends building.</summary>
    protected static void LetGo() => Edit?.Deselect();

    protected static void OnRotateClicked() => Edit?.CurFocus?.Rotate2((Edit.CurFocus.CurOri + 1) % 4);

    protected void Bind(string button, Action clicked) => myRoot.Find<Button>(button).Clicked = clicked;

    /// <summary>How far its parts reach to the left (-1) or the right (1) of its middle.</summary>
    float ReachTo(int side)
    {
        var reach = 0f;
        foreach (var part in myRoot.Children)
        {
            if (part.ActiveSelf && part.Get<Widget>() is { } widget)
                reach = MathF.Max(reach, part.Transform.LocalPosition.X * side + widget.Width / 2);
        }
        return reach;
    }
}

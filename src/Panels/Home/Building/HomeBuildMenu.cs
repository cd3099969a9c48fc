using System.Numerics;
using CSV;
using Engine;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Floats over the building in hand, with its name and what can be done with it.</summary>
public abstract class HomeBuildMenu(string template, SceneObject parent) : INUICtrl
{
    /// <summary>How far its middle stays from the lower left and the upper right corner of the screen.</summary>
    static readonly Vector2 LowMargin = new(220, 400);
    static readonly Vector2 HighMargin = new(320, 40);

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

        var place = Vector2.Clamp(new Vector2(seen.X, seen.Y) * screen.Size, LowMargin, screen.Size - HighMargin) - screen.Size / 2;
        myRoot.Transform.LocalPosition = new Vector3(Vector2.Round(place), 0);
    }

    public virtual void DestroySelf() => myRoot.Destroy();

    protected static void Close() => Post(UIMsg.MsgCode.CloseHomeBuildMenu);

    /// <summary>Escape lets go of the building before it ends building.</summary>
    protected static void LetGo() => Edit?.Deselect();

    protected static void OnRotateClicked() => Edit?.CurFocus?.Rotate2((Edit.CurFocus.CurOri + 1) % 4);

    protected void Bind(string button, Action clicked) => myRoot.Find<Button>(button).Clicked = clicked;
}

using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Shows which widget to click: a copy of it stands over a mask, and hands the click on. Whatever else the player does puts the lesson off and
/// is obeyed; on a panel a click beside its buttons does no more than that.
/// </summary>
public sealed class NGuideLockClickCtrl
{
    const float FocusScale = 1.2f;

    /// <summary>Seconds after which a press that became no click counts as one.</summary>
    const double ClickWait = 2;

    readonly SceneObject mRoot;
    readonly SceneObject mHotT;
    readonly SceneObject mReplacedGo;
    readonly Sprite mFocusGroup;
    readonly NGuideTalk mGuideTalk;
    readonly Button later;
    readonly CSVUIGuideAction mActionData;
    readonly ItemController? mHotTItemCtrl;
    readonly DragScroll? mHotTDrag;
    readonly SignBoard? board;
    readonly bool isInWorld;
    bool mbPressed;
    double mfPressedTime;
    double mfClickedTime;

    /// <param name="target">What the player is to click.</param>
    /// <param name="uiroot">The root of the interface.</param>
    /// <param name="actData">The action of the guide.</param>
    /// <param name="putOff">What happens when the player would rather do it later.</param>
    /// <param name="leave">What happens when he does something else.</param>
    /// <param name="isInWorld">Nothing but the world and its display is open.</param>
    public NGuideLockClickCtrl(
        SceneObject target, SceneObject uiroot, CSVUIGuideAction actData, Action putOff, Action leave, bool isInWorld = true)
    {
        mHotT = target;
        mActionData = actData;
        mRoot = UIUtiliy.Make(PathDef.CommonGroup.GuideLockClickPanel, uiroot);
        var panel = mRoot.Find<Panel>("");
        panel.Depth = Math.Max(panel.Depth, Panel.Of(target)?.Depth + 1 ?? 0);
        later = mRoot.Find<Button>("Later");
        later.Clicked = putOff;
        later.Object.SetActive(isInWorld);
        this.isInWorld = isInWorld;
        var way = mRoot.Find("Mask")!.Add<GivesWay>();
        way.Leave = leave;
        way.LetsPress = true;
        way.IsForButtons = !isInWorld;
        way.LetsWalk = true;
        mHotTItemCtrl = target.Get<ItemController>();
        mHotTDrag = target.Get<DragScroll>();
        board = SignBoard.Of(target);
        board?.PointAt(target);
        SetHeld(true);

        mReplacedGo = Copier.Instantiate(target, mRoot);
        mReplacedGo.Transform.Rotation = target.Transform.Rotation;
        mFocusGroup = mRoot.Find<Sprite>("focus");
        if (mReplacedGo.Get<Widget>() is { } copy && target.Get<Widget>() is { } real)
        {
            copy.Size = real.Size;
            copy.Depth = Math.Max(copy.Depth, mRoot.Find<Sprite>("Mask").Depth + 1);
            mFocusGroup.Size = Vector2.Round(real.Size * FocusScale, MidpointRounding.ToPositiveInfinity);
        }

        Wire(mReplacedGo.GetBelow<Button>(), target.GetBelow<Button>());
        mGuideTalk = new NGuideTalk(mRoot, actData);
        Follow();
        target.SetActive(false);
        Show(false);
    }

    public enum State
    {
        Created,
        Activated,
        WaitClick,
        Clicked,
        Used,
        Done,
    }

    public State guideState { get; private set; }

    /// <summary>The panel on which the hand points.</summary>
    public int PanelType => mActionData.iPanelType;

    public void Activate()
    {
        Show(mHotT.Exists());
        mReplacedGo.Get<BoxCollider>()?.Enabled = true;
        guideState = State.Activated;
    }

    public void OnUpdate()
    {
        switch (guideState)
        {
            // Something has closed the panel, such as the player's death: the hand comes again when it is open.
            case State.Activated when !FieldUIController.ShowingPanels.Contains(mActionData.iPanelType):
                Withdraw();
                break;
            case State.Activated when mHotT.Missing():
            case State.Clicked when Time.Now - mfClickedTime > mActionData.fEndDelay:
                guideState = State.Used;
                break;
            case State.Activated:
                Follow();
                break;
            case State.WaitClick when Time.Now - mfPressedTime > ClickWait:
                OnHotTClicked();
                break;
        }
    }

    /// <summary>The action is done.</summary>
    public void Destroy()
    {
        Withdraw();
        NetData.Instance.GuideInfo?.OnUIActionDone();
    }

    /// <summary>Gives the screen back, and the widget too if it was never clicked.</summary>
    public void Withdraw()
    {
        mRoot.Destroy();
        if (guideState < State.Clicked)
            Release();
        guideState = State.Done;
    }

    void Show(bool isShown)
    {
        mReplacedGo.SetActive(isShown);
        mFocusGroup.Object.SetActive(isShown);
        mGuideTalk.SetActive(isShown);
    }

    void Wire(Button? copy, Button? real)
    {
        if (copy is null || real is null)
            return;

        copy.Clicked = OnHotTClicked + real.Clicked;
        if (real is not { Pressed: not null, DraggedOut: not null })
            return;

        copy.Pressed = OnHotTPressed + real.Pressed;
        copy.DraggedOut = OnHotTDragOut + real.DraggedOut;
    }

    /// <summary>The widget may move, as in a list that scrolls.</summary>
    void Follow()
    {
        var middle = mReplacedGo.Get<Widget>() is { } area ? (area.Low + area.High) / 2 : Vector2.Zero;
        mReplacedGo.Transform.Position = mHotT.Transform.Position;
        mFocusGroup.Transform.Position = mReplacedGo.Transform.ToWorld(new Vector3(middle, 0));
        mGuideTalk.OnDelayUpdate(mFocusGroup.Transform.LocalPosition, mFocusGroup.Width / 2, isInWorld ? 0 : mFocusGroup.Height / 2);
        later.Object.Transform.LocalPosition = mGuideTalk.Beside(later.Object.Get<Widget>()!.Height);
    }

    void OnHotTPressed(bool isDown)
    {
        if (isDown)
        {
            mbPressed = true;
            mfPressedTime = Time.Now;
        }
        else
            OnHotTDragOut();
    }

    void OnHotTDragOut()
    {
        if (mbPressed && guideState == State.Activated)
            guideState = State.WaitClick;
    }

    void OnHotTClicked()
    {
        guideState = State.Clicked;
        mfClickedTime = Time.Now;
        Release();
        Show(false);
    }

    void Release()
    {
        board.OrNull()?.PointAt(null);
        if (mHotT.Missing())
            return;

        mHotT.SetActive(true);
        SetHeld(false);
    }

    /// <summary>What the guide holds can't be dragged.</summary>
    void SetHeld(bool isHeld)
    {
        mHotTItemCtrl?.Enabled = !isHeld;
        mHotTDrag?.Enabled = !isHeld;
    }
}

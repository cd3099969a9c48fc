using System.Globalization;
using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Lies over the home while the player builds: what can be built below, its details on the right, a menu over what is in hand.
/// </summary>
public sealed class HomeBuildPanel : NUISubController, IFullScreenPanel
{
    /// <summary>Metres by which the view draws back, to show a whole room above the row of buildings.</summary>
    const float StepBack = 9;

    /// <summary>The height of the plate that tells who is coming, and of what lies above and below its words.</summary>
    const float LeastPlate = 52, PlateMargin = 12;

    /// <summary>The width of half of a square on the ground.</summary>
    const float HalfPiece = 50;

    /// <summary>How much is left of the hints while they are in the way.</summary>
    const float Faint = 0.15f;

    /// <summary>A player who presses a key so few seconds after he has put up the last of a kind still means to let go of it.</summary>
    const double Slip = 1.5;

    /// <summary>How the notes begin that are about what is in hand. Once it has been put down they are about nothing.</summary>
    static readonly string[] refusals = ["txt_home_not_build", "txt_home_wall_need_floor", "txt_home_stands_here"];

    readonly SceneObject myRoot;
    readonly Label lbl_point_count;
    readonly Label comfort;
    readonly SceneObject waves;

    /// <summary>On the button that ends building, while Escape does so.</summary>
    readonly SceneObject escape;
    readonly HomeBuildItemList mBuildItemList;
    readonly HomeBuildBg plot;
    readonly Camera? uiCamera;
    readonly Widget details, cards, hints;
    readonly DrawingCellInfoCtrl _InfoCtrl;
    readonly GivesWay sheet;
    HomeBuildMenu? mBuildMenu;
    ReceiveDrawingRecipe? _Receipe;
    int shownComfort = -1;
    int? shownMinutes;

    int chosen;

    /// <summary>When the player last put something away himself.</summary>
    double emptiedAt;

    /// <summary>The building whose details were shown last, and how many of it stood there when they first were.</summary>
    (int Building, int Standing) shown;

    public HomeBuildPanel(SceneObject uiRoot)
    {
        myRoot = UIUtiliy.Make(PathDef.HomePanelGroup.HomeBuildPanel, uiRoot);
        myRoot.Find<Button>("downAnchor/close").Clicked = OnClose;
        myRoot.Find<Button>("back").Clicked = OnBack;
        escape = myRoot.Find("downAnchor/close/Key")!;
        lbl_point_count = myRoot.Find<Label>("skillpoint/Num");
        comfort = myRoot.Find<Label>("comfort/Num");
        hints = myRoot.Find<Widget>("hints");
        waves = hints.Object.Find("waves")!;
        AddCtrl(mBuildItemList = new HomeBuildItemList(myRoot.Find<ScrollView>("downAnchor/listBuilds")));
        AddCtrl(plot = new HomeBuildBg(myRoot.Find<Button>("bg"), mBuildItemList, () => (mBuildMenu as HomePlacingMenu)?.Build()));
        uiCamera = uiRoot.GetBelow<Camera>();
        details = myRoot.Find<Widget>("Right");
        cards = myRoot.Find<Widget>("downAnchor");
        _InfoCtrl = new DrawingCellInfoCtrl(details.Object, DrawingCellInfoCtrl.EFuncType.HomeBuildPanel);
        sheet = details.Object.Add<GivesWay>();
        sheet.Keys = [];
        sheet.Leave = FreePlot;
        ShowPoints();
        ShowComfort();
    }

    /// <summary>Walls are mended while they are beaten down.</summary>
    public bool ServesFights => true;

    /// <summary>
    /// The player looks for a place on the plot, all of which he wants to see. Or the next of a kind is offered to him below the details: what that
    /// is he has read. What lacks a material can't be put anywhere, and the details lead to it.
    /// </summary>
    bool AreDetailsInTheWay => plot.IsPressed || (!_InfoCtrl.IsShort && (PointsAtPlot() || IsNextBelow));

    /// <summary>The player presses a button of the details. On a slow machine the mouse is there within one frame.</summary>
    bool IsButtonPressed => Pointer.Current.CurrentTouch is { IsOver: false, Pressed: { } pressed } && pressed.IsBelow(details.Object);

    bool IsNextBelow => HomeSceneContainer.EditUtils?.CurFocus is { ModelData.iBuildID: var building } next
        && building == shown.Building && StandingOf(building) > shown.Standing && Hides(details, next);

    /// <summary>What the player has in hand is behind them.</summary>
    bool AreHintsInTheWay => HomeSceneContainer.EditUtils?.CurFocus is { } piece && Hides(hints, piece);

    /// <summary>The player carries something new, or something that he moves. What he has only chosen stands where it is.</summary>
    bool IsHandFull => mBuildMenu is HomePlacingMenu;

    /// <summary>He has chosen something, though it may not be in his hand: the details tell why.</summary>
    bool HasChosen => IsHandFull || chosen != 0;

    /// <summary>
    /// Nothing followed what he has just put up, so his hand is empty though he hasn't let go of anything. After what nobody has twice he expects that.
    /// </summary>
    bool HasRunOut => mBuildMenu is null && !HasChosen && NetData.Instance.HomeData?.lBuilds.Exists(build =>
        build.ModelData.iMaxAmount != 1 && build.BuiltAt > Math.Max(emptiedAt, Time.Real - Slip)) == true;

    public void OpenSelf()
    {
        FieldUIController.ShowingPanels.Add(NetGuideConst.HomeBuildPanel);
        Post(CameraMsg.MsgCode.Zoom, -StepBack);
    }

    public void CloseSelf() => OnClose();

    public void AppQuit() => OnClose();

    public override void OnUpdate()
    {
        base.OnUpdate();
        _InfoCtrl.DisplayCraftPrograss();
        _InfoCtrl.ShowWhetherItFits();
        if (IsHandFull && !IsButtonPressed)
            details.Object.SetActive(!AreDetailsInTheWay);
        escape.SetActive(!HasChosen && !HasRunOut);
        hints.Alpha = AreHintsInTheWay ? Faint : 1;

        // Whoever misses the button by which he learns something doesn't mean the plot.
        sheet.LetsPress = !_InfoCtrl.OffersLesson;
        ShowComfort();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.FloatingText, UIFloatTextMsg { isPlayer: true, Code: not UIFloatTextMsg.EUITextMsgCode.Healing })
                when Danger.Current.IsStruck:
            case (UIMsg.MsgCode.PlayerDead or UIMsg.MsgCode.EnterNearDead, _):
            case (UIMsg.MsgCode.ShowMainMenuPanel or UIMsg.MsgCode.ShowMainMenuPanelUI, true):
                OnClose();
                break;
            case (UIMsg.MsgCode.ShowHomeBuildMenu, _):
                CreateBuildMenu();
                break;
            case (UIMsg.MsgCode.CloseHomeBuildMenu, _):
                DestroyBuildMenu();
                break;
            case (UIMsg.MsgCode.RefreshHomeBuildDrawingPanel, NetDrawingData drawing):
                if (drawing.DrawingId != chosen)
                    details.Object.SetActive(true);
                if (drawing.ItemId != shown.Building)
                    shown = (drawing.ItemId, StandingOf(drawing.ItemId));
                chosen = drawing.DrawingId;
                _InfoCtrl.UpdateInfo(drawing.DrawingId, drawing.IsStudy);
                _InfoCtrl.PopAndCloseWindow(true);
                break;
            case (UIMsg.MsgCode.RefreshHomeBuildDrawingPanel, _):
                chosen = 0;
                _InfoCtrl.PopAndCloseWindow(false);
                break;
            case (UIMsg.MsgCode.ClearSelHomeBuildItem, _):
                chosen = 0;
                mBuildItemList.ClearSeletion();
                _InfoCtrl.PopAndCloseWindow(false);
                break;
            case (UIMsg.MsgCode.SelectDrawingItem, UIDrawItemData learnt):
                _InfoCtrl.UpdateInfo(learnt.DrawingId, learnt.IsStudy);
                break;
            case (UIMsg.MsgCode.FocusDrawing, int wanted):
                mBuildItemList.Choose(wanted);
                break;
            case (UIMsg.MsgCode.ReceiveNewRecipe, int recipe):
                UIPopUpMessage.TakeBack(myRoot.Parent!, LocalData.Instance.GetString("未解锁"));
                (_Receipe ??= new ReceiveDrawingRecipe(myRoot)).RefreshDrawingInfo(recipe);
                break;
            case (UIMsg.MsgCode.DrawingMessage, UITipsData note):
                DrawingCellInfoCtrl.ShowNote(myRoot, note);
                break;
            case (UIMsg.MsgCode.UpdatePlayerPoint, _):
                ShowPoints();
                break;
        }
    }

    /// <summary>
    /// Whoever leaves the cards with a piece in his hand means the plot, also where the details lie. So does a resting pointer under which they have
    /// come up, as they do between two pieces.
    /// </summary>
    bool PointsAtPlot() => plot.IsPointedAt || !LiesOver(cards, Pointer.Current.LastPosition);

    static int StandingOf(int building) => LocalData.Instance.HomeBuildModel.TryGetValue(building, out var model)
        ? NetData.Instance.MyHomeData?.GetBuildCount(model) ?? 0
        : 0;

    bool Hides(Widget part, HomeEditUtil piece) =>
        Camera.Main is { } camera && LiesOver(part, camera.ToScreen(piece.Center).AsVector2(), HalfPiece);

    /// <summary>Whether a part of the panel hides a place of the picture, or comes near to it from the right.</summary>
    bool LiesOver(Widget part, Vector2 pixels, float near = 0)
    {
        if (uiCamera is null)
            return false;

        var at = part.Transform.ToLocal(uiCamera.FromScreen(new Vector3(pixels, 0))).AsVector2();
        return at == Vector2.Clamp(at, part.Low - new Vector2(near, 0), part.High);
    }

    /// <summary>Escape puts away what the player has chosen. With nothing chosen it ends building.</summary>
    void OnBack()
    {
        if (HasChosen || HasRunOut)
            PutAway();
        else
            OnClose();
    }

    void PutAway()
    {
        emptiedAt = Time.Real;
        Post(UIMsg.MsgCode.ClearSelHomeBuildItem);
        HomeSceneContainer.EditUtils?.Deselect();
        HomeSceneContainer.EditUtils?.QuitCreateMode();
    }

    /// <summary>Whoever presses where the details have no button means the plot behind them.</summary>
    void FreePlot()
    {
        if (!IsHandFull)
            PutAway();
        details.Object.SetActive(false);
    }

    /// <summary>The panel and the building end together, whichever of them is asked to.</summary>
    void OnClose()
    {
        if (!FieldUIController.ShowingPanels.Remove(NetGuideConst.HomeBuildPanel))
            return;

        BackKeys.Current.NoteClosing();
        DestroyBuildMenu();
        Tooltip.HideCurrent();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        myRoot.Destroy();
        HomeSceneContainer.CustomActiveEditType = 0;
        HomeSceneContainer.LeaveEditMode();
    }

    void CreateBuildMenu()
    {
        if (HomeSceneContainer.EditUtils is not { CurFocus: { ModelData: { } model } focus } edit)
            return;

        DestroyBuildMenu();
        mBuildMenu = MenuFor(model, edit.CurEditMode == HomeEditUtils.EditMode_Create, focus.SubMode == BuildEditUtil.SubMode_Move);
        mBuildMenu.Activate(model);
        AddCtrl(mBuildMenu);
    }

    HomeBuildMenu MenuFor(CSVHomeBuildModel model, bool isNew, bool isMoved)
    {
        var isShell = model.iType == NetHomeBuild.type_base;
        if (isShell && isNew)
            return new HomeInfraCreateMenu(myRoot);
        if (isShell)
            return new HomeInfraEditMenu(myRoot, model);
        if (isNew)
            return new HomeBuildAddMenu(myRoot);
        if (isMoved)
            return new HomeBuildEditMove(myRoot);

        return new HomeBuildEditMenu(myRoot, model.iRecycling);
    }

    void DestroyBuildMenu()
    {
        if (mBuildMenu is null)
            return;

        RemoveCtrl(mBuildMenu);
        mBuildMenu.DestroySelf();
        mBuildMenu = null;
        Array.ForEach(refusals, text => UIPopUpMessage.TakeBack(myRoot.Parent!, LocalData.Instance.GetString(text)));
    }

    void ShowComfort()
    {
        var minutes = WaveForecast.MinutesLeft;
        if (NetData.Instance.HomeData?.TotalLuxury is not { } now || (now == shownComfort && minutes == shownMinutes))
            return;

        if (shownComfort >= 0)
            WaveForecast.TellStep(shownComfort, now);
        shownComfort = now;
        shownMinutes = minutes;
        comfort.Plain = now.ToString(CultureInfo.InvariantCulture);
        var forecast = WaveForecast.For(now);
        waves.SetActive(forecast != "");
        var told = waves.Find<Label>("Label");
        told.Text = forecast;
        var plate = waves.Find<Widget>("");
        var height = MathF.Max(LeastPlate, MathF.Ceiling(told.PrintedSize.Y) + PlateMargin);
        waves.Transform.LocalPosition -= new Vector3(0, (height - plate.Height) / 2, 0);
        plate.Height = height;
    }

    void ShowPoints() => lbl_point_count.Plain = (NetData.Instance.MainPlayerData?.CurPoint ?? 0).ToString(CultureInfo.InvariantCulture);
}

using System.Numerics;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Turns clicks on the home into choices of cells and walls, and drags, pinches, wheel and keys into moves of the view.</summary>
public sealed class HomeBuildBg : INUICtrl
{
    const float RayLength = 500;
    const float ZoomPerWheelStep = 2.5f;

    /// <summary>Seconds between the clicks of a double click.</summary>
    const double DoubleClick = 0.4;

    /// <summary>Metres a second.</summary>
    const float KeySpeed = 16;
    const float Reach = HomeCell.GroundMaxX * HomeCell.CellSize / 2;

    /// <summary>Seconds for which the mouse rests while the player has no place in mind for what he has chosen.</summary>
    const double Hesitation = 1.2;

    /// <summary>Seconds in which the view comes to rest once the player has moved it.</summary>
    const double Settling = 0.5;

    /// <summary>Seconds for which the mouse rests where the player wants what he holds.</summary>
    const double Rest = 0.2;

    /// <summary>How far the mouse moves by chance, in units of the interface.</summary>
    const float Nudge = 30;

    readonly SceneObject myRoot;
    readonly HomeBuildItemList cards;
    readonly Action build;

    /// <summary>Where the player has last pointed with something in hand, and with what.</summary>
    (int Cell, int Side, int Model)? pointed;

    /// <summary>When a click last put something up, or could not. A double click doesn't mean what comes next.</summary>
    double builtAt = double.MinValue;

    /// <summary>What a click last could not put down, and what stood in its way.</summary>
    (HomeEditUtil? Thing, HomeUnit? Obstacle) refused;

    /// <summary>What was in hand in the last frame, and where the pointer was when it came there.</summary>
    (HomeEditUtil? Thing, Vector2 Pointer) held;

    /// <summary>What is in hand follows the pointer.</summary>
    bool follows;

    /// <summary>What a click has put up, until the next piece is in hand.</summary>
    HomeEditUtil? built;

    /// <summary>When what is in hand last moved with the mouse; null once the player has chosen its place.</summary>
    double? carriedAt;

    /// <summary>The place that he has chosen for it, or where it was offered.</summary>
    (HomeEditUtil? Thing, int Cell, int Side) wanted;

    /// <summary>Where the pointer was last while no button was down.</summary>
    Vector2 hovered;

    /// <summary>When something last came into hand, or the mouse moved. Infinite once the view has turned to that.</summary>
    double restsSince;

    /// <summary>The view turns to what was offered to a player who hesitated. It stops as soon as he points at a place himself.</summary>
    bool isOffered;

    /// <summary>When the player last moved the view, and so brought another place under a resting mouse.</summary>
    double turnedAt = double.NegativeInfinity;

    /// <summary>Where the two fingers of a pinch were last.</summary>
    readonly Vector2?[] mPosArray = new Vector2?[2];
    float? mPreDis;

    /// <param name="background">Takes the clicks.</param>
    /// <param name="cards">What can be built.</param>
    /// <param name="build">Puts what is in hand where it is.</param>
    public HomeBuildBg(Button background, HomeBuildItemList cards, Action build)
    {
        myRoot = background.Object;
        this.cards = cards;
        this.build = build;
        background.Clicked = OnClicked;
        background.Dragged = OnDrag;
        background.Pressed = OnPress;
        background.Dropped = OnCardDropped;
    }

    /// <summary>The pointer is over the plot, and not over a panel.</summary>
    public bool IsPointedAt => Pointer.Current.Hovered == myRoot;

    /// <summary>The player clicks there, or drags it.</summary>
    public bool IsPressed => Pointer.Current.CurrentTouch is { IsOver: false } touch && touch.Pressed == myRoot;

    bool HasTurned => Time.Real - turnedAt < Settling;

    public void OnUpdate()
    {
        var input = Input.Current;
        if (input.Wheel != 0 && IsPointedAt)
        {
            turnedAt = Time.Real;
            Post(CameraMsg.MsgCode.Zoom, input.Wheel * ZoomPerWheelStep);
        }

        if (HomeSceneContainer.EditUtils is { } edit)
        {
            Follow(edit, input.Pointer);
            edit.ShowSquares();
            if (input.WentDown(Key.Z) && (input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl)))
                edit.TakeBackLast();
        }

        var right = Held(Key.D, Key.Right) - Held(Key.A, Key.Left);
        var ahead = Held(Key.W, Key.Up) - Held(Key.S, Key.Down);
        if ((right != 0 || ahead != 0) && Camera.Main?.Transform is { } eye)
        {
            restsSince = double.PositiveInfinity;
            turnedAt = Time.Real;
            Slide((eye.Right * right + (eye.Forward with { Y = 0 }).Normalized() * ahead) * KeySpeed * Time.Delta);
        }

        int Held(Key key, Key other) => input.IsHeld(key) || input.IsHeld(other) ? 1 : 0;
    }

    static RayHit? Cast(Vector2 pixels, int mask = 1 << Layers.Terrain) =>
        Camera.Main is { } camera && Physics.Current.Cast(camera.RayThrough(pixels), out var hit, RayLength, mask) ? hit : null;

    /// <summary>The view stays over the grid.</summary>
    static void Slide(Vector3 way)
    {
        if (Camera.Main?.Object.GetAbove<CameraDriven>()?.LookAtPos is not { } middle)
            return;

        var limit = Vector3.Max(new Vector3(Reach), Vector3.Abs(middle));
        Post(CameraMsg.MsgCode.LockViewMove, Vector3.Clamp(middle + way with { Y = 0 }, -limit, limit) - middle);
    }

    static void Choose(HomeEditUtils edit, Vector2 pixels)
    {
        if (edit is { CurEditMode: HomeEditUtils.EditMode_Create, CreatedModel: { } model }
            && UnitsUnder(pixels).FirstOrDefault() is { } wall && HomeRules.TakesPlaceOf(model, wall.BuildingProp.ModelData)
            && !PointsAtGap(pixels))
        {
            edit.OnClickedWall(wall);
            return;
        }

        var unit = PicksWalls(edit) || PicksThings(edit) ? FindUnit(pixels, edit.ActiveEditType) : null;
        if (unit is not null && !PicksWalls(edit) && edit.CurFocus?.Is(unit) == true)
            TakeUp(edit.CurFocus);
        else if (unit is not null)
            edit.OnClickedWall(unit);
        else if (Cast(pixels) is { } ground)
            edit.OnClickedGround(ground.Point);
    }

    /// <summary>A wall that is seen from its end hides the gap behind it, which is what he means.</summary>
    static bool PointsAtGap(Vector2 pixels) => Cast(pixels) is { } ground && HomeSceneContainer.Ground?.IsAtGap(ground.Point) == true;

    /// <summary>Whoever clicks a piece of furniture that he has chosen already wants it elsewhere.</summary>
    static void TakeUp(HomeEditUtil chosen)
    {
        Post(UIMsg.MsgCode.CloseHomeBuildMenu);
        chosen.StartEditPos();
    }

    /// <summary>The nearest building of a type under the pointer.</summary>
    static HomeUnit? FindUnit(Vector2 pixels, int type) => UnitsUnder(pixels).FirstOrDefault(unit => TypeOf(unit) == type);

    /// <summary>The nearest thing under the pointer, of whatever type. The house itself is clicked through.</summary>
    static HomeUnit? FindThing(Vector2 pixels)
    {
        if (UnitsUnder(pixels).FirstOrDefault(unit => TypeOf(unit) != NetHomeBuild.type_base) is { } thing)
            return thing;

        return Cast(pixels) is { } ground && HomeSceneContainer.Ground?.GetCell(ground.Point, out var isOutside) is { } cell && !isOutside
            ? HomeSceneContainer.GetUnit<HomeUnit>(cell.UtilSrl)
            : null;
    }

    /// <summary>
    /// What stands in the way of the building in hand, if that was clicked. Whoever puts up a wall or a door points at the edge of its square, and
    /// means that.
    /// </summary>
    static HomeUnit? FindObstacle(HomeEditUtils edit, Vector2 pixels)
    {
        if (edit.Obstacle is not { } obstacle)
            return null;

        var isWall = edit.CurFocus?.ModelData is { } held && HomeRules.IsWall(held);
        return (isWall ? UnitsUnder(pixels).FirstOrDefault() : FindThing(pixels)) == obstacle ? obstacle : null;
    }

    /// <summary>
    /// What is found under another tab and stands under the pointer before all that the player could take hold of. Who furnishes clicks through walls.
    /// </summary>
    static HomeUnit? FindFurniture(HomeEditUtils edit, Vector2 pixels)
    {
        if (!PicksWalls(edit) && !PicksThings(edit))
            return null;

        var nearest = UnitsUnder(pixels).FirstOrDefault(unit => PicksWalls(edit) || TypeOf(unit) != NetHomeBuild.type_base);
        return nearest is not null && TypeOf(nearest) is not NetHomeBuild.type_base and var type && type != edit.ActiveEditType ? nearest : null;
    }

    static bool PicksWalls(HomeEditUtils edit) => edit is { CurEditMode: HomeEditUtils.EditMode_Edit, ActiveEditType: NetHomeBuild.type_base };

    static bool PicksThings(HomeEditUtils edit) =>
        edit is { CurEditMode: HomeEditUtils.EditMode_Edit, CurFocus: null or { SubMode: BuildEditUtil.SubMode_Normal } };

    static int TypeOf(HomeUnit unit) => unit.BuildingProp.ModelData.iType;

    /// <summary>The buildings under the pointer, the nearest first.</summary>
    static IEnumerable<HomeUnit> UnitsUnder(Vector2 pixels)
    {
        var hits = new List<RayHit>();
        if (Camera.Main is { } camera)
            Physics.Current.CastAll(camera.RayThrough(pixels), hits, RayLength, 1 << Layers.Obstacles);
        return hits.OrderBy(hit => hit.Distance).Select(hit => hit.Collider.Object.GetAbove<HomeUnit>()).OfType<HomeUnit>();
    }

    void OnClicked()
    {
        if (HomeSceneContainer.EditUtils is not { } edit || Time.Now - builtAt < DoubleClick)
            return;

        var pixels = Pointer.Current.LastPosition;

        // Where a second has few frames, the mouse moves and clicks within one.
        if (Pointer.Current.CurrentTouch is { Id: Input.MouseId } && Vector2.Distance(pixels, hovered) > Nudge * PixelView.Current.Scale)
            Carry(edit, pixels);
        carriedAt = null;

        // What can't be built goes back to the cards, and the click means what stands there.
        if (edit is { CurFocus: null, CreatedModel: null })
        {
            Post(UIMsg.MsgCode.ClearSelHomeBuildItem);
            edit.QuitCreateMode();
        }

        var obstacle = FindObstacle(edit, pixels);
        if (obstacle is not null && refused != (edit.CurFocus, obstacle))
        {
            // He wanted to build, and keeps what he holds. Only who clicks the obstacle again means that.
            refused = (edit.CurFocus, obstacle);
            Build();
            return;
        }

        if ((obstacle ?? FindFurniture(edit, pixels)) is { } piece)
        {
            Take(edit, piece);
            return;
        }

        if (IsOnHeld(edit, pixels) || IsWhereShown(edit))
        {
            Build();
            return;
        }

        Choose(edit, pixels);
        refused = (edit.CurFocus, edit.Obstacle);
        if (PointsAgain(edit))
        {
            Build();
            return;
        }

        if (edit is { CurEditMode: HomeEditUtils.EditMode_Edit, CurFocus: null } && FindThing(pixels) is { } thing)
            Take(edit, thing);
    }

    void Build()
    {
        builtAt = Time.Now;
        built = HomeSceneContainer.EditUtils?.CurFocus;
        HomeSceneContainer.EditUtils?.RestView();
        build();
    }

    void OnCardDropped(SceneObject card)
    {
        cards.TakeUp(card);
        if (HomeSceneContainer.EditUtils is not { } edit)
            return;

        held = (edit.CurFocus, default);
        Carry(edit, Pointer.Current.LastPosition);
        carriedAt = null;
    }

    /// <summary>
    /// What the player holds comes with the mouse, and a click puts it down. Whoever builds with the key alone nudges the mouse at most.
    /// </summary>
    void Follow(HomeEditUtils edit, Vector2 pixels)
    {
        if (edit.CurFocus != held.Thing)
        {
            held = (edit.CurFocus, pixels);
            follows = false;
            carriedAt = null;
            restsSince = Time.Real;
        }

        KeepWanted(edit);
        if (Input.Current.Touches.Count > 0)
            return;

        if (Pointer.Current.IsMoving)
            restsSince = Time.Real;
        if (Time.Real - restsSince > Hesitation && !IsPointedAt)
        {
            edit.ShowOffer();
            restsSince = double.PositiveInfinity;
            isOffered = true;
        }
        else if (isOffered && IsPointedAt)
        {
            HomeEditUtils.StayHere();
            isOffered = false;
        }

        hovered = pixels;
        if (IsPointedAt && (Pointer.Current.IsMoving || HasTurned || GoesOn(edit)))
            Carry(edit, pixels);
    }

    /// <summary>Whoever clicks one wall after the other looks for the next where his mouse is.</summary>
    bool GoesOn(HomeEditUtils edit)
    {
        if (built is null || edit.CurFocus is null || edit.CurFocus == built)
            return false;

        built = null;
        follows |= edit.Carried is { } next && HomeRules.IsPlainWall(next);
        return follows;
    }

    void Carry(HomeEditUtils edit, Vector2 pixels)
    {
        if (!IsCarried(edit))
        {
            if (Cast(pixels) is not { } place || !edit.TakeInHand(place.Point))
                return;

            held.Thing = edit.CurFocus;
        }

        follows |= HasTurned || Vector2.Distance(pixels, held.Pointer) > Nudge * PixelView.Current.Scale;
        if (!follows)
            return;

        var thing = edit.CurFocus!;
        var nearest = UnitsUnder(pixels).FirstOrDefault();
        var isOnHeld = nearest is not null && thing.Is(nearest);
        if (nearest is not null && !isOnHeld && HomeRules.TakesPlaceOf(thing.ModelData!, nearest.BuildingProp.ModelData) && !PointsAtGap(pixels))
            edit.Follow(nearest);
        else if (Cast(pixels) is { } ground)
            edit.Follow(ground.Point, isOnHeld);
        pointed = PlaceOf(edit);
        if (Pointer.Current.IsMoving)
            carriedAt = Time.Real;
    }

    /// <summary>On its way to a button the mouse takes along what is in hand. Once it is there, that lies again where the player wanted it.</summary>
    void KeepWanted(HomeEditUtils edit)
    {
        if (edit.CurFocus is not { } thing || !IsCarried(edit))
            return;

        // Where a second has few frames, the mouse is at the button and presses it within one.
        var isOnPlot = Input.Current.Touches.Count > 0 ? Pointer.Current.CurrentTouch?.Pressed == myRoot : IsPointedAt;
        if (carriedAt is null || Time.Real - carriedAt > Rest)
            wanted = (thing, thing.CurCellId, thing.CurOri);
        else if (isOnPlot)
            return;
        else if (wanted.Thing == thing)
            edit.PutBack(wanted.Cell, wanted.Side);
        carriedAt = null;
    }

    static bool IsCarried(HomeEditUtils edit) => edit.Carried is not null;

    static (int, int, int)? PlaceOf(HomeEditUtils edit) => IsCarried(edit) && edit.CurFocus is { ModelData: { } model } focus
        ? (focus.CurCellId, HomeRules.IsWall(model) ? focus.CurOri : 0, model.iBuildID)
        : null;

    /// <summary>Whoever clicks what he holds, and not the ground beside it, wants it to stand there.</summary>
    static bool IsOnHeld(HomeEditUtils edit, Vector2 pixels) => edit.CurFocus is { ModelData: { } model } focus && IsCarried(edit)
        && (model.iType != NetHomeBuild.type_base || (HomeRules.IsWall(model) && focus.EditUnitMode == HomeUnit.ValidHot))
        && UnitsUnder(pixels).FirstOrDefault() is { } unit && focus.Is(unit);

    /// <summary>
    /// What he holds fits where it came with the mouse, and that is where he sees it. A look through an open door would hit the wall behind it.
    /// </summary>
    bool IsWhereShown(HomeEditUtils edit) => follows && pointed is not null && pointed == PlaceOf(edit)
        && edit.CurFocus is { EditUnitMode: HomeUnit.ValidHot, ModelData: { } model } && HomeRules.IsWall(model);

    /// <summary>A second click on the place where he holds something means that it is to stand there, however he has turned it.</summary>
    bool PointsAgain(HomeEditUtils edit)
    {
        var now = PlaceOf(edit);
        var isAgain = now is not null && now == pointed;
        pointed = isAgain ? null : now;
        return isAgain;
    }

    /// <summary>It is found under another tab, and the click is meant for it all the same.</summary>
    void Take(HomeEditUtils edit, HomeUnit thing)
    {
        cards.OpenTab(TypeOf(thing));
        edit.OnClickedWall(thing);
    }

    void OnDrag(Vector2 delta)
    {
        if (Pointer.Current.CurrentTouch is not { } touch || touch.Id >= mPosArray.Length)
            return;

        if (touch.Id >= 0)
            mPosArray[touch.Id] = touch.Position;
        if (touch.Id >= 0 && mPosArray is [{ } first, { } second])
        {
            var distance = Vector2.Distance(first, second);
            if (mPreDis is { } before)
                Post(CameraMsg.MsgCode.Zoom, distance - before);
            mPreDis = distance;
        }
        else if (Cast(touch.Position) is { } from && Cast(touch.Position + touch.Delta) is { } to)
        {
            turnedAt = touch.Id == Input.MouseId ? Time.Real : turnedAt;
            Slide(from.Point - to.Point);
        }
    }

    void OnPress(bool isDown)
    {
        if (isDown || Input.Current.Touches.Count(touch => touch.Phase != TouchPhase.Ended) > 1)
            return;

        Array.Clear(mPosArray);
        mPreDis = null;
    }
}

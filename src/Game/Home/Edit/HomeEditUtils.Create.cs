using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

partial class HomeEditUtils
{
    const float HalfWall = 1.2f;

    int mCurCreateBuidlId;

    /// <summary>The item that becomes the building; 0 when it is built from materials.</summary>
    long mCurBuildItemSrl;
    int mCurBuildDrawingId;

    /// <summary>What the player has chosen to build; null for nothing.</summary>
    public CSVHomeBuildModel? CreatedModel => Tables.HomeBuildModel.GetValueOrDefault(mCurCreateBuidlId);

    /// <summary>The side of a cell that is nearest to a click; -1 for the very middle.</summary>
    public static int ResolveWallInitOri(HomeCell cell, Vector3 hitPos)
    {
        var off = hitPos - cell.Center;
        if (off is { X: 0, Z: 0 })
            return -1;

        if (MathF.Abs(off.X) > MathF.Abs(off.Z))
            return off.X > 0 ? NetHomeBuild.ori_right : NetHomeBuild.ori_left;
        return off.Z > 0 ? NetHomeBuild.ori_fwd : NetHomeBuild.ori_back;
    }

    public void SetCreateBuildId(int buildId, long itemSrl, int drawingId)
    {
        mCurCreateBuidlId = buildId;
        mCurBuildItemSrl = itemSrl;
        mCurBuildDrawingId = drawingId;
    }

    /// <summary>
    /// Offers the chosen building on a cell near the last one or the middle of the view; one more of the last as that one stands, and a fence at
    /// its end.
    /// </summary>
    /// <param name="last">The fence after which the next one is offered.</param>
    /// <param name="isNext">It follows a piece that has just been put up, and not a choice from the list.</param>
    public void EnterCreateMode(NetHomeBuild? last = null, bool isNext = false)
    {
        ClearFocusContext();
        CurEditMode = EditMode_Create;
        Post(UIMsg.MsgCode.CloseHomeBuildMenu);
        var fence = last as NetHomeBuildFence;
        if (CreatedModel is not { } model || ((fence is null ? null : ground.GetCellAfter(fence)) ?? FindCell(model, isNext)
            ?? (isNext ? null : FindCellToFloor(model))) is not { } cell)
            return;

        var ori = NetHomeBuild.IsWall(model) ? ground.RecommendWallOri
            : NetHomeBuild.IsFloor(model) ? HomeSceneContainer.FloorInitOri
            : last?.Orientation ?? NetHomeBuild.ori_fwd;
        if (ori < 0)
            return;

        if (HomeRules.IsPlainWall(model) && ground.LeavesGapForDoor(cell, ori))
            ShowTip("txt_home_gap_for_door");
        else if (NetHomeBuild.IsWall(model))
            TellOfBed();
        EditAddCreateBuild(ground.GetBestCorner(model, cell, ori), model, ori);
        if (CurFocus is not null)
        {
            // Whoever has chosen from the list may be about to point at a place that he sees.
            if (isNext)
                ShowOffer();
            TurnTo(CurFocus);
        }

        hasPointed = hasClicked = false;
    }

    /// <summary>Whoever puts the first walls around a floor on which no bed fits hears of it while there is still time.</summary>
    void TellOfBed()
    {
        if (State.HomeData is not { IsBedMeasured: false } home || ground.HasHouse
            || Tables.HomeBuildModel.GetValueOrDefault(KnownIds.HomeBuildModel.Bed) is not { } bed || !ground.IsTooSmallFor(bed))
            return;

        home.IsBedMeasured = true;
        ShowTip("txt_home_small_for_bed");
    }

    /// <summary>
    /// Leads the view to what is offered, unless the player has pointed at a place himself and sees the next one, too. Under a hand that clicks it rests.
    /// </summary>
    public void ShowOffer()
    {
        if (CurFocus is HomeCreateUtil && (!hasPointed || (!hasClicked && BuildingView.IsCovered(CurFocus.Center))))
            BuildingView.Show(CurFocus.Center);
    }

    /// <summary>The view goes no further to what was offered.</summary>
    public static void StayHere() => BuildingView.Stay();

    /// <summary>Leads the view to what is offered to a player who has chosen it elsewhere. He looks for it, wherever his mouse rests.</summary>
    public void LeadToOffer()
    {
        if (CurFocus is HomeCreateUtil offered)
            BuildingView.LeadTo(offered.Center);
    }

    public void EditAddCreateBuild(HomeCell cell, CSVHomeBuildModel model, int initOri)
    {
        if (HomeSceneContainer.SpawnCreature(new HomeEditBuildProp(model, cell.CellID, initOri), false) is not { } unit)
            return;

        unit.RefreshMoveState(initOri);
        CurFocus = new HomeCreateUtil(unit);
        State.HomeData?.MakeWay();
    }

    public void QuitCreateMode()
    {
        if (CurEditMode == EditMode_Create)
            ClearFocusContext();
        CurEditMode = EditMode_Edit;
        ground.ResetInfraUtils();
    }

    /// <summary>Offers one more of a defence or an ornament that has just been put up. Answers false when there is nothing left for it.</summary>
    public bool OfferAnother(NetHomeBuild last)
    {
        var ready = Stores.ReadyBuildings().FirstOrDefault(item => item.csvData.iItemID == last.BuildID);
        var drawing = State.MainPlayerData?.Drawing?.GetAllDrawingList().Find(drawing => drawing.ItemId == last.BuildID);
        SetCreateBuildId(last.BuildID, ready?.ItemSrl ?? 0, drawing?.DrawingId ?? 0);
        if (!CanBuild() || State.MyHomeData?.IsMaxBuildAmount(last.ModelData) == true)
        {
            SetCreateBuildId(0, 0, 0);
            return false;
        }

        EnterCreateMode(last, isNext: true);
        Post(UIMsg.MsgCode.RefreshHomeBuildItemList, last.BuildID);
        Post(UIMsg.MsgCode.RefreshHomeBuildDrawingPanel, drawing);
        return true;
    }

    /// <summary>What was chosen and isn't in hand, since no place was found for it, is there as soon as the player points at one.</summary>
    public bool TakeInHand(Vector3 place)
    {
        if (CurEditMode != EditMode_Create || CurFocus is not null || CreatedModel is not { } model
            || ground.GetCell(place, out var isOutside) is var cell && isOutside || State.MyHomeData?.IsMaxBuildAmount(model) == true)
            return false;

        EditAddCreateBuild(cell, model, NetHomeBuild.ori_fwd);
        if (CurFocus is not null)
            TurnTo(CurFocus);
        return CurFocus is not null;
    }

    /// <summary>What the player holds follows the mouse, without a word. Beyond the plot it waits at the edge.</summary>
    /// <param name="isOnHeld">He points at the very thing. A wall then stays, unless he clearly means another side.</param>
    public void Follow(Vector3 place, bool isOnHeld)
    {
        if (CurFocus?.ModelData is not { } model || ground.GetCell(place, out var isOutside) is var cell && isOutside)
            return;

        hasPointed = true;

        if (CurEditMode != EditMode_Create)
        {
            FollowTo(cell, place, model, CurFocus.CurOri);
            return;
        }

        var isElsewhere = CurFocus.CurCellId != cell.CellID;
        (cell, var ori) = Aim(cell, place, model, isOnHeld ? (CurFocus.CurCellId, CurFocus.CurOri) : null);
        FollowTo(cell, place, model, NetHomeBuild.IsWall(model) || (isElsewhere && FenceOriAt(cell, model) >= 0) ? ori : CurFocus.CurOri);
    }

    /// <summary>A door or a window goes where a wall stands.</summary>
    public void Follow(HomeUnit wall)
    {
        hasPointed = true;
        if (CurFocus?.ModelData is { } model && ground.GetCell(wall.BuildingProp.CellId) is { } cell)
            FollowTo(cell, cell.Center, model, wall.BuildingProp.Orientation);
    }

    /// <summary>What the player holds returns to a place where it was.</summary>
    public void PutBack(int cellId, int ori)
    {
        if (CurFocus is not { } held || ground.GetCell(cellId) is not { } cell)
            return;

        if (ori != held.CurOri)
            held.Rotate2(ori);
        held.ChangeCell(cell);
        NotePlaceOf(held);
    }

    void FollowTo(HomeCell cell, Vector3 place, CSVHomeBuildModel model, int ori)
    {
        var held = CurFocus!;
        if (ori >= 0 && ori != held.CurOri)
            held.Rotate2(ori);
        held.ChangeCell(CornerFor(model, cell, held.CurOri, place));
        NotePlaceOf(held);
    }

    /// <summary>Whether there is any cell for the chosen building. If a floor is missing, the player is told.</summary>
    public bool CheckBuildCondition() => CreatedModel is { } model && FindCell(model) is not null;

    /// <summary>Whether the player has the chosen building, or what it is made of.</summary>
    public bool CanBuild()
    {
        if (mCurBuildItemSrl != 0)
            return true;
        if (Tables.Drawing.ContainsKey(mCurBuildDrawingId))
            return State.MainPlayerData?.Drawing is { } drawings && drawings.GetDrawingInfo(mCurBuildDrawingId) is { IsStudy: true }
                && drawings.CheckDrawingCanMake(mCurBuildDrawingId);
        return CreatedModel is { iType: NetHomeBuild.type_base } model
            && HomeRules.ParseItems(model.sNeedItem).TrueForAll(need => State.HasInStock(need.Id, need.Count));
    }

    /// <summary>What the player lacks of what the chosen building is made of.</summary>
    public List<(int Id, int Count)> FindLacking() => CurEditMode != EditMode_Create || mCurBuildItemSrl != 0 ? []
        : Stores.FindLacking(Tables.Drawing.GetValueOrDefault(mCurBuildDrawingId) is { } row
            ? [.. row.iListStuffIDs.Zip(row.iListStuffCounts)]
            : HomeRules.ParseItems(CreatedModel?.sNeedItem ?? ""));

    /// <summary>The next piece is offered beside the last, wherever that is. What is new is offered in sight.</summary>
    HomeCell? FindMiddle(bool isNext = false)
    {
        if (mCameraDriven is null)
            return null;

        var last = fromMiddle == default ? BuildingView.FreeMiddle : mCameraDriven.LookAtPos + fromMiddle;
        return ground.GetCell(isNext ? last : BuildingView.InSight(last), out _);
    }

    /// <summary>A player whose floors are taken sees where he could lay more for the chosen building.</summary>
    HomeCell? FindCellToFloor(CSVHomeBuildModel model) =>
        WantsFloor(model) && FindMiddle() is { } middle ? ground.GetCellToFloor(model, middle) : null;

    static bool WantsFloor(CSVHomeBuildModel model) =>
        model.iType != NetHomeBuild.type_base && model.iListCondition is [> 0, ..] floors && !floors.Contains(0);

    HomeCell? FindCell(CSVHomeBuildModel model, bool isNext = false)
    {
        if (FindMiddle(isNext) is not { } middle)
            return null;

        var cell = ground.GetCellOnWay(model) ?? (model.iSize > 1 ? ground.GetNextRoomyCell(model, middle)
            : FindSmallCell(model, middle));
        if (cell is null && WantsFloor(model))
        {
            if (ground.HasFloor)
                ShowTip("txt_home_floors_taken");
            else
                SendBuildUtilWarning(model.iListCondition[0]);
        }
        else if (cell is null && NetHomeBuild.IsWall(model))
            ShowTip(ground.HasFloor ? "txt_home_walls_complete" : "txt_home_wall_need_floor");
        return cell;
    }

    /// <summary>A cell near the middle. Furniture goes onto that itself rather than before a door or off the floor.</summary>
    HomeCell? FindSmallCell(CSVHomeBuildModel model, HomeCell middle)
    {
        var nearest = ground.GetNearestValidCell(model, middle.CellID);
        var isWorse = nearest is null || (model.iType != NetHomeBuild.type_base && !ground.IsAtDoor(middle, model)
            && (ground.IsAtDoor(nearest, model) || (middle.FloorSrl >= 1 && nearest.FloorSrl < 1)));
        return isWorse && middle.Placable(model) ? middle : nearest;
    }

    /// <summary>
    /// The building in hand goes to wherever the player points, so that it is never built elsewhere. Where it can't stay, it says why.
    /// </summary>
    void PreviewAt(HomeCell cell, Vector3 hitPos)
    {
        if (CreatedModel is not { } model)
            return;

        var fenceOri = FenceOriAt(cell, model);
        (cell, var ori) = Aim(cell, hitPos, model);

        // Who has turned it there himself means it that way.
        var isElsewhere = CurFocus?.CurCellId != cell.CellID;
        PreviewAt(cell, hitPos, model, ori);
        if (fenceOri >= 0 && isElsewhere)
            CurFocus?.Rotate2(fenceOri);
    }

    int FenceOriAt(HomeCell cell, CSVHomeBuildModel model) =>
        model.iFunctionType == NetHomeBuild.Functype_Fence ? ground.GetFenceOri(cell.CellID) : -1;

    /// <summary>The cell and the side that the player means by a place.</summary>
    (HomeCell Cell, int Ori) Aim(HomeCell cell, Vector3 place, CSVHomeBuildModel model, (int Cell, int Side)? kept = null)
    {
        if (!NetHomeBuild.IsWall(model))
            return (cell, FenceOriAt(cell, model) is >= 0 and var along ? along : NetHomeBuild.ori_fwd);
        if (ground.FindSide(model, place, Above(place, HalfWall), kept) is { } side)
            return side;

        // He may point at the edge of a floor from without.
        var ori = ResolveWallInitOri(cell, place);
        return cell.FloorSrl < 1 && ground.GetNeigbourCell(cell.CellID, ori) is { FloorSrl: >= 1 } floor
            ? (floor, HomeRules.Opposite(ori))
            : (cell, ori);
    }

    /// <summary>What lies so many metres above the ground on the way from the eye to a place.</summary>
    static Vector3 Above(Vector3 place, float height) => Camera.Main?.Transform.Position is { } eye && eye.Y > place.Y + height
        ? Vector3.Lerp(place, eye, height / (eye.Y - place.Y))
        : place;

    /// <summary>
    /// The corner from which a building covers the cell at which the player points. What doesn't fill its squares is to be under the mouse itself,
    /// above all where it doesn't fit: there it covers the cell over which he sees it.
    /// </summary>
    HomeCell CornerFor(CSVHomeBuildModel model, HomeCell cell, int ori, Vector3 place)
    {
        var aside = CurFocus?.FromMiddle ?? default;
        var seen = Above(place, aside.Y);
        var corner = ground.GetBestCorner(model, cell, ori, seen - aside);
        return model.iSize > 1 && ground.FindMisfit(model, corner.CellID, ori) != Misfit.None
            && ground.GetCell(seen, out var isOutside) is var below && !isOutside
                ? ground.GetBestCorner(model, below, ori, seen - aside)
                : corner;
    }

    void PreviewAt(HomeCell cell, Vector3 place, CSVHomeBuildModel model, int ori)
    {
        if (State.MyHomeData?.IsMaxBuildAmount(model) == true)
        {
            ShowTip("txt_max_build_amount");
            return;
        }

        TellFloorFor(model, cell);
        cell = CornerFor(model, cell, ori, place);
        if (CurFocus is not null)
        {
            if (NetHomeBuild.IsWall(model) && ori >= 0)
                CurFocus.Rotate2(ori);
            CurFocus.ChangeCell(cell);
        }
        else if (ori >= 0)
        {
            EditAddCreateBuild(cell, model, ori);
        }
        if (CurFocus is not null)
            TurnTo(CurFocus);
    }
}

/*
 * Files units under square cells of the ground and shows those in the block of nine cells around
 * the main player. PostUnitMoved refiles a unit whose cell changed and switches its view by
 * whether the new cell is in the block. When the main player moves, the block itself is built or
 * shifted. The state lies in All, which is kept per thread, so calls must come from the thread
 * that registered the units.
 */
using Wyx.Services;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class SceneUnitContainer
{
    /// <summary>The cell of the player first, then the eight around it.</summary>
    static readonly (int X, int Z)[] block = [(0, 0), (1, 1), (1, 0), (1, -1), (-1, 1), (-1, 0), (-1, -1), (0, 1), (0, -1)];

    public static bool IsInVisableQuad(ISceneUnit mu) => All.mCurVisibleCells.Contains(mu.SceneQuadCellId);

    /// <summary>Keeps the unit in the cell where it stands now, and shows what came near the player.</summary>
    /// <param name="unit">The unit that moved.</param>
    /// <param name="mIsSceneSpawn">The unit was placed while its scene was being filled.</param>
    public static void PostUnitMoved(ISceneUnit unit, bool mIsSceneSpawn) => PostUnitMoved(unit, unit.Srl, mIsSceneSpawn);

    static void PostUnitMoved(ISceneUnit unit, int srl, bool isSceneSpawn)
    {
        var all = All;
        var old = unit.SceneQuadCellId;
        var cell = SceneQuadCell.FormatQuadCellId(unit.Position);
        if (old != cell || isSceneSpawn)
        {
            if (all.mQuadCells.TryGetValue(old, out var left))
                left.Units.Remove(srl);
            AddUnit2QuadTree(unit, srl);
            if (unit != all.mMainPlayer)
                ActivateMovableUnit(unit, all.mCurVisibleCells.Contains(cell));
        }

        if (unit != all.mMainPlayer)
            return;

        // The centre cell is at index 0 because block begins with (0, 0). The block moves only
        // beyond the margin, so walking along a border doesn't flicker: in a cell from 0 to 20, a
        // player at 20.5 keeps the block and one at 21.5 moves it.
        if (all.mCurVisibleCells.Count == 0)
            ShowFirstBlock(cell);
        else if (SceneQuadCell.HasLeft(all.mCurVisibleCells[0], unit.Position))
            MoveBlock(cell);
    }

    static void AddUnit2QuadTree(ISceneUnit unit, int srl)
    {
        var id = SceneQuadCell.FormatQuadCellId(unit.Position);
        unit.SceneQuadCellId = id;
        if (!All.mQuadCells.TryGetValue(id, out var cell))
            All.mQuadCells[id] = cell = new SceneQuadCell(id);
        cell.Units.Add(srl);
    }

    static void HideAllMovableUnit()
    {
        for (var i = 0; i < All.mAllMobs.Count; i++)
            ActivateMovableUnit(All.mAllMobs[i], false);
        for (var i = 0; i < All.mAllPlayers.Count; i++)
            ActivateMovableUnit(All.mAllPlayers[i], false);
    }

    static void ShowFirstBlock(int cell)
    {
        // Units filed before the player came may still be shown outside the block, so mobs and
        // players all start hidden.
        HideAllMovableUnit();
        UpdateVisibleSets(cell, All.mCurVisibleCells);
        foreach (var id in All.mCurVisibleCells)
            ActivatedUnit(id, true);
    }

    static void MoveBlock(int cell)
    {
        var visible = All.mCurVisibleCells;
        var next = All.mlTemp;
        WyxGameService.messageBus.Post(new CharacterMsg(CharacterMsg.MsgCode.RefreshNavMesh));
        UpdateVisibleSets(cell, next);
        foreach (var id in next)
        {
            ActivatedUnit(id, true);
            // What stays in visible is just the cells to hide. A step of one cell to the side
            // shares six cells, and three are left over.
            visible.Remove(id);
        }

        foreach (var id in visible)
            ActivatedUnit(id, false);
        visible.Clear();
        visible.AddRange(next);
    }

    static void UpdateVisibleSets(int cellId, List<int> set)
    {
        var (x, z) = CellId.Unpack(cellId);
        set.Clear();
        foreach (var (right, ahead) in block)
            set.Add(CellId.Pack(x + right, z + ahead));
    }

    static void ActivatedUnit(int cellId, bool bActive)
    {
        if (!All.mQuadCells.TryGetValue(cellId, out var cell))
            return;

        // Walks a copy, since a unit's reaction may register or move units, and adding to the set
        // during the walk would throw.
        var walked = All.lSrls;
        walked.Clear();
        walked.AddRange(cell.Units);
        try
        {
            foreach (var srl in walked)
            {
                if (GetUnit(srl) is { } unit)
                    ActivateMovableUnit(unit, bActive);
            }
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
        }
    }

    static void ActivateMovableUnit(ISceneUnit mU, bool bActive)
    {
        if (mU != MainPlayer && mU is IViewedUnit viewed)
            viewed.OnInOutActiveView(bActive);
    }
}

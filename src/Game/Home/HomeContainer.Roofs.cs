using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Scene;

partial class HomeContainer
{
    const string RoofPath = "HomeBuild/Eave";

    readonly Queue<SceneObject> mqRoofPool = [];
    readonly Queue<SceneObject> mqActiveRoofs = [];
    bool mbRoofDirty;
    bool mbShowRoof = true;

    /// <summary>Where the player stood last, and whether that was off the grid.</summary>
    int mCurCheckCellId;
    bool mbCurCheckCellClamped;

    bool HasRoof => Ground.Cells.Any(static cell => cell.HasRoof);

    public bool ShowsRoofs => mbShowRoof;

    public virtual void ShowRoofs(bool bShow)
    {
        mbShowRoof = bShow;
        foreach (var roof in mqActiveRoofs)
            roof.OrNull()?.SetActive(bShow);
    }

    /// <summary>Lays a roof over every cell of the closed rooms.</summary>
    public void RefreshRoofModels()
    {
        if (HomeSceneContainer.RoofTemplate is not { } template)
            return;

        while (mqActiveRoofs.TryDequeue(out var old))
        {
            if (old.Missing())
                continue;

            old.SetActive(false);
            mqRoofPool.Enqueue(old);
        }
        foreach (var cell in Ground.Cells.Where(cell => cell.HasRoof))
        {
            var roof = mqRoofPool.TryDequeue(out var spare) && spare.Exists()
                ? spare
                : template.Instantiate(SceneDefine.HomeNode.OrNull()?.Object);
            roof.SetActive(mbShowRoof);
            roof.Transform.Reset();
            roof.Transform.Position = cell.Center;
            RoofShape.Give(roof, Ground, cell);
            mqActiveRoofs.Enqueue(roof);
        }

        // The room around the player may have closed, or opened.
        ShowRoofs(SceneUnitContainer.MainPlayer is not { } player || !IsRoofInWay(player.Position));
    }

    /// <summary>Whether somebody is under a roof, or so close behind a house that it hides him.</summary>
    protected bool IsRoofInWay(Vector3 pos)
    {
        if (Ground.IsIndoors(pos))
            return true;

        var view = Camera.Main.OrNull()?.Transform.Position - pos;
        return view is { } way && Ground.IsIndoors(pos + (way with { Y = 0 }).Normalized() * HomeCell.CellSize);
    }

    /// <summary>Takes the roofs away while they hide the player, and opens the doors that he stands at.</summary>
    protected void FollowWalk(Vector3 pos)
    {
        if (IsRoofInWay(pos) == mbShowRoof)
            ShowRoofs(!mbShowRoof);

        var cell = Ground.GetCell(pos, out var isClamped);
        var isOtherCell = cell.CellID != mCurCheckCellId;
        if (!isOtherCell && isClamped == mbCurCheckCellClamped)
            return;

        mCurCheckCellId = cell.CellID;
        mbCurCheckCellClamped = isClamped;
        if (!isOtherCell)
            return;

        foreach (var door in mAllDoors)
            SceneUnitContainer.GetUnit<HomeUnitInfra>(door)?.UpdateState();
        NetData.Instance.HomeData?.LetGardenReturn();
    }

    /// <summary>Where there was no closed room, there is one now.</summary>
    protected virtual void OnFirstRoof()
    {
    }

    void UpdateRoofs()
    {
        if (!mbRoofDirty)
            return;

        mbRoofDirty = false;
        var hadRoof = HasRoof;
        Ground.UpdateRoofs();
        if (!hadRoof && HasRoof)
            OnFirstRoof();
        if (HomeSceneContainer.RoofTemplate is null)
            ResourceManager.Instance.LoadInstance(new HomeRoofLoadReq(RoofPath));
        else
            RefreshRoofModels();
    }

    void ClearRoofs()
    {
        foreach (var roof in mqActiveRoofs.Concat(mqRoofPool))
            roof.OrNull()?.Destroy();
        mqActiveRoofs.Clear();
        mqRoofPool.Clear();
        mbRoofDirty = false;
        mCurCheckCellId = 0;
        mbCurCheckCellClamped = false;
    }
}

using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

partial class HomeContainer
{
    const string RoofPath = "HomeBuild/Eave";

    /// <summary>Metres behind a house within which its roof hides somebody, or the ground before him.</summary>
    const float RoofShade = 6;

    /// <summary>Seconds between two looks at whom the roofs hide, and for which they stay away when nobody is left and the fight is over.</summary>
    const double RoofPause = 0.1, RoofStay = 2.5;

    readonly Queue<SceneObject> mqRoofPool = [];
    readonly Queue<SceneObject> mqActiveRoofs = [];
    bool mbRoofDirty;
    bool mbShowRoof = true;
    readonly List<ICharacterUnit> subjects = [];
    Sinking? sinkingRoofs;
    double lastRoofLook = double.NegativeInfinity;
    double lastInWay = double.NegativeInfinity;

    /// <summary>Where the player stood last, and whether that was off the grid.</summary>
    int mCurCheckCellId;
    bool mbCurCheckCellClamped;

    bool HasRoof => Ground.Cells.Any(static cell => cell.HasRoof);

    public bool ShowsRoofs => mbShowRoof;

    /// <summary>Where the player is; null when he isn't there.</summary>
    protected virtual Vector3? PlayerPlace => SceneUnitContainer.MainPlayer?.Position;

    /// <summary>Whether somebody is under a roof or behind it who must be seen.</summary>
    protected virtual bool AreRoofsInWay
    {
        get
        {
            if (PlayerPlace is { } place && IsRoofInWay(place))
                return true;
            if (SceneUnitContainer.MainPlayer is not { } player)
                return false;

            Foreground.FindSubjects(player, subjects);
            foreach (var subject in subjects)
            {
                if (Foreground.MovesHouses(subject) && IsRoofInWay(subject.Position))
                    return true;
            }

            return false;
        }
    }

    public virtual void ShowRoofs(bool bShow) => mbShowRoof = bShow;

    /// <summary>Lays a roof over every cell of the closed rooms.</summary>
    public void RefreshRoofModels()
    {
        if (HomeSceneContainer.RoofTemplate is not { } template)
            return;

        sinkingRoofs?.End();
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
            roof.SetActive(true);
            roof.Transform.Reset();
            roof.Transform.Position = cell.Center;
            RoofShape.Give(roof, Ground, cell);
            mqActiveRoofs.Enqueue(roof);
        }

        MeshRenderer[] parts = [.. mqActiveRoofs.SelectMany(static roof => roof.GetAllBelow<MeshRenderer>())];
        sinkingRoofs = parts is [] ? null : new Sinking(parts, lowMeshes, !mbShowRoof);
        if (sinkingRoofs is not null)
            MoveRoofs(sinkingRoofs);

        // The room around the player may have closed.
        lastRoofLook = double.NegativeInfinity;
        LookUnderRoofs();
    }

    /// <summary>Whether somebody is under a roof, or so close behind a house that it hides him.</summary>
    protected bool IsRoofInWay(Vector3 pos)
    {
        if (Ground.IsIndoors(pos))
            return true;

        if (Camera.Main is not { Transform.Position: var eye })
            return false;

        var way = ((eye - pos) with { Y = 0 }).Normalized();
        for (var distance = HomeCell.CellSize / 2; distance < RoofShade; distance += HomeCell.CellSize / 2)
        {
            if (Ground.IsIndoors(pos + way * distance))
                return true;
        }

        return false;
    }

    /// <summary>Takes the roofs away when they hide somebody. In a fight they stay away to its end: they would come and go with each step.</summary>
    protected void LookUnderRoofs()
    {
        if (sinkingRoofs is not null && (mbShowRoof ? !sinkingRoofs.IsWhole : !sinkingRoofs.IsGone))
            MoveRoofs(sinkingRoofs);
        if (Time.Now - lastRoofLook < RoofPause)
            return;

        lastRoofLook = Time.Now;
        if (AreRoofsInWay || (!mbShowRoof && Danger.Current.IsNear))
            lastInWay = Time.Now;
        var isInWay = Time.Now - lastInWay < RoofStay;
        if (isInWay == mbShowRoof)
            ShowRoofs(!isInWay);
    }

    /// <summary>Opens the doors that the player stands at.</summary>
    protected void FollowWalk(Vector3 pos)
    {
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

    void MoveRoofs(Sinking roofs)
    {
        roofs.IsLow = !mbShowRoof;
        roofs.Move();
        foreach (var roof in mqActiveRoofs)
            roof.OrNull()?.SetActive(!roofs.IsGone);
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
        sinkingRoofs = null;
        mbRoofDirty = false;
        mCurCheckCellId = 0;
        mbCurCheckCellClamped = false;
    }
}

using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>A fence, whole or in ruins. In somebody else's home it hurts the player who leans on it.</summary>
public sealed class HomeUnitFence : HomeUnit
{
    readonly List<SceneObject> mlNormal = [];
    readonly List<SceneObject> mlWreckage = [];
    bool mbMainPlayerIn;

    public void SetMainPlayerIn(bool bIn) => mbMainPlayerIn = bIn;

    public NetHomeBuildFence? GetBuildInfo() => Building as NetHomeBuildFence;

    /// <summary>Whether somebody of some width touches the fence.</summary>
    public bool IsInRange(Vector3 pos, float radius)
    {
        foreach (var cell in mCoveredCells)
        {
            if (Vector3.Distance(pos, cell.Position) < cell.Grid.CellSize + radius)
                return true;
        }
        return false;
    }

    public override void UpdateState()
    {
        if (GetBuildInfo() is { } fence)
            UpdateState(fence.CurHp < 1);
    }

    public void UpdateState(bool bBroken)
    {
        foreach (var part in mlNormal)
            part.SetActive(!bBroken);
        foreach (var part in mlWreckage)
            part.SetActive(bBroken);
        if (bBroken)
            DisableObstacles();
        else
            EnableObstacles();
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        foreach (var renderer in model.GetAllBelow<MeshRenderer>())
            (renderer.Object.ActiveInHierarchy ? mlNormal : mlWreckage).Add(renderer.Object);
    }

    protected override void OnUpdate()
    {
        if (!mbMainPlayerIn || GetBuildInfo() is not { IsBroken: false, IsAggresive: true } fence
            || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsAlive: true, CProperty: CPropertyBase property } player
            || !IsInRange(player.Position, property.ColliderRadius) || !player.OnHomeBuildDamage(fence.BuildSrl))
            return;

        fence.OnDamaged();
        UpdateState();
    }
}

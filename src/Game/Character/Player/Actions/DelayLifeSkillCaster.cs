using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Works on a resource or a wall with a tool: once, or with <paramref name="bAuto"/> until it is done.</summary>
public sealed class DelayLifeSkillCaster(MainPlayerComponent owner, long targetSrl, bool bAuto) : ArrivalAction(owner), ISearchItemInputAI
{
    bool mbAutoCast = bAuto;

    public long TargetResSrl => targetSrl;

    /// <summary>Finds where to stand at a thing of the map; false when there is no such thing.</summary>
    public static bool GetLifeSkillTargetPos(Vector3 start, long resSrl, float colliderR, out Vector3 targetPos)
    {
        var unit = NetData.Instance.FarmMapResource?.GetFarmResProperty<INetFarmMapUnit>(resSrl);
        targetPos = unit is null ? default : GetLifeSkillTargetPos(start, unit.SpawnPos, colliderR);
        return unit is not null;
    }

    /// <summary>The place one radius off a thing, on the side from which the player comes.</summary>
    public static Vector3 GetLifeSkillTargetPos(Vector3 start, Vector3 targetPos, float colliderR)
    {
        if (!GeometryExtensions.IsWalkable(targetPos, 0))
            GeometryExtensions.GetNearestWalkablePosFrom(start, targetPos, colliderR, out targetPos);
        return targetPos + (start - targetPos).Normalized() * colliderR;
    }

    public void TurnOnAuto() => mbAutoCast = true;

    public void TurnOffAuto() => mbAutoCast = false;

    protected override void Act() => mOwner.TryUseLifeSkill(mbAutoCast, targetSrl);
}

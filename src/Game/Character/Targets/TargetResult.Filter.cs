using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class TargetResult
{
    const int Gun = 1;

    /// <summary>The part of the way that must be free.</summary>
    const float FreePart = 0.9f;

    /// <summary>
    /// Metres from which others hear a fight in which companions take part, and how many more than those come to it. So many come to a shot of
    /// somebody who is alone. Those who have come call nobody.
    /// </summary>
    const int Earshot = 18, Match = 1, Curious = 2;

    /// <summary>Lets nearby monsters go for whoever attacked this one. Where two walk, they come in twos and threes.</summary>
    public void CheckRangeMonster(bool bCollid, int tauntUnitSrl, bool isSurprised)
    {
        Count = 0;
        var attacker = (owner as AIDriveComponent)?.mAttackSrl ?? 0;
        var range = LocalData.Instance.Globals.RoleZombieAggroRange;
        var wanted = isSurprised ? CountListeners() : 0;
        foreach (var mob in SceneUnitContainer.Mobs)
        {
            if (mob is not AIDriveComponent monster || IsSeen(mob, tauntUnitSrl) is not { } unit)
                continue;

            var distance = DistanceTo(unit);
            if (distance > (wanted > 0 && !IsGreat(unit) ? Earshot : range) || (bCollid && !IsReachable(unit, distance)))
                continue;

            monster.mAttackSrl = attacker;
            wanted -= mob == owner ? 0 : 1;
        }
    }

    /// <summary>How many come to a fight that they hear. A great one needs nobody who comes for a shot.</summary>
    int CountListeners()
    {
        if (SceneUnitContainer.Heros.Count is > 0 and var companions)
            return companions + Match;

        var isShot = NetData.Instance.MainPlayerData?.EquipedWeapon is { Raw.iWeaponType: Gun }
            && owner is CharacterCombat struck && !IsGreat(struck);
        return isShot ? Curious : 0;
    }

    /// <summary>Whoever is to be dared stays where he is until somebody does.</summary>
    static bool IsGreat(CharacterCombat unit) => unit.CProperty is MonsterProperty { IsGreat: true };

    static CharacterCombat? IsSeen(ICharacterUnit? candidate, int tauntUnitSrl) =>
        candidate is CharacterCombat { IsAlive: true, IsVisible: true, BuffMgr: not { IsCannotSelect: true } } unit
            and not MonsterComponent { IsTakingLeave: true }
        && SceneUnitContainer.IsInVisableQuad(unit)
        && (tauntUnitSrl < 1 || unit.Srl == tauntUnitSrl)
        && !unit.IsSheltered
            ? unit
            : null;

    void FillPool(IReadOnlyList<ICharacterUnit> units, bool bCollid, int tauntUnitSrl)
    {
        var reach = owner is CharacterCombat { CProperty: HeroProperty hero }
            ? HeroProperty.GetMaxSkillRange(hero.AtkSkillID)
            : float.MaxValue;
        for (var i = 0; i < units.Count; i++)
        {
            if (IsSeen(units[i], tauntUnitSrl) is not { Object.ActiveInHierarchy: true } unit || unit.CheckUnableAttack())
                continue;

            var distance = DistanceTo(unit);
            if (distance > reach || (bCollid && !IsReachable(unit, distance)))
                continue;

            if (Count == Targets.Count)
                Targets.Add(new Target());
            var target = Targets[Count++];
            target.UnitSrl = unit.Srl;
            target.Distance = distance;
            target.Position = unit.Position;
            target.Level = (unit.CProperty as MonsterProperty)?.CsvGenerator?.iWeight ?? 0;
        }
    }

    float DistanceTo(CharacterCombat unit) => unit.Position.HorizonDistance(owner.mBound.Center);

    /// <summary>Whether the ground lets the owner go nearly all the way to a unit.</summary>
    bool IsReachable(CharacterCombat unit, float distance)
    {
        var way = (unit.Position - owner.mBound.Center).HorizonDirection();
        GeometryExtensions.FixupMoveAmount(ref way, owner.Position, GeometryExtensions.OverLowThings);
        return way.Length() >= distance * FreePart || GeometryExtensions.CanReachPastCorner(owner.Position, unit.Position);
    }
}

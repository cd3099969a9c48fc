/*
 * Checks whom a bullet's area strikes, given shapes, walls, sides, limits, speed and the lifetime
 * of the caster. Nearly every test describes a CSVEvtBullet, hands it to Arena.Skill, lets a
 * friend at the origin use that skill along z, runs some frames and compares the foes' Hits. One
 * test calls CheckAll directly instead, to try thousands of places without playing a skill. Grid
 * cells are half a metre wide and index 20 starts at 0, so index n covers (n - 20) * 0.5 to half a
 * metre more.
 */
using System.Numerics;
using CSV;
using Engine;
using Game.Tests.Scene;
using Zell.Character;
using Zell.Scene;
using static Zell.Character.AttackCheck;

namespace Game.Tests.Combat;

public class HitTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    /// <summary>The target is 0.7 wide and reaches from 0.1 to 1.9 above the ground; a wall stands at z = 4.</summary>
    [GameTheory]
    [InlineData(Circle, new[] { 2f, 2 }, 0, -2.3f, true)]
    [InlineData(Circle, new[] { 2f, 2 }, 2.4f, 0, false)]
    [InlineData(Circle, new[] { 2f, 0.05f }, 0, 1, false)]
    [InlineData(Circle, new[] { 6f, 2 }, 0, 5.5f, false)]
    [InlineData(Rect, new[] { 3f, 1, 2 }, 0, 3.3f, true)]
    [InlineData(Rect, new[] { 3f, 1, 2 }, 0, 3.4f, false)]
    [InlineData(Rect, new[] { 3f, 1, 2 }, 0.8f, 1.5f, true)]
    [InlineData(Rect, new[] { 3f, 1, 2 }, 0.9f, 1.5f, false)]
    [InlineData(Rect, new[] { 3f, 1, 2 }, 0, -0.5f, false)]
    [InlineData(Rect, new[] { 8f, 1, 2 }, 0, 5.5f, false)]
    [InlineData(Sector, new[] { 2f, 90, 2 }, 0, 2.3f, true)]
    [InlineData(Sector, new[] { 2f, 90, 2 }, 0, 2.4f, false)]
    [InlineData(Sector, new[] { 2f, 90, 2 }, 1.2f, 1.5f, true)]
    [InlineData(Sector, new[] { 2f, 90, 2 }, 1.5f, 1.2f, false)]
    [InlineData(Sector, new[] { 2f, 120, 2 }, 0.4f, 0.3f, true)]
    [InlineData(Sector, new[] { 2f, 360, 2 }, 0, -2, true)]
    [InlineData(Sector, new[] { 8f, 90, 2 }, 0, 5.5f, false)]
    [InlineData(Sphere, new[] { 1.5f }, 0, 1.3f, true)]
    [InlineData(Sphere, new[] { 0.9f }, 0, 0, false)]
    [InlineData(9, new[] { 9f }, 0, 1, false)]
    public void An_area_holds_whom_it_touches(int shape, float[] sizes, float x, float z, bool isHit)
    {
        // Half the target's width, 0.35, is added to the reach: a radius of 2 holds a foe at 2.3
        // but not at 2.4, and a strip of width 1 reaches 0.5 + 0.35 = 0.85 to the side, so 0.8 is
        // hit and 0.9 is not. A sector's angle goes by the middle of the target: (1.2, 1.5) lies
        // at 39 degrees, within the 45 to each side, and (1.5, 1.2) at 51 is out. The foes at 5.5
        // are in reach but behind the wall.
        arena.Grid.Block(0, 28, 39, 28);
        Arena.Skill(1, new CSVEvtBullet { iMoveType = 1, iCheckCount = 1, iAreaType = shape, fListShapeParam = [.. sizes] });
        var foe = Arena.Foe(x, z);
        Arena.Friend(1).UseSkill(1);
        arena.Run(0.1f);
        Assert.Equal(isHit ? 1 : 0, foe.Hits);
    }

    /// <summary>
    /// Turned by 45 degrees, the body reaches 0.35 * 1.41 = 0.49 sideways, so the strip's edge at
    /// 0.5 touches it up to 0.99. That makes 0.9 a hit, which it is not for a foe who stands
    /// straight, and 1.1 a miss.
    /// </summary>
    [GameTheory]
    [InlineData(0.9f, 1)]
    [InlineData(1.1f, 0)]
    public void Nobody_is_hit_beside_a_strip_because_he_stands_askew(float x, int hits)
    {
        Arena.Skill(1, new CSVEvtBullet { iMoveType = 1, iCheckCount = 1, iAreaType = Rect, fListShapeParam = [3, 1, 2] });
        var foe = Arena.Foe(x, 1.5f);
        foe.Transform.Rotation = Rotation.Yaw(45);
        Arena.Friend(1).UseSkill(1);
        arena.Run(0.1f);
        Assert.Equal(hits, foe.Hits);
    }

    /// <summary>A wall or a fence runs along the caster's right side, and the foe stands ahead behind it.</summary>
    [GameTheory]
    [InlineData(EBulletType.ToEnemy, Sector, 0, 0, false, 0)]
    [InlineData(EBulletType.ToEnemy, Sector, 0, 0, true, 1)]
    [InlineData(EBulletType.ToEnemy, Circle, 0, 0, false, 0)]
    [InlineData(EBulletType.ToEnemy, Circle, 0, 1, false, 1)]
    [InlineData(EBulletType.ToEnemyAndFarmRes, Sphere, 1.1f, 0, false, 0)]
    [InlineData(EBulletType.ToEnemyIgnoreCollider, Circle, 0, 0, false, 1)]
    public void A_wall_beside_one_stops_blows_but_no_calls(EBulletType type, int shape, float start, int skipDamage, bool isLow, int hits)
    {
        // Column 21 covers x from 0.5 to 1, between the caster at 0 and the foe at 1.4. The foe is
        // 2.13 away at 41 degrees, so shape and reach would allow the hit, and the barrier
        // decides.
        for (var z = 0; z < arena.Grid.SizeZ; z++)
            arena.Grid.CellAt(21, z).SetBlockMask(isLow ? GridData.LowBarrier : -1);
        // One list serves three shapes: the sector reads radius, angle and height, while for the
        // circle the 90 is a height that no body exceeds.
        var blow = new CSVEvtBullet { iMoveType = 1, iCheckCount = 1, iAreaType = shape, fListShapeParam = [2, 90, 2] };
        blow.iBulletType = (int)type;
        blow.iSkipDamage = skipDamage;
        // With a start of 1.1 the area lies beyond the wall already, and still the blow must not
        // land: the way from the caster counts too.
        blow.fArrOffset = [start, 0, 0];
        Arena.Skill(1, blow);
        var foe = Arena.Foe(1.4f, 1.6f);
        Arena.Friend(1).UseSkill(1);
        arena.Run(0.1f);
        Assert.Equal(hits, foe.Hits);
    }

    /// <summary>
    /// The post covers x from 0 to 0.5 and z from 1 to 1.5. The line to the foe at 0.3 runs through
    /// it, while the line to the one at -0.3 passes on the other side of 0, although part of his
    /// body is behind the post.
    /// </summary>
    [GameFact]
    public void A_post_hides_nobody_whose_middle_one_sees()
    {
        arena.Grid.Block(20, 22, 20, 22);
        Arena.Skill(1, new CSVEvtBullet { iMoveType = 1, iCheckCount = 1, iAreaType = Circle, fListShapeParam = [2, 2] });
        Arena.Fighter[] foes = [Arena.Foe(-0.3f, 2), Arena.Foe(0.3f, 2)];
        Arena.Friend(1).UseSkill(1);
        arena.Run(0.1f);
        Assert.Equal([1, 0], foes.Select(foe => foe.Hits));
    }

    /// <summary>Two stand at arm's length among posts, wherever there is room, and strike at each other with the same blow.</summary>
    [GameFact]
    public void Whoever_can_strike_somebody_can_be_struck_by_him()
    {
        const float Reach = 1.6f;
        // A fixed seed gives the same posts and places in each run, so a failure can be repeated.
        var random = new Random(1);
        for (var i = 0; i < 150; i++)
            arena.Grid.CellAt(random.Next(arena.Grid.SizeX), random.Next(arena.Grid.SizeZ)).SetBlockMask(-1);
        var blow = new CSVEvtBullet { iAreaType = Sector, fListShapeParam = [Reach, 90, 2] };
        Arena.Skill(1, blow);
        var area = new AttackCheckParam(blow, 0);
        Arena.Fighter friend = Arena.Friend(), foe = Arena.Foe(0, 1);
        List<bool> blows = [];
        for (var i = 0; i < 5000; i++)
        {
            var place = new Vector3(random.NextSingle(), 0, random.NextSingle()) * 12 - new Vector3(6, 0, 6);
            // The distance is 0.4 to 0.9 of the reach and both look at each other, so shape never
            // decides and a miss can come only from a post between them.
            var way = Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(random.Next(360))) * Reach * (0.4f + random.NextSingle() / 2);
            // Skips places inside a post, where nobody could stand.
            if (!GeometryExtensions.IsWalkable(place) || !GeometryExtensions.IsWalkable(place + way))
                continue;

            friend.Transform.Position = place;
            foe.Transform.Position = place + way;
            friend.Transform.Rotation = Rotation.Look(way);
            foe.Transform.Rotation = Rotation.Look(-way);
            bool strikes = Strikes(friend, EFaction.Player), isStruck = Strikes(foe, EFaction.Monster);
            Assert.True(strikes == isStruck, $"{place} and {place + way}");
            blows.Add(strikes);
        }

        // Guards against an empty proof: at least 20 pairs must have been kept apart by a post,
        // and at least half must have struck.
        Assert.InRange(blows.Count(strikes => !strikes), 20, blows.Count / 2);

        // Both use the same area and bullet; only the striker and the side differ, so a difference
        // in the answer comes from the direction.
        bool Strikes(Arena.Fighter striker, EFaction faction) =>
            CheckAll(0, area, striker, new() { ownerSrl = striker.Srl, faction = faction, bulletId = blow.iBulletID }, null);
    }

    /// <summary>The hits on the caster, a friend, and foes 2, 1 and 3 metres away.</summary>
    [GameTheory]
    [InlineData(EBulletType.ToEnemy, 0, 1, "00111")]
    [InlineData(EBulletType.ToEnemy, 2, 1, "00110")]
    [InlineData(EBulletType.ToEnemy, 1, 3, "00030")]
    [InlineData(EBulletType.ToFriend, 0, 1, "01000")]
    [InlineData(EBulletType.ToMyself, 0, 1, "10000")]
    [InlineData(EBulletType.ToFarmRes, 0, 1, "00000")]
    public void A_bullet_hits_the_nearest_of_those_it_is_for(EBulletType type, int limit, int checks, string hits)
    {
        // All five stand within the radius of 5, so the bullet's type and limit alone choose. A
        // limit of 2 takes the foes at 1 and 2 metres, and 0 sets no limit. Three checks at
        // intervals of 0.1 fit into the life of 0.5, so the nearest is hit 3 times.
        var bullet = new CSVEvtBullet { iMoveType = 1, fLifeTime = 0.5f, fInterval = 0.1f, iAreaType = Circle, fListShapeParam = [5, 2] };
        bullet.iBulletType = (int)type;
        bullet.iHitLimit = limit;
        bullet.iCheckCount = checks;
        Arena.Skill(1, bullet);
        Arena.Fighter[] all = [Arena.Friend(1), Arena.Friend(), Arena.Foe(0, 2), Arena.Foe(1, 0), Arena.Foe(0, -3)];
        all[0].UseSkill(1);
        arena.Run(1);
        // A digit for each fighter, in the order of the array.
        Assert.Equal(hits, string.Concat(all.Select(fighter => fighter.Hits)));
    }

    [GameTheory]
    [InlineData(60, 2, false, "100")]
    [InlineData(15, 2, false, "100")]
    [InlineData(15, 1, false, "111")]
    [InlineData(15, 1, true, "110")]
    public void A_fast_shot_skips_nobody_and_stops_at_a_wall(int rate, int lifeType, bool hasWall, string hits)
    {
        // At 15 frames a second the shot moves 60 / 15 = 4 metres a frame with an area just 0.7
        // long, so foes between two steps are found only if the whole way is checked. In 0.15
        // seconds it covers 9 metres, enough for the foe at 8. With life type 2 it ends at the
        // first hit, with 1 it goes on.
        var shot = new CSVEvtBullet { iMoveType = 2, iTargetType = 1, fMoveSpeed = 60, fLifeTime = 0.15f, iLifeType = lifeType };
        shot.iAreaType = Rect;
        shot.fListShapeParam = [0.7f, 0.4f, 2];
        Arena.Skill(1, shot);
        if (hasWall)
            arena.Grid.Block(0, 33, 39, 33);
        Arena.Fighter[] foes = [Arena.Foe(0, 2), Arena.Foe(0, 5.5f), Arena.Foe(0, 8)];
        Arena.Friend(1).UseSkill(1);
        arena.Run(1, rate);
        Assert.Equal(hits, string.Concat(foes.Select(foe => foe.Hits)));
    }

    [GameFact]
    public void Bullets_outlive_those_they_rode_on_and_leave_nothing_behind()
    {
        var blast = new CSVEvtBullet { iMoveType = 1, iAttachToRoot = 1, iCheckCount = 1, iAreaType = Circle, fListShapeParam = [2, 2] };
        // The 20 is the first bullet of skill 2, by the numbering in Arena.Skill, so the blast
        // goes off when the fuse has burnt for 0.2 seconds.
        var fuse = new CSVEvtBullet { iMoveType = 1, iAttachToRoot = 1, fLifeTime = 0.2f, iEndEvtType = 1, iListEndEvtParam = [20] };
        Arena.Skill(2, blast);
        Arena.Skill(1, fuse);
        var foe = Arena.Foe(0, 1);
        // Numbers after the foe's go to the casters and bullets that follow.
        var first = foe.Srl + 1;
        for (var round = 0; round < 10; round++)
        {
            var caster = Arena.Friend(1);
            caster.UseSkill(1);
            // In even rounds the caster lives longer than the fuse and the blast strikes; in odd
            // ones he is gone after 0.1, before it ends. Five hits in ten rounds are the result.
            arena.Run(round % 2 == 0 ? 0.5f : 0.1f);
            caster.DestroySelf();
            arena.Run(0.1f);
        }

        Assert.Equal(5, foe.Hits);
        // Forty numbers allow for four units a round, and none of them may still be found in the
        // scene.
        Assert.All(Enumerable.Range(first, 40), srl => Assert.Null(SceneUnitContainer.GetUnit(srl)));
    }
}

/*
 * Checks the lookups and parsed values that the game derives from its table rows. Some tests
 * append rows straight to a container such as AnimConfig or ActorEvents; others load whole tables
 * through ConfigWorld and read the result from LocalData.Instance. The loading goes through
 * World.Current, so the world field has to exist first. Messages that bad rows cause are named
 * with world.Expect.
 */
using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;

namespace Game.Tests.Config;

public sealed class DerivedLookupTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Motions_are_found_by_set_clip_and_kind()
    {
        var motions = new AnimConfig();
        motions.Append(new() { iConfigID = 5, sAnimName = "Run", iAnimType = 2 });
        motions.Append(new() { iConfigID = 5, sAnimName = "Run", iAnimType = 3 });
        motions.Append(new() { iConfigID = 5, sAnimName = "Idle", iAnimType = 1 });

        Assert.Equal([2, 3, 1], motions.GetAnimConfig(5).Select(m => m.iAnimType));
        Assert.Equal([2, 3], motions.GetAnimConfig(5, "Run").Select(m => m.iAnimType));
        Assert.Equal(3, motions.GetAnimConfig(5, "Run", 3)?.iAnimType);
        // An unknown set and an unknown clip give the very same result, while the search for a
        // single motion gives null.
        Assert.Same(motions.GetAnimConfig(6), motions.GetAnimConfig(5, "Walk"));
        Assert.Null(motions.GetAnimConfig(5, "Walk", 1));
    }

    [GameFact]
    public void Actor_events_know_where_somebody_appears()
    {
        var events = new ActorEvents();
        events.Append(new() { iID = 9, iMapID = 1, iAction = ActorEvents.ActionSpeak });
        events.Append(new() { iID = 9, iMapID = 1, iAction = ActorEvents.ActionAppear, sActionParam = "12.5#-3#90" });
        events.Append(new() { iID = 8, iMapID = 1, iAction = ActorEvents.ActionMoveTo, sActionParam = "12.5#-3" });

        Assert.Equal(3, events.GetList(1)?.Count);
        Assert.Null(events.GetList(2));
        // Get returns the first row of an id, here the speech, whereas GetInitParameter searches
        // out the row with the appear action.
        Assert.Equal(ActorEvents.ActionSpeak, events.Get(9)?.iAction);
        Assert.Equal(new(12.5f, 0, -3), events.GetInitParameter(9)!.Pos);
        // The parameter holds x, z and a turn in degrees, with y left at 0. A turn of 90 degrees
        // about the y axis gives a quaternion Y of sin 45° = 0.7071.
        Assert.Equal(0.7071f, events.GetInitParameter(9)!.Rot.Y, 4);
        // Id 8 has a move but no appearance, so its position is not used and the defaults come
        // back instead of null.
        Assert.Equal((Vector3.Zero, Quaternion.Identity), (events.GetInitParameter(8)!.Pos, events.GetInitParameter(8)!.Rot));
    }

    [GameTheory]
    [InlineData(-1, 0)]
    [InlineData(0.1f, 0.1f)]
    [InlineData(0.5f, 1)]
    [InlineData(0.9f, 0.9f)]
    [InlineData(1, 0)]
    public void A_hit_flashes_and_fades(float time, float red)
    {
        var flash = new AttackedShaderData(
            new() { fNormalFadeTime = 0.2f, fNormalDuration = 1, fArrNormalColor = [1, 0, 0], fArrNormalOutlineColor = [0, 1] },
            Color.Black,
            Color.White);

        flash.GetNormalAnim(time, out var body, out var outline);

        // Red is the black base's 0 before the flash and from its duration of 1 s on, and full in
        // the middle. The outline colour has just two numbers, and blue stays at 1 throughout, as
        // in the white base.
        Assert.Equal(red, body.R, 4);
        Assert.Equal(1, outline.B, 4);
    }

    [GameFact]
    public void Tips_know_their_levels_and_their_item()
    {
        ConfigWorld.Load(tables =>
        {
            tables.CSVItemAll.Add(new() { iItemID = 3, sItemName = "Axe", sIconPath = "axe" });
            tables.CSVLoadingTips.AddRange(
            [
                new() { iID = 1, sLevelCondition = "5", iItemId = 3, iIsShow = 1 },
                new() { iID = 2, sLevelCondition = "a;20", iItemId = 4, iIsShow = 1 },
            ]);
        });

        var tips = LocalData.Instance.LoadingTipsParseDataList;
        // "5" lacks the second level, so the range stays open from 0 to int.MaxValue. In "a;20"
        // the unreadable half becomes 0 and the 20 still counts. A missing item leaves the title
        // empty.
        Assert.Equal((0, int.MaxValue, "Axe", "axe"), (tips[1].MinLv, tips[1].MaxLv, tips[1].ContentTitle, tips[1].IocnPath));
        Assert.Equal((0, 20, ""), (tips[2].MinLv, tips[2].MaxLv, tips[2].ContentTitle));
        world.Expect("CSVLoadingTips表中sLevelCondition字段填写有误 ID :1");
        world.Expect("CSVLoadingTips表中sLevelCondition字段解析失败 ID :2");
        world.Expect("data.iItemId  no exist  id : 4");
    }

    [GameFact]
    public void Heroes_take_places_that_are_free()
    {
        ConfigWorld.Load(tables =>
        {
            tables.CSVFollowPoint.AddRange([new() { iID = 11, sFollowPointPos = "1,1" }, new() { iID = 12, sFollowPointPos = "2,2" }]);
            tables.CSVHeroInfo.Add(new() { iID = 1, sTowardSpeedPer = "1,1,1,1", sFollowPoint = "11#600;12#1000" });
        });
        var hero = LocalData.Instance.HeroInfos[1];

        Assert.Equal(new(1, 0, 1), hero.GetFollowPoint(501));
        Assert.Equal(new(1, 0, 1), hero.GetFollowPoint(501));
        // A place belongs to the hero who took it, who gets it again on asking. Another hero gets
        // zero and a message, and is not passed on to point 12, until the place is cleared.
        Assert.Equal(Vector3.Zero, hero.GetFollowPoint(502));
        world.Expect("CSVFollowPoint 跟随点已占用 11");

        hero.ClearFollowPoint(501);
        Assert.Equal(new(1, 0, 1), hero.GetFollowPoint(502));

        world.World.Scenes.Source = _ => new Template(new SceneObject("Scene"));
        world.World.Scenes.Load("Field");
        world.Frames();
        // Loading a scene frees the places too, so hero 502 need not clear its own.
        Assert.Equal(0, LocalData.Instance.FollowPoints[11].User);
    }

    [GameFact]
    public void Only_the_first_bullet_makes_a_skill_friendly()
    {
        ConfigWorld.Load(
            tables => tables.CSVEvtBullet.AddRange([new() { iBulletID = 1, iBulletType = 5 }, new() { iBulletID = 2, iBulletType = 4 }]));

        // The order of the ids in iListBullets decides, not the order of the table: type 5 in
        // front makes the skill friendly, type 4 does not. A skill without bullets is not
        // friendly.
        Assert.True(new CSVSkill { iListBullets = [1, 2] }.CheckFriendSkill());
        Assert.False(new CSVSkill { iListBullets = [2, 1] }.CheckFriendSkill());
        Assert.False(new CSVSkill().CheckFriendSkill());
    }
}

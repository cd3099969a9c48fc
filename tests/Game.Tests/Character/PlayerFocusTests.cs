/*
 * Checks what the main player sets off by merely changing his place: messages about collecting
 * points and the request to revive off the map. It also checks that his steps allocate nothing.
 */
using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Game.Tests.Character;

public sealed class PlayerFocusTests : IDisposable
{
    readonly PlayerWorld game = new();

    public void Dispose() => game.Dispose();

    [GameFact]
    public void The_player_turns_to_one_thing_after_another_as_he_walks_by()
    {
        var point = new CSVMapCollectPoint { fItemActiveRange = 0 };
        GroundAttrs.RegisterAttr(1, new Vector3(1.25f, 0, 0), point);
        GroundAttrs.RegisterAttr(2, new Vector3(2.75f, 0, 0), point);
        // Only messages of the walk itself are to be counted.
        game.Posted.Clear();
        game.Push(1, 0, 1);
        // The points are 1.5 m apart on his way of about 5 m; he leaves the first before he comes
        // close to the second.
        Assert.Equal(
            [Code.CloseToCollectPoint, Code.FarFromCollectPoint, Code.CloseToCollectPoint, Code.FarFromCollectPoint],
            game.Posted.OfType<Code>());
    }

    [GameFact]
    public void Who_crawls_off_the_map_asks_once_to_wake_up_at_home()
    {
        var sent = SentRequests.OnLogicLink();
        game.Player.myPlayerInfo!.csvData.fCrawlSpeed = 2;
        game.Player.myPlayerInfo.UpdateHp(0);
        // At a speed of 2, 4.5 s would take him 9 m west, well past -6, yet one request is sent.
        game.Push(-1, 0, 4.5f);
        Assert.Equal([-6, 0], Assert.Single(sent.Of<ProtoMapReviveRequest>()).deathPos);
        Assert.DoesNotContain(Code.OnShowQuitMapCountDown, game.Posted);
    }

    [GameFact]
    public void Steps_allocate_nothing()
    {
        GroundAttrs.RegisterAttr(1, Vector3.Zero, new CSVMapCollectPoint { fItemActiveRange = 0 });
        // The first step is taken before measuring, so what it allocates doesn't count.
        game.Player.UpdatePosition(new Vector3(3, 0, 0));
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var step = 0; step < 100; step++)
            game.Player.UpdatePosition(new Vector3(3, 0, step * 0.05f));
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}

/*
 * Checks the client's small web requests against a local server: the page for a newer client, a
 * logo, and the carrier's speed-up. Finish steps a single job by hand until it is complete, while
 * the carrier's component runs with the frames of the world. Pages to be opened end up in a list
 * instead of a browser.
 */
using System.Text;
using Engine;
using Server.Files;
using Zell;
using Zell.GameData;

namespace Game.Tests.Resources;

public sealed class WebJobTests : IDisposable
{
    readonly TestWorld world = new();
    readonly List<Uri> opened = [];
    string speedUpHost = "";

    public WebJobTests() => Device.Current.Browser = opened.Add;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Both "default" and "TEST" count, and the later one in the file wins: default before TEST
    /// gives b.org, the other way round a.org. Another id, an address that is not a web address or
    /// an unreadable file opens nothing.
    /// </summary>
    [GameTheory]
    [InlineData("""<qrbn><upgrade id="default" uri="https://a.org/"/><upgrade id="TEST" uri="https://b.org/"/></qrbn>""", "https://b.org/")]
    [InlineData("""<qrbn><upgrade id="TEST" uri="https://b.org/"/><upgrade id="default" uri="https://a.org/"/></qrbn>""", "https://a.org/")]
    [InlineData("""<qrbn><upgrade id="other" uri="https://c.org/"/></qrbn>""", null)]
    [InlineData("""<qrbn><upgrade id="default" uri="/bin/sh"/></qrbn>""", null)]
    [InlineData("<html>", null)]
    public void The_page_with_a_newer_client_is_shown_when_there_is_one(string file, string? page)
    {
        using var server = new WebServer(0, _ => WebAnswer.Text(file));
        World.Current.Get<ClientConfig>().UseServer(server.Host);
        Finish(new AppUpgradeGet());
        Assert.Equal(page, opened.SingleOrDefault()?.AbsoluteUri);
        world.Forget();
    }

    [GameFact]
    public void A_logo_is_a_picture_or_nothing()
    {
        var picture = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");
        using var server =
            new WebServer(0, query => WebAnswer.Bytes(query.Path == "/logo" ? picture : Encoding.UTF8.GetBytes("no picture")));
        // Only /logo answers with the picture; the other path returns plain text, which must give
        // null and a logged message instead of an exception.
        Assert.Equal(1, Finish(new LiveLogoGet($"http://{server.Host}/logo")).LiveLogoSp!.Width);
        Assert.Null(Finish(new LiveLogoGet($"http://{server.Host}/page")).LiveLogoSp);
        world.Expect("解析LiveLogoGet地址失败");
    }

    [GameFact]
    public void The_carrier_is_asked_once_for_all_new_servers_with_a_signed_text()
    {
        var speedUps = new List<WebQuery>();
        using var carrier = new WebServer(0, query =>
        {
            // The server may answer on other threads than the test's, so the list is locked while
            // it grows.
            lock (speedUps)
                speedUps.Add(query);
            return query.Path == "/t1"
                ? WebAnswer.Json(new { result = "to ken" })
                : WebAnswer.Text($"""<qrbn><QOS4G url="http://{speedUpHost}/go"/></qrbn>""");
        });
        // The address is known only once the server runs. The handler reads the field when it is
        // asked, so setting it here is early enough.
        speedUpHost = carrier.Host;
        World.Current.Get<ClientConfig>().UseServer(carrier.Host);
        new SceneObject("carrier").Add<QOS4G>();
        // Both addresses are handed in before there is a player, and they must reach the carrier
        // together in a single request.
        QOS4G.SpeedUpIP("1.1.1.1", null);
        QOS4G.SpeedUpIP("2.2.2.2", "1.1.1.1");
        LocalData.Instance.DefaultCharacters[1] = new() { iRoleType = 1 };
        NetData.Instance.MainPlayerData = new MainPlayerInfo(1) { PlayerId = 5 };
        world.Await(() => speedUps.Count == 3, "the three questions");
        Assert.Equal(["/QOS4GInfo.xml", "/t1", "/go"], speedUps.Select(query => query.Path));
        // The token has a space in it, so getting it back whole shows that it was escaped in the
        // query.
        Assert.Equal(("1.1.1.1,2.2.2.2", "to ken", "5"),
            (speedUps[2]["destination_ip"], speedUps[2]["security_token"], speedUps[2]["playerId"]));
    }

    /// <summary>
    /// Nothing else steps the job, so each look calls OnUpdate itself. The job is returned after
    /// OnDestroy, so callers read results that have to outlast it.
    /// </summary>
    T Finish<T>(T job) where T : HttpFileDownloader
    {
        world.Await(() =>
        {
            job.OnUpdate();
            return job.IsCompleted;
        }, "the file");
        job.OnDestroy();
        return job;
    }
}

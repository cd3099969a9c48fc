/*
 * Checks the server list and the login notices that a FileServer hands out over HTTP from the
 * server's board. The game is entered first so that the account has a role, the server is
 * restarted, and the answers are then read as JSON through the local function Ask.
 */
using System.Text.Json;
using Engine;
using Server.Files;

namespace Game.Tests.Net;

public class BoardTests
{
    [GameFact]
    public void The_server_its_notices_and_the_accounts_roles_are_there_before_the_login()
    {
        using var game = new ServedGame();
        // The value is cut at the semicolons into tab, title and text. No fourth piece is given,
        // so the notice's ending comes back empty.
        game.Tables.CSVServerNotice.Add(new() { iID = 4, sKey = "login", sValue = "Tab;Title;Text" });
        game.EnterGame();
        game.RestartServer();
        using var files = new FileServer(null, game.Server.Board);
        var data = Ask($"http://{files.Host}/serverlist?account=edda");
        var server = data.GetProperty("allServerInfos")[0];
        Assert.Equal(game.Server.Lobby.Port.ToString(), server.GetProperty("ports")[0].GetString());
        Assert.Equal("Edda", data.GetProperty("roleInfos")[0].GetProperty("roleName").GetString());
        // An unknown account gets an empty list of roles, not an answer without one.
        Assert.Equal(0, Ask($"http://{files.Host}/serverlist?account=other").GetProperty("roleInfos").GetArrayLength());
        var notice = Ask($"http://{files.Host}/loginnotice?channel=local").GetProperty("notices")[0];
        Assert.Equal(("Title", ""), (notice.GetProperty("title").GetString(), notice.GetProperty("ending").GetString()));

        JsonElement Ask(string address)
        {
            using var request = new HttpRequest(address);
            game.World.Await(() => request.IsDone, "the answer");
            // Clone frees the element from the JsonDocument it was parsed in.
            return JsonDocument.Parse(request.Data).RootElement.GetProperty("data").Clone();
        }
    }
}

/*
 * Checks the list of recent messages that CacheProtoMessage keeps: how long it grows, which names
 * it leaves out and which values it hides. The tests put messages in directly with Add, without a
 * connection, and read the names and the text of the entries back from MESSAGE_LIST.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.Network;

namespace Game.Tests.Net;

public sealed class MessageLogTests
{
    static IEnumerable<string> Names => CacheProtoMessage.MESSAGE_LIST.Select(entry => entry.Name);

    [GameFact]
    public void TheLastHundredAreKeptButForPingsAndHiddenNames()
    {
        using var world = new TestWorld();
        Settings.Current.Set("ProtoUnShow", "ProtoLogicPingRequest,ProtoLogicPingResponse");
        for (var i = 0; i <= CacheProtoMessage.COUNT; i++)
            CacheProtoMessage.Add(new ProtoGmRequest { param = $"line {i}" });
        CacheProtoMessage.Add(new ProtoLobbyPingRequest());
        CacheProtoMessage.Add(new ProtoLogicPingResponse());
        Assert.Equal(Enumerable.Repeat("ProtoGmRequest", 100), Names);
        Assert.Contains("\"param\": \"line 1\"", CacheProtoMessage.MESSAGE_LIST.First!.Value.Info);

        // Hiding a name also removes the entries already kept, and showing it again doesn't bring
        // them back. The unknown id adds no entry either, so the list ends empty.
        CacheProtoMessage.AddUnShow("ProtoGmRequest");
        CacheProtoMessage.RemoveUnShow("ProtoGmRequest");
        CacheProtoMessage.Add(7, new MemoryStream());
        world.Expect("No message has the id 7");
        Assert.Empty(Names);
    }

    [GameFact]
    public void SecretsAreBlanked()
    {
        // The same text stands in each secret, the number included, so a single search finds
        // whatever slipped through. An entry counts only if it has the stars and no 4711 left
        // anywhere.
        ProtoMessage[] messages =
        [
            new ProtoLoginRequest { accName = "4711", ticket = "4711" },
            new ProtoSDKLoginRequest { token = "4711", uid = "4711" },
            new ProtoEnterGameResponse { token = 4711 },
            new ProtoSDKAccMigrateRequest { migrateCode = "4711" },
            new C2SEnterScene { battleToken = "4711" },
            new ProtoRechargeOrderResponse { order = new() { sign = "4711", orderId = "4711" } },
        ];
        foreach (var message in messages)
            CacheProtoMessage.Add(message);
        Assert.Equal(messages.Length,
            CacheProtoMessage.MESSAGE_LIST.Count(entry => entry.Info.Contains("***") && !entry.Info.Contains("4711")));
    }
}

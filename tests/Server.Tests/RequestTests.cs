using Game.ServerCore.pb;
using Zell.Network;

namespace Server.Tests;

public sealed class RequestTests : IDisposable
{
    /// <summary>Requests of the protocol for which the game has no sender.</summary>
    static readonly string[] neverSent =
    [
        "C2SLevelUpCar", "C2SRestoreCarHp", "ProtoBuyBlackmarkItemRequest", "ProtoDriveTransportationRequest",
        "ProtoGetLeaveMessageRequest", "ProtoHomeBuidingAddProduceFuelRequest", "ProtoHomeBuidingAddProduceSourceRequest",
        "ProtoHomeBuidingGetOutProduceFuelRequest", "ProtoHomeBuidingGetOutProduceSourceRequest",
        "ProtoHomeBuidingGetOutProductionRequest", "ProtoInnerCommand", "ProtoMapResAttackRequest",
        "ProtoRechargeRebateActivityAchiveRequest", "ProtoRechargeRebateActivityInfoRequest", "ProtoRestRoleToRestRequest",
        "ProtoSDKAccMigrateRequest", "ProtoTakeRestRequest",
    ];

    readonly ServerWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EveryRequestThatTheGameCanSendIsHandled()
    {
        var requests = typeof(ProtoMessage).Assembly.GetTypes()
            .Where(type => type.IsClass && (type.IsAssignableTo(typeof(IToLobby)) || type.IsAssignableTo(typeof(IToNode))))
            .Select(type => type.Name);
        var server = world.Server;
        string[] handled = [.. server.Lobby.Handlers.Known, .. server.Logic.Handlers.Known, .. server.Battle.Handlers.Known];
        Assert.Equal(neverSent, requests.Except(handled).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void WhoAsksForAMapServerIsToldThatThereIsNone()
    {
        var edda = new TestPlayer(world, "Edda");
        edda.Do.ProtoUdpMapRequest(new() { mapId = 5000 });
        Assert.Empty(edda.Map.Take<ProtoUdpMapResponse>().info.identifier);
        edda.Do.ProtoWorldEnterRTMapRequest(new() { mapId = 5000 });
        Assert.Equal(0, edda.Map.Take<ProtoWorldEnterRTMapResponse>().succ);
    }
}

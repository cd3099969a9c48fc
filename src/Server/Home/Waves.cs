using Game.ServerCore.pb;

namespace Server;

/// <summary>Tells players of the waves that march on their homes.</summary>
sealed class Waves : Feature
{
    // The rest is not built yet.
    protected override void Listen()
    {
        OnLogic<ProtoZombieWaveStateRequest>((player, _) => player.Send(new ProtoZombieWaveStateResponse()));
        OnWord("march", (player, words) => ShowMarch(player, words.Float(0), words.Float(1), words.Seconds(2)));
    }

    /// <summary>Tells a player of a wave that set out some seconds ago from a place of the world map.</summary>
    void ShowMarch(Player player, float x, float z, double seconds) => player.Send(new ProtoZombieWaveStateResponse
    {
        state = new() { posX = x, posY = z, startTime = Server.Clock.Now - (long)(seconds * 1000), LuxuryLevel = 1 },
    });
}

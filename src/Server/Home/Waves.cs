using Game.ServerCore.pb;

namespace Server;

/// <summary>Tells players of the waves that march on their homes.</summary>
sealed class Waves : Feature
{
    // The rest is not built yet.
    protected override void Listen() => OnLogic<ProtoZombieWaveStateRequest>((player, _) => player.Send(new ProtoZombieWaveStateResponse()));
}

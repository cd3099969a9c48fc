using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.GameData;

/// <summary>A wave that has reached the home: who of it still walks, what they go for, and the comfort that they have cost.</summary>
// The rest is not built yet.
public sealed class NetZombieWaveContext(int lostLuxury)
{
    readonly List<ProtoMapResource> mlAppendSpawnMonsters = [];
    readonly HashSet<long> mqSpawnedZombies = [];
    int mLostLuxury = lostLuxury;
    bool mbEnded;

    public bool IsEnd => NetData.Instance.ZWaveState?.Config is not { } wave || mLostLuxury >= wave.iDestroyLimit;

    public void ContextCreate() => NetData.Instance.ZWaveState?.OnContextCreate();

    public void ResetLostLuxury(int value) => mLostLuxury = value;

    public void AppendSpawnMonster(ProtoMapResource resource) => mlAppendSpawnMonsters.Add(resource);

    public void ResumeMonsters() => SpwanHomeZombies(mlAppendSpawnMonsters);

    public void SpwanHomeZombies(List<ProtoMapResource> zombies) => CheckEnded();

    public void SimulateEnd() => CheckEnded();

    public void ZombieWaveAttackBuild(ProtoZombieWaveBuildInfo info) => CheckEnded();

    public void CheckEnded()
    {
        if (mbEnded || mqSpawnedZombies.Count > 0)
            return;

        mbEnded = true;
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveEndRequest(new());
    }
}

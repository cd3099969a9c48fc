using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Network;

namespace Zell.Scene;

/// <summary>A team of monsters on its way: its rows are released one by one, while not too many are around the player already.</summary>
public sealed class SpawnMonsterGroup : IReference
{
    const int NoLimit = -1, MostTries = 12;

    readonly Queue<CSVSpawnMonster> mMonsters = [];
    CSVSceneSpawnMonster? mData;
    CharacterCombat? mMainPlayer;
    float mfTimePast;

    public bool IsDone { get; private set; }

    public void Init(CSVSceneSpawnMonster row)
    {
        mData = row;
        mMainPlayer = SceneUnitContainer.MainPlayer as CharacterCombat;
        IsDone = false;
        if (row.iListMonsterTeamID is not { Count: > 0 } teams)
            return;

        var team = teams[World.Current.Random.Range(0, teams.Count)];
        foreach (var wave in LocalData.Instance.SpawnMonsterLst.GetValueOrDefault(team) ?? [])
            mMonsters.Enqueue(wave);
    }

    public void Update()
    {
        IsDone = mMonsters.Count == 0;
        if (IsDone || mData is not { } row || !HasRoom(row.iMonsterNumMax))
            return;

        mfTimePast += Time.Delta;
        var wholeSeconds = mMonsters.Peek().iTime / 1000;
        if (mfTimePast < wholeSeconds)
            return;

        foreach (var (id, count) in mMonsters.Dequeue().Monsters())
        {
            var place = ChoosePlace(row);
            var request =
                new C2SAddMonsterResource { pos = new Pos { x = (int)MathF.Round(place.X), y = (int)MathF.Round(place.Y), z = 0 } };
            request.monster.Add(new Pair { key = id, value = count });
            NetworkManager.Instance.MapProxy?.C2SAddMonsterResource(request);
        }
    }

    public void Clear()
    {
        mData = null;
        mMainPlayer = null;
        mfTimePast = 0;
        mMonsters.Clear();
    }

    static Vector2 ChoosePlace(CSVSceneSpawnMonster row)
    {
        if (row.SpawnPos.Length() >= Rotation.Smallest)
            return row.SpawnPos;

        var range = LocalData.Instance.Globals.MapRefreshMonsterSpawnRange;
        var place = Utility.Hero.GenerateRandomPosition(range[0], range[1]);
        for (var tries = 1; tries < MostTries && !LeadsToPlayer(place); tries++)
            place = Utility.Hero.GenerateRandomPosition(range[0], range[1]);
        return Utility.V3ToV2NoY(place);
    }

    /// <summary>Nobody comes from beyond the border, where the player doesn't get at him, nor from behind a fence without a gate.</summary>
    static bool LeadsToPlayer(Vector3 place) => SceneUnitContainer.MainPlayer is not MainPlayerComponent player
        || (player.KeepInland(place) == place && FarmResUtil.CanWalk(player.Position, place));

    bool HasRoom(int most)
    {
        // A reconnect puts a new player in the old one's place.
        if (mMainPlayer.Missing())
            mMainPlayer = SceneUnitContainer.MainPlayer as CharacterCombat;
        return most == NoLimit
            || (mMainPlayer is { } player && player.GetDisTargetCount() <= most && (player.TargetPool?.Count ?? 0) <= most);
    }
}

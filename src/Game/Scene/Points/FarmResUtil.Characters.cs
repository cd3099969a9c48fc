using System.Globalization;
using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class FarmResUtil
{
    const BodyLocks Upright = BodyLocks.Turn | BodyLocks.MoveY;

    const string Rising = "Effect/E_rise";

    /// <summary>Seconds that the silt takes to fall again.</summary>
    const float RisingTime = 2;

    /// <summary>How far from the player a stranger turns up.</summary>
    const float StrangerDistance = 26;

    /// <summary>Lets the monsters come that the server has added: out of the silt, which is heard.</summary>
    public static void SpawnMonsters()
    {
        if (State is not { } map)
            return;

        foreach (var monster in Drain(map, map.qSpawnMonster))
        {
            SpawnMonster(monster, monster.IsBrought, false);
            if (SceneUnitContainer.GetUnit(monster.UnitSrl) is { } unit)
            {
                CustomEffect.Show(Rising, unit.Position, RisingTime);
                PlaceSound.Play(PlaceSound.Rise, unit.Position);
            }

            Post(UIMsg.MsgCode.AddMiniMapMonsterBox, monster);
        }
    }

    /// <summary>A monster that was there all along sleeps until the player comes near.</summary>
    /// <param name="mIsSceneSpawn">It comes while the player is there.</param>
    /// <param name="mIsRoom">It has waited behind a door.</param>
    public static void SpawnMonster(FarmNetMonsterProperty info, bool mIsSceneSpawn, bool mIsRoom)
    {
        GetNearestWalkablePos(info.SpawnPos, out var place);
        if (mIsSceneSpawn)
            place = RoomNear(info.SpawnPos);
        var monster = info.RoleZombieForm is null
            ? MakeMonster<MonsterComponent>(info, place, Layers.Monster)
            : MakeMonster<PlayerMonsterComponent>(info, place, Layers.Monster);
        monster.IsSceneSpawn = mIsSceneSpawn;
        monster.InitProperty(info, info.CurHP > 0);
        if (State?.FindFoe(info.ResSrl) is { } foe)
            monster.GoOn(foe);
        monster.Name = monster.Srl.ToString(CultureInfo.InvariantCulture);
        AddUnit(monster.Srl, monster.Position);
        SceneUnitContainer.PostUnitMoved(monster, mIsSceneSpawn);
        monster.SetActive(mIsSceneSpawn || mIsRoom || SceneUnitContainer.IsInVisableQuad(monster));
    }

    /// <summary>Several who are called to one place, or out of one wall, come up beside each other.</summary>
    static Vector3 RoomNear(Vector3 position)
    {
        const int Tries = 12;
        const float Turn = 137, Spread = 0.8f;
        var place = GetWayOut(position);
        for (var i = 1; i < Tries && IsCrowded(place); i++)
            place = GetWayOut(position + Vector3.Transform(Vector3.UnitX, Rotation.Yaw(i * Turn)) * Spread * MathF.Sqrt(i));
        return place;
    }

    static bool IsCrowded(Vector3 place)
    {
        const float Shoulders = 0.8f;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i].IsAlive && mobs[i].Position.HorizonDistance(place) < Shoulders)
                return true;
        }

        return false;
    }

    public static HomeZombie SpawnHomeZombie(FarmNetMonsterProperty info)
    {
        var zombie = MakeMonster<HomeZombie>(info, info.SpawnPos, Layers.Units);
        zombie.Object.Get<RigidBody>()!.IsKinematic = false;
        zombie.InitProperty(info, true);
        zombie.SetActive(true);
        return zombie;
    }

    /// <summary>Somebody who wants the player's bag turns up near him.</summary>
    public static void SendStranger(BattleNpcProperty stranger)
    {
        if (SceneUnitContainer.MainPlayer is not { } player || FindWayIn(stranger.ResId) is not { } place)
            return;

        stranger.StartPos = place;
        var unit = CharacterSpawner.SpawnAIDrivePlayer(stranger, true);
        AddUnit(unit.Srl, stranger.StartPos);
        unit.HuntPlayer(player.Srl);
        Post(UIMsg.MsgCode.AddNpcPlayerIcon, stranger);
        Post(UIMsg.MsgCode.AddPlayerTitle, unit.Srl);
        ShowTip(stranger.HasRobbed ? "txt_stranger_stays" : "txt_stranger_comes", stranger.Name);
    }

    /// <summary>Strangers whom a lost link has interrupted, or the player who left the game, turn up once more.</summary>
    public static void SendStrangersAgain()
    {
        foreach (var stranger in State?.mNpcPlayerUnits.Values.Where(IsAwaited) ?? [])
            SendStranger(stranger);
    }

    /// <summary>Where somebody turns up whom the server has given no place: as in the fight that the player comes back to, or out of sight.</summary>
    public static Vector3? FindWayIn(long serial)
    {
        if (State?.FindFoe(serial) is { } foe)
            return foe.place;

        return SceneUnitContainer.MainPlayer is { } player ? FindWayIn(player.Position) : null;
    }

    /// <summary>
    /// A place from which somebody can come up to the player: a yard may be shut, and on some ground there is room only near by. He keeps away from
    /// those who would make the fight too hard, unless they are all around.
    /// </summary>
    static Vector3 FindWayIn(Vector3 player)
    {
        const float Nearest = 5, NearestAlone = 16, Step = 0.5f;
        var place = player;
        Vector3? guarded = null;
        for (var distance = StrangerDistance; distance > (guarded is null ? Nearest : NearestAlone); distance -= Step)
        {
            place = GetRandomWalkablePos(player, distance);
            if (place == player || !IsInland(place) || !Around.Leads(player, place, 0))
                continue;
            if (Odds.GuardOf(place) is null)
                return place;

            guarded ??= place;
        }

        return guarded ?? place;
    }

    /// <summary>Whoever goes there doesn't leave the map.</summary>
    static bool IsInland(Vector3 place) => SceneUnitContainer.MainPlayer is not MainPlayerComponent player || player.KeepInland(place) == place;

    static bool IsAwaited(BattleNpcProperty stranger) => stranger is { IsDone: false, UnitSrl: 0 };

    static T MakeMonster<T>(FarmNetMonsterProperty info, Vector3 place, int layer) where T : MonsterComponent, new()
    {
        var monster = CharacterSpawner.Make<T>("MobObj", layer, SceneDefine.MonsterNode, OnGround(place), Rotation.Yaw(info.FaceAngle));
        monster.Object.Get<RigidBody>()!.Locks = Upright;
        monster.RegisterToSceneMgr();
        info.LinkUnit(monster.Srl);
        return monster;
    }

    static void PlaceMonsters(NetFarmMapResource map)
    {
        foreach (var monster in Drain(map, map.qSpawnMonster))
        {
            if (!DistributeMonster(monster))
                SpawnMonster(monster, monster.IsBrought, false);
        }
    }

    static void PlacePeople(NetFarmMapResource map)
    {
        while (map.qNpcExchange.TryDequeue(out var goods))
            SpawnTrader(map, goods);
        if (map.NpcEvent is { NpcProperty: { } person } happening)
        {
            CharacterSpawner.SpawnFriendNpc(person, person.SpawnPos, Rotation.Yaw(person.FaceAngle), !happening.IsCompleted, true);
            Post(UIMsg.MsgCode.AddNpcEventTalk, person);
        }

        foreach (var stranger in map.mNpcPlayerUnits.Values.Where(person => person.IsDone))
        {
            var unit = CharacterSpawner.SpawnAIDrivePlayer(stranger, false);
            map.OnNpcPlayerDead(stranger.StartPos, stranger);
            Post(UIMsg.MsgCode.AddPlayerTitle, unit.Srl);
        }

        if (map.HuntingDogInfo is { } dog && map.GetRandomFarmUnit() is { } target)
            SpawnHuntingDog(dog, target.SpawnPos);
    }

    static void SpawnTrader(NetFarmMapResource map, NpcExchangeProperty goods)
    {
        if (goods.CollectData is not { } row || !LocalData.Instance.FriendNPC.ContainsKey(row.iNpcConfigID))
            return;

        var trader = new MapExchangeNpcProperty(goods.IsUnlocked, row.iNpcConfigID, null);
        goods.SetNpcUnit(CharacterSpawner.SpawnFriendNpc(trader, goods.Center, Rotation.Yaw(goods.ResData.FaceAngle), false, true).Srl);
        map.PostExchangeNpcSpawned(goods);
        Post(UIMsg.MsgCode.AddNpcEventTalk, trader);
    }

    static void SpawnHuntingDog(FriendNpcProperty info, Vector3 place)
    {
        var dog = CharacterSpawner.Make<HuntDogActor>(
            "huntdogObj", Layers.Units, SceneDefine.PetNode, OnGround(place), Quaternion.Identity);
        dog.RegisterToSceneMgr();
        info.LinkUnit(dog.Srl);
        dog.InitProperty(info, false);
        ResourceManager.Instance.LoadInstance(new CharacterLoadReq(info.ModelPath, info.AnimPath, dog.Srl));
    }
}

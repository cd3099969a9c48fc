using System.Numerics;
using Engine;
using Zell.Character;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class CharacterSpawner
{
    const int Facings = 12;

    /// <summary>A monster comes onto the map. It fetches its model itself.</summary>
    public static MonsterComponent SpawnMonster(MonsterProperty info, Vector3 startPos, Quaternion startRot, bool enableAI)
    {
        var monster = Make<MonsterComponent>("MobObj", Layers.Units, SceneDefine.MonsterNode, OnGround(GetWayOut(startPos)), startRot);
        monster.RegisterToSceneMgr();
        info.LinkUnit(monster.Srl);
        monster.InitProperty(info, enableAI);
        monster.SetActive(true);
        return monster;
    }

    /// <summary>A hostile stranger comes onto the map, facing any way.</summary>
    public static AIDrivePlayer SpawnAIDrivePlayer(BattleNpcProperty info, bool enableAI)
    {
        var facing = Rotation.Yaw(World.Current.Random.Range(0, Facings) * 360f / Facings);
        return Begin(Make<AIDrivePlayer>("battleNpc", Layers.Units, SceneDefine.NpcNode, info.StartPos, facing), info, enableAI);
    }

    public static AIDriveFriendNpc SpawnFriendNpc(
        FriendNpcProperty info, Vector3 startPos, Quaternion startRot, bool enableAI, bool mbReturnBorn)
    {
        var friend = Make<AIDriveFriendNpc>("FriendNpcObj", Layers.Units, SceneDefine.NpcNode, OnGround(startPos), startRot);
        friend.SetReturnBorn(mbReturnBorn);
        return Begin(friend, info, enableAI);
    }
}

using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>What the scenes for trying skills and monsters all do.</summary>
static class EditorScene
{
    const int MonsterHp = 100;

    public static void Wake(Component owner)
    {
        SceneDefine.InitScene();
        ResourceManager.Instance.Init(owner);
        LocalData.Instance.Initialize();
        SkillUnitPool.Instance.InitObjectPool();
    }

    public static MainPlayerComponent? SpawnAttacker(Func<NetCharacterInfo, Vector3, Quaternion, MainPlayerComponent> spawn)
    {
        if (NetData.Instance.MainPlayerData is { } player)
            return spawn(player, Vector3.Zero, Quaternion.Identity);

        MyLog.LogError("攻击者无法初始化");
        return null;
    }

    /// <summary>No server tells a monster its values here; without them it would lie dead, or fall with the first blow.</summary>
    public static void SpawnMonster(MonsterProperty monster, Vector3 place, bool thinks)
    {
        monster.Attr.MaxHP = Math.Max(monster.Attr.MaxHP, MonsterHp);
        monster.CurHP = MonsterHp;
        CharacterSpawner.SpawnMonster(monster, place, Quaternion.Identity, thinks);
    }

    public static void Follow(Component? attacker)
    {
        if (Camera.Main is not { } camera)
            MyLog.LogError("场景中需要一个有MainCamera Tag的相机作为初始相机");
        else if (attacker.Exists())
            camera.Object.Parent?.Get<CameraDriven>()?.SetViewTarget(attacker.Transform);
    }

    public static void TearDown()
    {
        SceneUnitContainer.Clear();
        SkillUnitPool.Instance.ClearObjectPool();
        ResourceManager.Instance.CleanUp();
    }
}

/// <summary>A monster to be hit: it never loses a hit point.</summary>
public sealed class MonsterPropertyEditor(int generatorId) : MonsterProperty(generatorId, null)
{
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
    }
}

/// <summary>Marks a scene in which tables are edited.</summary>
public sealed class ConfigEditorComponent;

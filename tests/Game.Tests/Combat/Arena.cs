/*
 * Gives combat tests a field, skills made in code and fighters that record what they go through. A
 * test writes skills into the static tables with Skill, spawns fighters with Friend and Foe, lets
 * one use a skill and calls Run to move time on. Afterwards it reads Hits, Notes or the fighter's
 * state. The world underneath is a PlayerWorld, whose player is moved into a corner.
 */
using System.Numerics;
using CSV;
using Engine;
using Game.Tests.Character;
using Game.Tests.State;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.Combat;

/// <summary>A flat field on which fighters note what happens to them. The main player stands aside.</summary>
sealed class Arena : IDisposable
{
    readonly PlayerWorld game = new();

    public Arena()
    {
        game.Player.UpdatePosition(new Vector3(-8, 0, -8));
        ResourceManager.Instance.Init(game.Player);
        SkillUnitPool.Instance.InitObjectPool();
        // Without a pause between hit reactions, blows that follow closely on each other can be
        // tested.
        Tables.Globals.HitActTriggerCD = 0;
        World.Frames();
    }

    public static LocalData Tables => LocalData.Instance;

    public TestWorld World => game.World;

    public PathGrid Grid => game.Grid;

    /// <summary>A skill of a second that is locked for 0.4, with a group of its own.</summary>
    public static CSVSkill Skill(int id, params CSVEvtBullet[] bullets)
    {
        Tables.SkillMains[id] = new() { iSkillID = id, iListSubSkills = [id] };
        var skill = Tables.Skills[id] = new() { iSkillID = id, fSkillTotalTime = 1, fCtrlLimitTime = 0.4f, fComboTime = 0.5f, fDamage = 1 };
        foreach (var bullet in bullets)
        {
            // The count is read before the bullet is added, so skill 2 gets bullets 20, 21 and so
            // on. An eleventh bullet would take the first number of the next skill.
            bullet.iBulletID = id * 10 + skill.iListBullets.Count;
            Tables.EvtBullets[bullet.iBulletID] = bullet;
            skill.iListBullets.Add(bullet.iBulletID);
        }

        // This is the row that lies in the table, so a test may still change it, for instance its
        // fDamage.
        return skill;
    }

    /// <summary>Somebody on the player's side, in the middle of the field and looking along z.</summary>
    public static Fighter Friend(params int[] groups) => Spawn(Vector3.Zero, false, groups);

    public static Fighter Foe(float x, float z) => Spawn(new Vector3(x, 0, z), true, []);

    /// <summary>
    /// Rounds to whole frames, so 0.1 seconds at 60 are 6 frames even if the product falls just
    /// short.
    /// </summary>
    public void Run(float seconds, float rate = 60) => World.Frames((int)MathF.Round(seconds * rate), 1 / rate);

    public void Dispose() => game.Dispose();

    static Fighter Spawn(Vector3 place, bool isFoe, int[] groups)
    {
        var item = new SceneObject("fighter");
        item.Transform.Position = place;
        var fighter = item.Add<Fighter>();
        // Must be set before registering, which picks the mobs or the friends by it.
        fighter.IsFoe = isFoe;
        fighter.RegisterToSceneMgr();
        var info = new NetCharacterInfo(0, new() { roleId = StateWorld.Role, curHP = 100, playerName = "", roleEquips = new() });
        fighter.InitProperty(info, false);
        fighter.OnModelLoaded(Bodies.Make(), Bodies.Clips("stand*", "move*", "dead", "skill_a", "skill_b"), "");
        // Replaces the skill manager with one for the given groups; with none given, the fighter
        // has no skills of its own.
        fighter.SkillMgr = new SkillMgrAI(fighter, groups);
        return fighter;
    }

    public sealed class Fighter : CharacterPlayer
    {
        public bool IsFoe { get; set; }

        public List<string> Notes { get; } = [];

        public int Hits { get; private set; }

        public override void RegisterToSceneMgr() =>
            mnSceneSrl = IsFoe ? SceneUnitContainer.RegisterMob(this) : SceneUnitContainer.RegisterFriendPlayer(this);

        /// <summary>
        /// Takes the place of the base method, which is not called, and so does OnSkillEnd.
        /// </summary>
        public override void OnSkillCasted(int skillId) => Notes.Add($"cast{skillId}");

        public override void OnSkillEnd(int skillId, bool bForceCancel) => Notes.Add($"{(bForceCancel ? "cancel" : "end")}{skillId}");

        public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
        {
            // Counted before the base method deals with the hit, so a blow counts even if it
            // changes nothing.
            Hits++;
            base.OnAttacked(attackerProp, bulletCenter);
        }
    }
}

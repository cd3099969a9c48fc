using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character.Battle.Player.Hero;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class HeroComponent
{
    /// <summary>Metres from the player at which an enemy brings the heroes to his side, when they attack and when they defend.</summary>
    const float AidRange = 4.5f, DefendRange = 2.5f;

    /// <summary>Metres from the player within which the heroes help him against somebody whom he shoots at.</summary>
    const float Backing = 8;

    /// <summary>Seconds until he says such a thing again, and in which two heroes don't speak at once.</summary>
    const double Silence = 45, Word = 4;

    /// <summary>The part of his health below which he says that he is hurt.</summary>
    const float Hurt = 0.4f;

    const int Gun = 1;

    readonly Dictionary<string, double> spoken = [];
    double lastWord = double.NegativeInfinity;

    SkillMgrAI? mySkillMgr;

    public HeroComponent()
    {
        Watch = new BlowWatch(this);
        Footing = new Footing(this);
    }

    /// <summary>What he sees coming.</summary>
    public BlowWatch Watch { get; }

    /// <summary>Where he stands in a fight.</summary>
    public Footing Footing { get; }

    /// <summary>The player plays dead. Nobody gives him away by fighting over him.</summary>
    public static bool IsPlayerLying => SceneUnitContainer.MainPlayer is CharacterCombat { IsFakingDeath: true };

    /// <summary>How far from his place and from the player he fights.</summary>
    public float FightRadius => Property.Data?.fListFollowPlayerDistance is [var radius, ..] ? radius : 0;

    /// <summary>He fights from afar.</summary>
    public bool HasGun => Property.EquipedWeapon is { Raw.iWeaponType: Gun };

    public int SaveSkillId => Property.Data?.iSaveSkill ?? 0;

    /// <summary>
    /// The enemy whom he can reach or, failing that, the one who is upon the player. Round a wall he only goes for somebody near the player. While
    /// the player plays dead he only minds who is after him.
    /// </summary>
    public override int GetCombatTargetSrl(HashSet<int>? exception)
    {
        if (IsPlayerLying)
            return FindPursuer();

        var own = SceneUnitContainer.GetUnit<CharacterCombat>(base.GetCombatTargetSrl(exception));
        if (own is not null && !AttackCheck.IsWalledOff(this, own))
            return own.Srl;
        if (SceneUnitContainer.MainPlayer is not CharacterCombat player)
            return 0;

        var isDefending = NetData.Instance.HeroData?.AtkState1 == EHeroAtkState1.DefendAttack;
        if (player.TargetPool?.Choose(isDefending ? DefendRange : AidRange) is { } nearest && exception?.Contains(nearest.UnitSrl) != true)
            return nearest.UnitSrl;
        if (!isDefending && player is MainPlayerComponent { IsFighting: true, mnCurrentTargetSrl: var shotAt } && exception?.Contains(shotAt) != true
            && SceneUnitContainer.GetUnit<CharacterCombat>(shotAt) is { IsAlive: true } prey
            && prey.Position.HorizonDistance(player.Position) <= Backing)
            return shotAt;

        // Somebody great gets at the player from where he isn't upon him.
        if (Danger.FindPursuer(Backing) is MonsterComponent { myProperty.IsGreat: true, Srl: var hunter } && exception?.Contains(hunter) != true)
            return hunter;

        return own is not null && own.Position.HorizonDistance(player.Position) <= FightRadius ? own.Srl : 0;
    }

    int FindPursuer()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent { IsAlive: true, IsInBattle: true } mob && mob.mnLockedTargetSrl == Srl)
                return mob.Srl;
        }

        return 0;
    }

    /// <summary>Lets him say something of his own that suits an occasion, unless he has done so a moment ago.</summary>
    public void Speak(string occasion) => Speak(occasion, $"txt_hero_{occasion}_{Property.Data?.iID}");

    void Speak(string occasion, string key)
    {
        if (Dismiss || Time.Now < spoken.GetValueOrDefault(occasion)
            || SceneUnitContainer.Heros.Any(static hero => hero is HeroComponent other && Time.Now - other.lastWord < Word))
            return;

        spoken[occasion] = Time.Now + Silence;
        if (CharacterSpawner.Say(Srl, LocalData.Instance.GetString(key), mustSpeak: false))
            lastWord = Time.Now;
    }

    /// <summary>Some of those whom he has to strike were his colleagues.</summary>
    public void SpeakTo(CharacterCombat foe)
    {
        var occasion = $"knew_{Property.Data?.iID}_{(foe.CProperty as MonsterProperty)?.CsvGenerator?.iID}";
        if (LocalData.Instance.HasString($"txt_hero_{occasion}"))
            Speak("knew", $"txt_hero_{occasion}");
    }

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        base.OnAttacked(attackerProp, bulletCenter);
        if (IsAlive && Property.CurHP < Hurt * Property.Attr.MaxHP)
            Speak("hurt");
    }

    /// <summary>Whether a wall keeps his blows from somebody.</summary>
    public bool IsWalledOffFrom(ISceneUnit unit) =>
        !GeometryExtensions.CanMoveAmount((unit.Position - Position).HorizonDirection(), Position, GeometryExtensions.OverLowThings);

    /// <summary>Goes towards a unit that a skill doesn't reach. Answers whether a way was asked for.</summary>
    public bool TryMove2Atk(int targetSrl, int skillId)
    {
        mnCurrentTargetSrl = targetSrl;
        return targetSrl > 0 && SceneUnitContainer.GetUnit(targetSrl) is { } unit && !SafeZone.IsInSafeZone(unit.Position)
            && (unit.Position.HorizonDistance(Position) > HeroProperty.GetMaxSkillRange(skillId) || IsWalledOffFrom(unit))
            && MoveTo(unit.Position, EAIMoveType.TaskGuide);
    }

    public bool IsSkillReady(int skillId) => mySkillMgr?.CanUseSkillGroup(skillId) == true;

    public override bool UseSkill(int id) => mySkillMgr?.UseSkillGroup(id) ?? base.UseSkill(id);

    /// <summary>Lowers his weapon after a fight.</summary>
    public void StandEasy()
    {
        IsInBattle = false;
        AnimController?.OnRefreshLoopState();
    }

    public override AttackProperty CreateAttackProp() => base.CreateAttackProp() with { inMapSrl = Property.NetSrl };

    /// <summary>Nobody goes after a hero who is on his way home.</summary>
    public override bool CheckUnableAttack() => Dismiss;

    public override void OnSkillCasted(int skillId)
    {
        base.OnSkillCasted(skillId);
        if (skillId == SaveSkillId && SkillMgr?.RunningSkill is { } skill && SceneUnitContainer.GetUnit(mnRescureTargetNetSN) is not null)
            Post(UIMsg.MsgCode.StartRealtimMapRescure, mnSceneSrl, skill.Data.fSkillTotalTime);
    }

    public override void OnSkillEnd(int skillId, bool bForceCancel)
    {
        base.OnSkillEnd(skillId, bForceCancel);

        // He takes his time from blow to blow.
        mySkillMgr?.Rest();
        if (skillId != SaveSkillId || mnRescureTargetNetSN < 1)
            return;

        var patient = SceneUnitContainer.GetUnit<CharacterPlayer>(mnRescureTargetNetSN);
        var patientId = (patient as HeroComponent)?.Property.NetSrl ?? 0;
        if (bForceCancel)
            patient?.mnRescurerNetSN = 0;
        else if (patient is not null)
            NetworkManager.Instance.MapProxy?.C2SHeroTreat(new C2SHeroTreat { srcId = Property.NetSrl, targetId = patientId });
        mnRescureTargetNetSN = 0;
        Post(UIMsg.MsgCode.StopRealtimMapRescure);
        FSM?.Switch(EHeroState.Idle);
    }

    protected override SkillManager? CreateSkillMgr() =>
        mySkillMgr = HasAnimations ? new SkillMgrAILocal(this, [.. Property.UnlockSkillList, SaveSkillId]) : null;
}

using System.Numerics;
using Engine;
using Zell.AI;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A stranger who wants the player's bag. He is filed with the monsters, but crouching doesn't fool him.</summary>
public sealed class AIDrivePlayer : AIDriveHuman
{
    /// <summary>Metres from the player at which he says what he wants, and the part of his health below which he thinks it over.</summary>
    const float Earshot = 11, Doubt = 0.4f;

    const int FramesBetweenLooks = 15;

    /// <summary>What he has said already.</summary>
    readonly HashSet<string> said = [];

    /// <summary>He has brought the main player down, and minds him no more unless the player strikes him.</summary>
    bool hasWon;

    /// <summary>The serial of whom he is after; 0 for nobody.</summary>
    public int mnLockedTargetSrl => Mind?.LockedSrl ?? 0;

    protected override bool NeedsClearLine => mnLockedTargetSrl == 0;

    BattleNpcProperty? Stranger => CProperty as BattleNpcProperty;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterMob(this);

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        mUsableSkill.AddRange(Stranger?.aiData?.iListSkills.Where(skill => skill != playerProperty!.AtkSkillID) ?? []);
        mUsableSkill.Add(playerProperty!.AtkSkillID);
        mTargetPool = new TargetResult(EFaction.Monster, this);
        InitAIProperty(p as IAIData, enableAI);
        if (Stranger is { } stranger)
            NetUnitMapping.AddUnit(stranger.ResId, mnSceneSrl);
    }

    public override AttackProperty CreateAttackProp() => base.CreateAttackProp() with { inMapSrl = Stranger?.ResId ?? 0 };

    public override bool MoveTo(Vector3 position, EAIMoveType moveType)
    {
        StepOntoOpenGround();
        return base.MoveTo(position, moveType);
    }

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        hasWon &= attackerProp.ownerSrl != SceneUnitContainer.MainPlayer?.Srl;
        Mind?.OnAttacked(ref attackerProp);
        base.OnAttacked(attackerProp, bulletCenter);
        if (IsAlive && playerProperty is { } health && health.CurHP < Doubt * health.Attr.MaxHP)
            Say("hurt");
    }

    /// <summary>He has come for the main player, and knows where he is. Whoever has robbed him already only stands about.</summary>
    public void HuntPlayer(int srl)
    {
        hasWon = Stranger is { HasRobbed: true };
        if (!hasWon)
            Mind?.HuntPlayer(srl);
    }

    /// <summary>The main player is down: the stranger goes his way, and isn't there when somebody helps the player up.</summary>
    public void OnPlayerDown()
    {
        hasWon = true;
        Say("wins");
        ClearHatredNGoBornPos();
    }

    /// <summary>The main player lies there as if dead. The stranger takes something out of his pockets, and has what he came for.</summary>
    public void SearchPockets()
    {
        if (hasWon || Stranger is not { } stranger)
            return;

        hasWon = true;
        Say("wins");
        NetworkManager.Instance.MapProxy?.PBRanomNpcAppearRequest(new() { searcher = stranger.ResId });
    }

    /// <summary>The player has taken something from him.</summary>
    public void OnTakeOffItem(int itemId)
    {
        if (Stranger?.OnRipOffItem(itemId) == true)
            SnycAppearance();
    }

    /// <summary>Takes the main player for dead, lets go of him and walks away.</summary>
    public void ClearHatredNGoBornPos() => Mind?.LeaveMainPlayer();

    protected override SkillManager? CreateSkillMgr() => HasAnimations ? new SkillMgrStranger(this, AIUsableSkillIds) : null;

    /// <summary>His mind looks around for him. In between, the entry that it has chosen would come to mean whoever is nearer.</summary>
    protected override void UpdateCombat()
    {
    }

    /// <summary>He keeps to whom he has locked on to, but leaves anybody for the main player.</summary>
    protected override void ChooseTarget(Mind mind, TargetResult pool)
    {
        var main = SceneUnitContainer.MainPlayer;
        TargetResult.Target? locked = null, nearest = null, player = null;
        for (var i = 0; i < pool.Count; i++)
        {
            var entry = pool.Targets[i];
            locked = entry.UnitSrl == mind.LockedSrl ? entry : locked;
            if (entry.Distance >= mind.Row.fEyeSight)
                continue;

            nearest ??= entry;
            player = entry.UnitSrl == main?.Srl ? entry : player;
        }

        if (hasWon || main is CharacterPlayer { IsAIInvisible: true })
        {
            nearest = nearest == player ? null : nearest;
            player = null;
        }
        var choice = locked is null ? nearest : player ?? locked;
        mind.LockOn(choice, choice == player);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Frame % FramesBetweenLooks == 0 && IsAlive && SceneUnitContainer.MainPlayer is { IsAlive: true } player
            && player.Position.HorizonDistance(Position) < Earshot && (hasWon || mnLockedTargetSrl == player.Srl))
            Say(Stranger is { HasRobbed: true } ? "stays" : "comes");
    }

    protected override void OnCharacterDead()
    {
        base.OnCharacterDead();
        Say("falls");
        Post(CharacterMsg.MsgCode.UnLockedByMonster, mnSceneSrl);
        if (Stranger is { } stranger)
            NetData.Instance.FarmMapResource?.OnNpcPlayerDead(
                mBodyCenterT is { } bone ? GetExtendHeigth(bone.Position) : Position, stranger);
    }

    protected override void OnObjDestroy()
    {
        if (Stranger is { } stranger && NetUnitMapping.GetUnitSrl(stranger.ResId) == mnSceneSrl)
            NetUnitMapping.RemoveUnit(mnSceneSrl);
        base.OnObjDestroy();
    }

    void Say(string topic)
    {
        if (said.Add(topic))
            SmallTalk.Current.Speak(this, topic);
    }
}

using System.Numerics;
using BT;
using CSV;
using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Zell.AI;

/// <summary>What every character keeps that thinks for itself: its tree, its blackboard, where it began and whom it is after.</summary>
public sealed class Mind
{
    /// <summary>Seconds in which the pellets of one shot arrive.</summary>
    const double Volley = 0.3;

    readonly CharacterCombat owner;
    readonly Pursuit pursuit;
    readonly Retreat retreat;

    /// <summary>Where the owner goes back to once he is after nobody, wherever a fight has made him settle.</summary>
    readonly Vector3 home;
    double mfLastTargetUpdateTime;

    /// <summary>When a blow last came as a surprise.</summary>
    double lastSurprise = double.NegativeInfinity;

    /// <summary>Starts a tree where its owner stands.</summary>
    public Mind(CSVMonsterAI row, MonsterBTTree tree)
    {
        Row = row;
        Tree = tree;
        owner = tree.Owner;
        home = owner.Position;
        BornPos = home;
        pursuit = new Pursuit(owner, BornPos, row.fChaseRange);
        retreat = new Retreat(owner, row.fEyeSight);
        tree.Start();
    }

    public CSVMonsterAI Row { get; }

    public BTTree Tree { get; }

    public Database Board => Tree.database;

    public Vector3 BornPos { get; private set; }

    /// <summary>The serial of whom the character has locked on to; 0 for nobody.</summary>
    public int LockedSrl { get; set; }

    /// <summary>Only those lock on who attack of their own accord.</summary>
    public bool Locks => Tree is ActiveMonsterBTTree;

    /// <summary>
    /// Whoever is after somebody stands still while a panel hides the world. Else he would walk up unseen, and strike when it closes.
    /// </summary>
    public bool IsHalted => IsWorldHeld && owner.IsAlive && Board.GetTarget() is not null;

    /// <summary>
    /// A panel hides the world, or a question waits for its answer: whoever fights stands still, unless the player has guests who fight on.
    /// </summary>
    internal static bool IsFightHeld => (PlayerCamera.IsSwitchedOff || Voices.Current.IsHeard(Voice.Question)) && !UdpUnitWrapper.HasCompany;

    /// <summary>
    /// The player can't look out for himself: he sees no fight, he reads what the guide says, or he has just come back into one.
    /// </summary>
    internal static bool IsWorldHeld => IsFightHeld || Respite.Current is { IsReading: true } or { IsBack: true };

    /// <summary>Refreshes the owner's pool of targets if the time has come.</summary>
    /// <param name="needsClearLine">Leaves out whom the ground keeps the owner from.</param>
    public bool LookAround(bool needsClearLine)
    {
        if (owner.TargetPool is not { } pool || Time.Now - mfLastTargetUpdateTime < Row.fTargetUpdateInterval)
            return false;

        mfLastTargetUpdateTime = Time.Now;
        if (retreat.GoesOn())
            return false;

        // A dog keeps to his master, however far that is from the kennel.
        if (Locks && pursuit.IsGivenUp(LockedSrl))
        {
            if (LockedSrl != 0)
                GoHome();
            return false;
        }

        pool.Update(needsClearLine, owner.BuffMgr?.TauntUnitSrl ?? 0);
        return true;
    }

    /// <summary>Goes for a target from now on, or for nobody, and tells the main player when that is news.</summary>
    public void LockOn(TargetResult.Target? target, bool isMainPlayer)
    {
        var srl = target?.UnitSrl ?? 0;
        if (srl != LockedSrl && Locks)
        {
            LockedSrl = srl;
            if (target is null && BornPos != home)
                Settle(home);
            var isHunted = target is not null && isMainPlayer;
            Post(isHunted ? CharacterMsg.MsgCode.LockedByMonster : CharacterMsg.MsgCode.UnLockedByMonster, owner.Srl);
        }

        Board.SetTarget(target);
    }

    /// <summary>
    /// Takes a blow: one from the locked target comes as no surprise, but for the pellets of a shot that was one. The main player's turns the owner
    /// against him. Whoever has taken the player for dead isn't kept there by a companion's last blow.
    /// </summary>
    /// <returns>Whether the owner looks for whoever it was, however far off: the main player, on whom he has locked, or a companion.</returns>
    public bool OnAttacked(ref AttackProperty attack)
    {
        var expectsIt = attack.ownerSrl == LockedSrl || IsFighting(attack.ownerSrl);
        if (!expectsIt && attack.crouching)
            lastSurprise = Time.Now;
        attack.crouching &= Time.Now - lastSurprise < Volley;
        if (HeroComponent.IsPlayerLying && retreat.GoesOn() && SceneUnitContainer.GetUnit(attack.ownerSrl) is HeroComponent)
            return false;

        pursuit.Rouse();
        retreat.End();
        if (!Locks || !owner.IsAlive)
            return false;
        if (attack.ownerSrl != SceneUnitContainer.MainPlayer?.Srl)
            return SceneUnitContainer.GetUnit(attack.ownerSrl) is HeroComponent;

        // Else a player beyond the end of his chase could shoot him without an answer, and one who follows him home could beat him all the way.
        var isFar = owner.Position.HorizonDistance(BornPos) > Row.fChaseRange || !pursuit.IsNearHome(SceneUnitContainer.MainPlayer.Position);
        if (isFar)
            Settle(owner.Position);
        if (isFar || (owner is IAIMoveable walker && BTActionMove.WalksAnyhow(walker, EAIMoveType.Return)))
            owner.ForceStop();

        HuntPlayer(attack.ownerSrl);
        return true;
    }

    /// <summary>The owner sees somebody, or has struck at the player a moment ago. Those who visit a home lock on to nobody.</summary>
    bool IsFighting(int srl)
    {
        const double Moment = 8;
        return Board.GetTarget()?.UnitSrl == srl || (srl == SceneUnitContainer.MainPlayer?.Srl && Board.ContainsData(Slots.LastBlow)
            && Time.Now - Board.GetData<double>(Slots.LastBlow) < Moment);
    }

    /// <summary>Goes for the main player, whether or not the owner sees him.</summary>
    public void HuntPlayer(int srl)
    {
        LockedSrl = srl;
        pursuit.Renew();
        retreat.End();
        Post(CharacterMsg.MsgCode.LockedByMonster, owner.Srl);
    }

    public void OnMoved(Vector3 position) => Board.SetData(Slots.Dis2Root, position.HorizonDistance(BornPos));

    /// <summary>Lets go of the target and walks back to where the character began.</summary>
    public void GoHome()
    {
        owner.IsInBattle = false;
        Forget();
        owner.MoveTo(BornPos);
    }

    /// <summary>Whoever is after nobody, and comes upon the main player as he plays dead, takes him for dead, too.</summary>
    public void FindMainPlayer()
    {
        if (Locks)
            retreat.Find(BornPos);
    }

    /// <summary>Takes the main player for dead and leaves him lying. Those who hunt nobody just go home.</summary>
    public void LeaveMainPlayer()
    {
        GoHome();
        if (Locks && SceneUnitContainer.MainPlayer is { } player)
            retreat.Begin(player.Position, BornPos);
    }

    /// <summary>Lets go of the target. The main player is told, or he would feel hunted for good.</summary>
    public void Forget()
    {
        LockOn(null, false);
        owner.SkillMgr?.ForceStopSkill();
    }

    /// <summary>From now on the owner's chases begin at another place.</summary>
    void Settle(Vector3 place)
    {
        BornPos = place;
        Board.SetData(Slots.BornPos, place);
        OnMoved(owner.Position);
        pursuit.Settle(place);
    }
}

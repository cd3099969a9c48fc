/*
 * Applies what the network tells of another player's fight to his character, and lets the player
 * help him up. The OnNet methods start his skills, change his health through NetInfo or BuffMgr,
 * and lead him into near death or, through OnRescured, out of it. UpdateRescure watches how near
 * the player is and passes that to OfferRescue, where mbRescureSent pairs each offer with its
 * withdrawal. When no help can come any more, OnCharacterDead ends the offer. FindFallen and
 * FindHurt search the friendly players for the nearest who needs something.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Zell.Character;

partial class NetPawn
{
    /// <summary>In radii of his collider, from his middle to the helper's: one step lies between the two.</summary>
    const float RescueReach = 4;

    /// <summary>Metres within which somebody is beside the player.</summary>
    const float StepsAside = 5;

    /// <summary>Milliseconds. Somebody who falls while he is weak dies at once, but the clocks of others may be behind.</summary>
    const long LeastTimeToHelp = 1000;

    static readonly Color rescueColor = new(0.88f, 0.29f, 0.17f);

    /// <summary>Points from the edge of the screen to where he lies.</summary>
    PosMarker? mRescureMarker;

    /// <summary>The player is offered to help this one up.</summary>
    bool mbRescureSent;

    /// <summary>
    /// Hangs on him from near death until rescue or death. The field keeps its reference after
    /// Destroy, so ask it with Exists or OrNull.
    /// </summary>
    SceneObject? mRescureSign;
    /// <summary>
    /// Made at the first offer and then only switched on and off.
    /// </summary>
    SceneObject? mRescureGroundFocus;

    /// <summary>The player can help him up.</summary>
    public bool CanBeHelped => IsFriendly && IsDown;

    /// <summary>The player stands at him while he is down.</summary>
    public bool IsWithinReach => mbRescureSent;

    /// <summary>He is one of those on the player's list.</summary>
    public bool IsPlayersFriend => NetInfo is { IsPlayersFriend: true };

    /// <summary>The nearest who can be helped up, and lies within so many metres; null for nobody.</summary>
    public static NetPawn? FindFallen(Vector3 place, float reach)
    {
        NetPawn? nearest = null;
        var others = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < others.Count; i++)
        {
            // The "is var" part is always true and only names the distance. Reach shrinks to the
            // best distance so far: from 5, somebody at 4 is taken, at 4.5 refused, at 3 taken. Of
            // two equally near, the first stays.
            if (others[i] is not NetPawn { CanBeHelped: true } other || other.Position.HorizonDistance(place) is var distance && distance >= reach)
                continue;

            nearest = other;
            reach = distance;
        }

        return nearest;
    }

    /// <summary>
    /// Of those who stand beside the player on his side, with wounds that want dressing, the nearest; null for nobody.
    /// </summary>
    /// <param name="areComrades">Looks for those whom he can dress. Else for all others.</param>
    /// <param name="gain">What a dressing heals.</param>
    /// <param name="reach">Metres within which one stands beside him.</param>
    public static NetPawn? FindHurt(bool areComrades, int gain, float reach = StepsAside)
    {
        // Without a living player there is no place to measure from.
        if (SceneUnitContainer.MainPlayer is not { IsAlive: true, Position: var place })
            return null;

        NetPawn? nearest = null;
        var others = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < others.Count; i++)
        {
            // Health above 0 leaves out the fallen, whom FindFallen looks for. With 70 of 100
            // left, IsMissed compares the gain with the missing 30.
            if (others[i] is NetPawn { NetInfo: { CurHP: > 0 } info, IsFriendly: true } other
                && info.IsComrade == areComrades
                && SupplyRule.IsMissed(gain, (int)info.Attr.MaxHP - info.CurHP)
                && other.Position.HorizonDistance(place) is var distance && distance < reach)
            {
                nearest = other;
                reach = distance;
            }
        }

        return nearest;
    }

    /// <summary>Help can still come.</summary>
    bool IsDown => NetInfo is { IsNearDeathState: true, DeadWaitTime: > 0 };

    /// <summary>
    /// Without NetInfo he counts as no friend.
    /// </summary>
    internal bool IsFriendly => NetInfo is { Faction: EFaction.Player };

    /// <summary>
    /// Guards the messages that need a body to show them. The ActionResult overload of
    /// OnNetSkillAttacked does without it and asks only for NetInfo, so health is kept up even for
    /// somebody unseen.
    /// </summary>
    bool CanAct => IsAlive && mbShow && IsVisible && AnimController is not null;

    public override bool UseSkill(int id) => SkillMgr?.UseSkill(id) == true;

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        if (!IsAlive || !IsVisible || NetInfo is null || IsSheltered)
            return;

        IsInBattle = true;
        // Only the hits of this game's own player are reported. No health is taken here; that
        // follows from the OnNet messages.
        if (attackerProp.ownerSrl == SceneUnitContainer.MainPlayer?.Srl)
            NetworkManager.Instance.PushCacheHitProto(attackerProp, CreateDefenderProp(), bulletCenter);
    }

    public void OnNetSkillStart(S2CUdpBroadcastUseSkill ret)
    {
        if (!CanAct)
            return;

        // Looked up before he is placed or turned, so an unknown skill leaves him untouched.
        if (!LocalData.Instance.Skills.TryGetValue(ret.skillid, out var skill))
        {
            MyLog.LogWarning($"Another player casts the unknown skill {ret.skillid}");
            return;
        }

        // A skill that allows walking doesn't put him elsewhere or stop him; his movement goes on
        // beneath it.
        if (skill.iCanMove == 0)
            StandAt(ret.pos);
        TurnDir(ret.dir, 0);
        UseSkill(ret.skillid);
    }

    public void OnNetSkillStart(UdpSkillInfo info)
    {
        if (!CanAct)
            return;

        // Direction and place come before the skill, so that it starts from where the caster
        // stood. Unlike the overload above, this one places him for every skill.
        TurnDir(NetUtility.ToVec(info.direction), 0);
        StandAt(NetUtility.ToVec(info.position));
        UseSkill(info.skillID);
    }

    public void OnNetSkillAttacked(ActionResult actionResult, int atkerUnitSrl)
    {
        if (NetInfo is not { } property)
            return;

        if (AnimController is null)
            MyLog.Log("多人本其他玩家收到ActionResult，但是AnimContrller为空？");
        // Read before the damage is applied, which changes CurHP; afterwards a rescue couldn't be
        // told from an ordinary hit.
        var wasDown = property.CurHP == 0;
        if (BuffMgr is { } buffs)
            buffs.OnNetAttacked(actionResult, atkerUnitSrl);
        else
            property.OnDamage(-actionResult.damage, 0, 0, false, 0);
        // Comes after the result is applied, as the hit may have brought a buff that forbids
        // skills or walking.
        ObeyBuffs();
        // The hp in the result decides, not the sum worked out here: 0 begins near death, and more
        // than 0 after a 0 is a rescue.
        if (actionResult.hp == 0)
            property.OnNetEnterNearDeath(actionResult.deathTime);
        else if (wasDown)
            OnRescured(actionResult.hp);
    }

    public void OnNetSkillAttacked(UdpSkillAttackResult ret, int atkUnitSrl)
    {
        if (!CanAct)
            return;

        // This message brings place, direction and buffs; he is put there directly, without a
        // glide.
        Transform.Position = NetUtility.ToVec(ret.defPosition);
        TurnDir(NetUtility.ToVec(ret.defDirection), 0);
        BuffMgr?.OnNetAttacked(ret, atkUnitSrl);
        ObeyBuffs();
    }

    public void OnNetPlayerInfoUpdateNoti(ProtoPlayerInfo info)
    {
        if (NetInfo is not { } property)
            return;

        MyLog.Log($"OnNetPlayerInfoUpdateNoti : {info.curHP}");
        // Must be read before UpdatePlayerInfo overwrites the health. Down at 0 with 40 in the
        // message is a rescue.
        var wasDown = property is { CurHP: < 1, IsNearDeathState: true };
        property.UpdatePlayerInfo(info);
        if (wasDown && info.curHP > 0)
        {
            MyLog.Log($"OnNetPlayerInfoUpdateNoti OnRescured={info.curHP}");
            OnRescured(info.curHP);
        }
        else if (info.curHP == 0)
        {
            MyLog.Log("OnDeath : ");
            property.OnDeath();
            OnNetEnterNearDeath();
        }

        SnycAppearance();
    }

    public void OnNetUpdateHp(int curHp)
    {
        if (NetInfo is not { CurHP: var before } property)
            return;

        // A loss is positive: from 80 to 50 gives 30, from 50 to 80 gives -30, which is shown as
        // healing.
        var damage = before - curHp;
        MyLog.Log($"OnNetUpdateHp prevHp={before} damage={damage}");
        // From 0 upwards he has to be stood up again, which OnDamage alone wouldn't do.
        if (curHp >= 1 && before == 0)
            OnRescured(curHp);
        else
            property.OnDamage(damage, 0, 0, false, 0);
        var kind = damage < 0 ? UIFloatTextMsg.EUITextMsgCode.Healing : UIFloatTextMsg.EUITextMsgCode.Damage;
        if (damage != 0)
            WyxGameService.messageBus.Post(BuffManager.CreateDamageDisplay(this, damage, kind));
    }

    public void OnNetEnterNearDeath()
    {
        if (!IsCrawling)
            return;

        AnimController?.OnIdleStateSwitch();
        // No sign for somebody with 800 milliseconds left. One that already hangs ends the method
        // too, so a repeated message doesn't repeat the tip.
        if (!IsFriendly || NetInfo is not { DeadWaitTime: > LeastTimeToHelp } fallen || mRescureSign.Exists())
            return;

        mRescureSign = Hang(PathDef.RescureSign);
        // The side is reckoned from the player towards the fallen. The name is escaped because the
        // tip reads markup.
        if (SceneUnitContainer.MainPlayer is { IsAlive: true } player)
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.Format(
                "txt_near_death_friend", Markup.Escape(fallen.Name), NetZWaveState.NameOf(NetZWaveState.SideTowards(Position - player.Position))), true);
    }

    public void OnRescured(int curHp)
    {
        NetInfo?.Rescured(curHp);
        AnimController?.ResumeIdle(0);
        // Undoes OnCharacterDead, which switches the collider off in each frame while he is down.
        SetCollider(true);
        mbDeadEvtCalled = false;
        mRescureSign.OrNull()?.Destroy();
    }

    /// <summary>Runs in every frame while he is down.</summary>
    protected override void OnCharacterDead()
    {
        SetCollider(false);
        // While help can come only the collider is off. Clothes, base death and the end of the
        // offer wait until the time has run out.
        if (IsDown)
            return;

        if (IsPlayersFriend && NetData.Instance.MainPlayerData is { IsSyncMap: true, CurMapCfg: { } map })
            NetData.Instance.FriendFallenAt = new FallenPlace(map.sMapRes, Position);
        NetInfo?.UnWearAll();
        SnycAppearance();
        base.OnCharacterDead();
        mRescureSign.OrNull()?.Destroy();
        EndRescue();
    }

    void StandAt(Vector3 place)
    {
        // Takes the height from the ground, then stops, so that an unfinished move doesn't carry
        // him off again.
        Transform.Position = GetExtendHeigth(place);
        OnStop();
    }

    void ObeyBuffs()
    {
        // Without a buff manager neither pattern matches, and nothing is forbidden.
        if (BuffMgr is { IsAllowSkill: false })
            SkillMgr?.ForceStopSkill();
        if (BuffMgr is { IsAllowMove: false })
            OnStop();
    }

    SceneObject? Hang(string path)
    {
        var sign = BuiltIn.Load<Template>(path)?.Instantiate(Object);
        // Takes his layer, so that the sign is drawn along with him.
        sign?.SetLayers(Object.Layer);
        return sign;
    }

    void UpdateRescure()
    {
        if (!IsFriendly || SceneUnitContainer.MainPlayer is not { } player)
            return;

        // With a collider radius of 0.4 the reach is 1.6 metres. IsDown comes first because it
        // also proves that NetInfo isn't null.
        OfferRescue(IsDown && Position.HorizonDistance(player.Position) < RescueReach * NetInfo!.ColliderRadius);
        var isSought = IsDown && player.IsAlive && !Tools.IsInViewport(Position);
        // Made when first needed and kept; later it is only told a place, or null when nobody has
        // to be sought.
        if (isSought && mRescureMarker is null && UIManager.Instance is { Root: { } root } ui)
            mRescureMarker = MakeMarker(root, ui.UICamera);
        mRescureMarker?.Follow(isSought ? Position : null);
    }

    PosMarker MakeMarker(SceneObject root, Camera? camera)
    {
        var marker = PosMarker.InField(root, camera, rescueColor, "UI/Texture/ItemIcon/medical-pack");
        marker.onClicked = () => Post(UIMsg.MsgCode.WalkToPlace, this);
        return marker;
    }

    void OfferRescue(bool isNear)
    {
        // May be called in every frame, since only a change sends a message.
        if (isNear == mbRescureSent)
            return;

        // Set before the posts, so that their handlers find IsWithinReach up to date.
        mbRescureSent = isNear;
        if (isNear)
        {
            Post(UIMsg.MsgCode.CloseToCollectPoint, new NetRescureInfo(mnSceneSrl));
            mRescureGroundFocus ??= Hang(PathDef.GroundFocus);
        }
        else
        {
            Post(UIMsg.MsgCode.FarFromRescure, mnSceneSrl);
        }

        mRescureGroundFocus.OrNull()?.SetActive(isNear);
    }

    void EndRescue()
    {
        // Somebody who was never offered has no rescue to stop.
        if (!mbRescureSent)
            return;

        OfferRescue(false);
        Post(UIMsg.MsgCode.StopRealtimMapRescure);
    }
}

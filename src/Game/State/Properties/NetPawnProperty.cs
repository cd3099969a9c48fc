using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Another player on a map that the battle server synchronises.</summary>
public sealed class NetPawnProperty : NetCharacterInfo
{
    EFaction mFaction = EFaction.Player;
    long mDeadTime = long.MaxValue;
    bool mbWaitRelive;

    public NetPawnProperty(ProtoBattlePlayerBasic ret) : base(ret) => Take(ret);

    public override EFaction Faction => mFaction;

    public override bool IsNearDeathState => mbWaitRelive;

    public bool IsNeighbour => HasSurname(Name);

    public bool IsPlayersFriend => NetData.Instance.MainPlayerData?.Friends?.IsFriend(PlayerId) == true;

    /// <summary>He and the player can hand things to one another.</summary>
    public bool SharesThings => IsPlayersFriend || IsComrade;

    /// <summary>The player can dress his wounds. Neighbours have kits of their own.</summary>
    public bool IsComrade => !IsNeighbour && Faction == EFaction.Player
        && (IsPlayersFriend || NetData.Instance.MainPlayerData is { IsSyncMap: true });

    /// <summary>How the player stands, as the server numbers poses.</summary>
    public int Pose { get; set; }

    /// <summary>The heroes who go with the player.</summary>
    public List<HeroBaseInfo> Team { get; private set; } = [];

    /// <summary>Milliseconds until nobody can rescue the player any more.</summary>
    public long DeadWaitTime => mDeadTime - (NetData.Instance.ServerTime?.currentTimeMillis ?? 0);

    /// <summary>The server plays somebody of that name: nobody else has a surname.</summary>
    public static bool HasSurname(string name) => name.Contains(' ');

    public override void UpdateFaction()
    {
        var isPeaceful = NetData.Instance.MainPlayerData is { } player
            && (player.IsAmongFriends || player.Friends?.IsFriend(PlayerId) == true);
        mFaction = isPeaceful ? EFaction.Player : EFaction.EnemyPlayer;
    }

    /// <summary>Takes a new record of the same player.</summary>
    public void RefreshProperty(ProtoBattlePlayerBasic ret)
    {
        ReadWho(ret);
        InitEquipSlots(ret.components);
        Attr.Refresh(ret.attrs);
        Rescured((int)Attr.CurHP);
        Take(ret);
    }

    public void OnNetPlayerPoseChange(int pose) => Pose = pose;

    public void Rescured(int curHp)
    {
        mbWaitRelive = false;
        mDeadTime = long.MaxValue;
        CurHP = curHp;
    }

    /// <param name="deathTime">The server's time, in milliseconds, at which the player dies.</param>
    public void OnNetEnterNearDeath(long deathTime)
    {
        if (mbWaitRelive)
            return;

        mDeadTime = deathTime;
        FallDown();
    }

    public void OnDeath()
    {
        CurHP = 0;
        if (CurWeakTime <= 0 && !mbWaitRelive)
            FallDown();
    }

    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        base.OnDamage(damage, atker, skillId, bSneak, bulletId);
        PostHp();
    }

    void Take(ProtoBattlePlayerBasic ret)
    {
        UpdateFaction();
        SetBornPosAndDirection(ret.pos, ret.dir);
        Pose = ret.pose;
        Team = ret.heroes;
        if (ret.deathTime > 0)
            OnNetEnterNearDeath(ret.deathTime);
    }

    void FallDown()
    {
        mbWaitRelive = true;
        SceneUnitContainer.GetUnit<NetPawn>(UnitSrl)?.OnNetEnterNearDeath();
    }
}

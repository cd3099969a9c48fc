using Engine;
using Rules;
using Wyx.Services;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    /// <summary>The part of full health from which on nothing is left but scratches.</summary>
    const float Scratched = 0.95f;

    bool mbWaitRelive;
    double mfDeadTime = double.MaxValue;

    public override bool IsNearDeathState => mbWaitRelive;

    /// <summary>Seconds until nobody can rescue the player any more.</summary>
    public double DeadWaitTime => mfDeadTime - Time.Real;

    /// <summary>When the player last lost all hit points, on the clock that never stops.</summary>
    public double RealDeadTime { get; set; } = double.MaxValue;

    /// <summary>What the server said of the last death; null once it has been shown.</summary>
    public PlayerDeadData? PlayerDeadData { get; set; }

    /// <summary>The server has said that he is dead. Until then whoever has health again has been helped up.</summary>
    public bool HasDied { get; set; }

    /// <summary>He has died, and is about to wake up beside his bed.</summary>
    public bool WakesAtHome { get; set; }

    /// <summary>Why the hit points last changed, as the server counts reasons.</summary>
    public int CostHpType { get; set; }

    /// <summary>The health that dressings still give back.</summary>
    public int Mending
    {
        get;
        set
        {
            field = value;
            HasDressed |= value > 0;
        }
    }

    /// <summary>The player has dressed his wounds since he entered the game, and has eaten or drunk: he knows how.</summary>
    public bool HasDressed { get; private set; }

    public bool HasEaten { get; set; }

    /// <summary>What dressings still give back isn't missed.</summary>
    public override Lacks Lacks
    {
        get
        {
            var lacks = base.Lacks;
            return lacks with { Health = lacks.Health - Mending };
        }
    }

    /// <summary>The player has wounds that are worth a bandage.</summary>
    public bool IsHurt => CurHP < Attr.MaxHP * Scratched;

    /// <summary>The part of his health that the player has, or will have once his dressings have done their work.</summary>
    public float HealthInSight => Attr.MaxHP > 0 ? Math.Min(1, (CurHP + Mending) / (float)Attr.MaxHP) : 1;

    public void UpdateHp(int hp)
    {
        var old = CurHP;
        SetLimitedHp(hp);
        if (old == 0 && CurHP >= 1)
        {
            TellOthers();
            Post(CharacterMsg.MsgCode.Rescured);
            return;
        }

        if (CurHP > 0)
            return;

        RealDeadTime = Time.Real;
        TellOthers();
        if (CurWeakTime == 0 && !mbWaitRelive && !IsNarrateGuide)
            EnterNearDeath();
    }

    /// <summary>The player no longer waits for help.</summary>
    public void GiveUp() => mfDeadTime = Time.Real;

    public void Relived()
    {
        mbWaitRelive = HasDied = false;
        mfDeadTime = double.MaxValue;
    }

    /// <summary>Takes away everything that the player carried and wore.</summary>
    public void DeathClear()
    {
        Inventory?.DeathClear();
        UnWearAll();
        UsableCollectTools.Clear();
        RefreshAttr();
        Post(CharacterMsg.MsgCode.SnycAppearance);
        Post(CharacterMsg.MsgCode.CollectToolRemoved);
    }

    /// <summary>Keeps what the server said of the death until the player has had time to see it.</summary>
    public void TellDeathLater(PlayerDeadData death)
    {
        Dispose();
        PlayerDeadData = death;
        UpdateManager.Instance.UpdateEvt += CheckDeathTimeToPopRelivePanel;
    }

    /// <summary>Opens the panel that tells of the death when its time has come and there is a scene to show it.</summary>
    public void CheckDeathTimeToPopRelivePanel()
    {
        if (PlayerDeadData is not { } death || LoadingSceneComponent.isLoading
            || Time.Real - RealDeadTime <= Tables.Globals.DeathPopShowTime)
            return;

        Dispose();
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.PlayerDead, death));
    }

    /// <summary>Nobody asks for this player's death any more.</summary>
    public void Dispose()
    {
        PlayerDeadData = null;
        UpdateManager.Instance.UpdateEvt -= CheckDeathTimeToPopRelivePanel;
    }

    void EnterNearDeath()
    {
        mbWaitRelive = true;
        mfDeadTime = Time.Real + csvData.iNearDeathTime;
        Post(CharacterMsg.MsgCode.NearDeath);
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.EnterNearDead, (float)csvData.iNearDeathTime));
    }

    /// <summary>Where other players are, they see how this one is doing.</summary>
    void TellOthers()
    {
        if (mRealtimeMap != RealtimeMapState.None)
            NetworkManager.Instance.MapProxy?.ProtoUdpPlayerInfoUpdate(new());
    }
}

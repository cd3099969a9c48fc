using Game.ServerCore.pb;

namespace Server;

/// <summary>A hero who has joined a player. Times are the server's milliseconds.</summary>
public sealed class Hero
{
    /// <summary>Above the serials of all that stands on maps, and below those of buildings.</summary>
    const long FirstSerial = 8_000_000_000;

    /// <summary>A row of the heroes.</summary>
    public int Id { get; set; }

    public int Stars { get; set; } = 1;

    public int Energy { get; set; }

    /// <summary>The hit points that are missing.</summary>
    public int Wounds { get; set; }

    /// <summary>The hit points that dressings and meals have yet to give back, and how many of them a second.</summary>
    public int Mending { get; set; }

    public int MendingPace { get; set; }

    public HeroActionInfo Action { get; set; } = new() { state = (int)HeroState.HEROE_IDLE };

    /// <summary>Up to when rest has been counted as energy.</summary>
    public long RestedUntil { get; set; }

    public long LeavesTeamAt { get; set; }

    /// <summary>From when he can be called into the team again.</summary>
    public long ReadyAt { get; set; }

    /// <summary>From when he may help himself from the player's bags again.</summary>
    internal long HelpsAgain { get; set; }

    /// <summary>The client has heard that he is back from his errand.</summary>
    internal bool IsBack { get; set; }

    /// <summary>He stands outside a shared map, and the client doesn't know yet how much longer he stays.</summary>
    internal bool Waits { get; set; }

    /// <summary>For how long the bench at which he helps has had nothing to do.</summary>
    internal int IdleSeconds { get; set; }

    internal long Serial => FirstSerial + Id;

    /// <summary>The hit points that are missing once all dressings have done their work.</summary>
    internal int WoundsInSight => Wounds - Mending;

    internal HeroState State => (HeroState)Action.state;

    /// <summary>Ends whatever he is doing.</summary>
    internal void Rest(long now)
    {
        Action = new() { state = (int)HeroState.HEROE_IDLE };
        RestedUntil = now;
        IsBack = false;
        IdleSeconds = 0;
    }
}

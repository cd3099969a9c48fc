using System.Text.Json.Serialization;
using Game.ServerCore.pb;

namespace Server;

/// <summary>One clan as it is saved. Times are the server's milliseconds.</summary>
public sealed class Clan
{
    public const int Leader = 1;
    public const int Vice = 2;
    public const int Ordinary = 3;

    public long Id { get; set; }

    public string Name { get; set; } = "";

    public string Notice { get; set; } = "";

    /// <summary>One of the neighbours' own: it can't be dissolved.</summary>
    public bool IsLasting { get; set; }

    /// <summary>All contribution that its members have ever earned.</summary>
    public long Earned { get; set; }

    /// <summary>The quickest defence of the weir; 0 for none.</summary>
    public int BestSeconds { get; set; }

    public List<ClanMember> Members { get; set; } = [];

    /// <summary>Players who ask to join, and since when.</summary>
    public Dictionary<long, long> Applicants { get; set; } = [];

    /// <summary>The neighbours who have applied once.</summary>
    public List<long> AskedBy { get; set; } = [];

    /// <summary>The member who wants the absent leader's place; 0 for nobody.</summary>
    public long Impeacher { get; set; }

    public long ImpeachmentEnds { get; set; }

    /// <summary>By function.</summary>
    public Dictionary<int, ClanBuilding> Buildings { get; set; } = [];

    /// <summary>Counts by item.</summary>
    public Dictionary<int, int> Depot { get; set; } = [];

    public List<ClanWish> Wishes { get; set; } = [];

    public List<ClanGift> Gifts { get; set; } = [];

    /// <summary>The newest first.</summary>
    public List<ProtoGentesLog> Log { get; set; } = [];

    public ClanMember? Member(long id) => Members.Find(member => member.Id == id);

    public ClanMember Head() => Members.First(member => member.Rank == Leader);

    public int RankOf(Player player) => Member(player.Id)?.Rank ?? 0;

    /// <summary>Whether that is its leader or a vice.</summary>
    public bool IsRunBy(Player player) => RankOf(player) is Leader or Vice;
}

public sealed class ClanMember
{
    public long Id { get; set; }

    public int Rank { get; set; }

    /// <summary>What is left to spend.</summary>
    public long Contribution { get; set; }

    public long Joined { get; set; }

    /// <summary>Somebody has applied since he last looked.</summary>
    public bool HasNews { get; set; }
}

public sealed class ClanBuilding
{
    public const int CommandPost = 1;
    public const int Armoury = 2;
    public const int Wardrobe = 3;
    public const int Storehouse = 4;
    public const int Whole = 100;

    public int Level { get; set; }

    /// <summary>In percent.</summary>
    public int Intact { get; set; } = Whole;

    /// <summary>What a running defence has left of it, in percent. It counts as whole until the end, so that others can join.</summary>
    public int? IntactInDefence { get; set; }

    /// <summary>When the step of mending that has been paid is done; 0 for none.</summary>
    public long StepEnds { get; set; }

    /// <summary>The leader who has raised it last, and when.</summary>
    public long RaisedBy { get; set; }

    public long RaisedAt { get; set; }
}

/// <summary>What a member has asked the others for.</summary>
public sealed class ClanWish
{
    public long Owner { get; set; }

    public int ItemId { get; set; }

    public int Wanted { get; set; }

    public int Given { get; set; }

    public long Time { get; set; }

    [JsonIgnore]
    public bool IsFilled => Given >= Wanted;

    /// <summary>The neighbours who have given to it.</summary>
    public List<long> Helpers { get; set; } = [];
}

/// <summary>What one member has given to another.</summary>
public sealed class ClanGift
{
    public string Id { get; set; } = "";

    public long From { get; set; }

    public long To { get; set; }

    public int ItemId { get; set; }

    public int Count { get; set; }

    public int Earned { get; set; }

    public long Time { get; set; }

    public bool IsCollected { get; set; }
}

using CSV;
using Rules;

namespace Server;

/// <summary>
/// The latest blow of one fighter. Its hits can come in several reports, as those of pellets do; the next blow counts only
/// when the skill's time allows it.
/// </summary>
sealed class Blow
{
    /// <summary>More targets than any blow reaches.</summary>
    const int MostHits = 30;

    /// <summary>The share of a skill's time that a client takes at least, whose frames don't begin with the skill.</summary>
    const double Tolerance = 0.9;

    /// <summary>By what share of its time one report may come early, because the last one came late.</summary>
    const double Jitter = 0.75;

    const int Stands = 1;

    readonly Dictionary<long, int> hits = [];
    int skillId;
    int hitsLeft;
    int hitsOfEach;
    double flightEnd;
    double earliestNext;

    /// <summary>When the next blow would come in the skill's own time, in milliseconds.</summary>
    public double Due { get; private set; }

    /// <summary>It has hit somebody, and so has worn its weapon.</summary>
    public bool HasLanded => hits.Count > 0;

    /// <summary>What the fighter brought into it when it first hit.</summary>
    public FightValues Force { get; set; }

    /// <summary>It is a shot of this skill that has hit and may hit more.</summary>
    public bool IsInFlight(LocalServer server, int skill) => skill == skillId && HasLanded && server.Clock.Now < flightEnd;

    /// <summary>A report has come: it begins a blow, or belongs to the last one.</summary>
    /// <param name="server">Knows the time and the skills.</param>
    /// <param name="skill">The skill that the report names.</param>
    /// <param name="pause">Seconds that the fighter waits between two such blows, where that is longer than the skill.</param>
    public void Report(LocalServer server, int skill, float pause = 0)
    {
        var now = server.Clock.Now;
        if (now < earliestNext || (skill == skillId && now < flightEnd))
        {
            hitsLeft = skill == skillId ? hitsLeft : 0;
            return;
        }

        var bullets = server.Tables.BulletsOf(skill);
        var time = MathF.Max(server.Tables.Skill(skill)?.fCtrlLimitTime ?? 0, pause) * Tolerance * Second;
        var first = bullets.Select(bullet => bullet.fStartTime + bullet.fDelay).DefaultIfEmpty().Min();
        skillId = skill;
        Due = Math.Max(Due, now) + time;
        earliestNext = Due - time * Jitter;
        flightEnd = now + Math.Min(time, (bullets.Select(LastHitTime).DefaultIfEmpty().Max() - first) * Second);
        hitsOfEach = Math.Max(1, bullets.Sum(ChecksOf));
        hitsLeft = bullets.Count == 0
            ? MostHits
            : bullets.Sum(bullet => ChecksOf(bullet) * (bullet.iHitLimit > 0 ? bullet.iHitLimit : MostHits));
        hits.Clear();
    }

    /// <summary>Counts a hit on a target, if the blow has one left for it.</summary>
    public bool Lands(long target)
    {
        if (hitsLeft <= 0 || hits.GetValueOrDefault(target) >= hitsOfEach)
            return false;

        hits[target] = hits.GetValueOrDefault(target) + 1;
        hitsLeft--;
        return true;
    }

    /// <summary>How often a row can hit one target: once for each pellet and each check.</summary>
    static int ChecksOf(CSVEvtBullet bullet) => Math.Max(1, bullet.mRangeAngle.Count) * Math.Max(1, bullet.iCheckCount);

    static float LastHitTime(CSVEvtBullet bullet) => bullet.fStartTime + bullet.fDelay
        + (bullet.iMoveType != Stands && bullet.iCheckCount == 0
            ? bullet.fLifeTime
            : Math.Max(0, bullet.iCheckCount - 1) * bullet.fInterval);
}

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

    /// <summary>For a skill without any: it hits everybody once.</summary>
    static readonly CSVEvtBullet anyBullet = new();

    readonly Dictionary<(long Target, int Bullet), int> hits = [];
    List<CSVEvtBullet> bullets = [];
    int skillId;

    /// <summary>Another skill was reported too early, and the fighter has dropped this one for it.</summary>
    bool isBroken;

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
            isBroken |= skill != skillId;
            return;
        }

        bullets = server.Tables.BulletsOf(skill);
        var time = MathF.Max(server.Tables.Skill(skill)?.fCtrlLimitTime ?? 0, pause) * Tolerance * Second;
        var first = bullets.Select(bullet => bullet.fStartTime + bullet.fDelay).DefaultIfEmpty().Min();
        var last = bullets.Select(bullet => LastHitTime(server.Tables, bullet)).DefaultIfEmpty().Max();
        skillId = skill;
        Due = Math.Max(Due, now) + time;
        earliestNext = Due - time * Jitter;
        flightEnd = now + Math.Min(time, (last - first) * Second);
        bullets.AddRange(bullets.Select(server.Tables.NextBullet).OfType<CSVEvtBullet>().ToList());
        isBroken = false;
        hits.Clear();
    }

    /// <summary>Counts a hit on a target, if the blow has one left for it.</summary>
    /// <param name="target">The unit that is hit.</param>
    /// <param name="bulletId">By which of the skill's bullets, if it has several.</param>
    public bool Lands(long target, int bulletId = 0)
    {
        var bullet = bullets.Find(row => row.iBulletID == bulletId) ?? bullets.FirstOrDefault(anyBullet);
        var checks = ChecksOf(bullet);
        var most = checks * (bullet.iHitLimit > 0 ? bullet.iHitLimit : MostHits);
        var count = hits.GetValueOrDefault((target, bullet.iBulletID));
        if (isBroken || count >= checks || hits.Sum(hit => hit.Key.Bullet == bullet.iBulletID ? hit.Value : 0) >= most)
            return false;

        hits[(target, bullet.iBulletID)] = count + 1;
        return true;
    }

    /// <summary>How often a row can hit one target: once for each pellet and each check.</summary>
    static int ChecksOf(CSVEvtBullet bullet) => Math.Max(1, bullet.mRangeAngle.Count) * Math.Max(1, bullet.iCheckCount);

    /// <summary>In seconds of the skill, with what the bullet fires at its end.</summary>
    static float LastHitTime(TableSet tables, CSVEvtBullet bullet)
    {
        var start = bullet.fStartTime + bullet.fDelay;
        if (tables.NextBullet(bullet) is { } next)
            return start + bullet.fLifeTime + next.fDelay + next.fLifeTime;

        return start + (bullet.iMoveType != Stands && bullet.iCheckCount == 0
            ? bullet.fLifeTime
            : Math.Max(0, bullet.iCheckCount - 1) * bullet.fInterval);
    }
}

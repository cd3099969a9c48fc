using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// Finds places for what people say: near them, but off names and health, the player, ground that is about to be struck, other words and what lies
/// in the corners. Places are in parts of the picture, from its lower left corner.
/// </summary>
sealed class SpeechRoom
{
    /// <summary>What it costs to lie whole under what is in the corners: half a line can't be read.</summary>
    public const float Hidden = 40;

    /// <summary>What it costs to lie whole on a note that somebody reads.</summary>
    public const float Note = 9;

    /// <summary>What it costs to cover something whole. A way as long as the picture is high costs <see cref="Way"/>.</summary>
    const float Shown = 8, Player = 8, RedGround = 5, Speaker = 6, Fighter = 1.5f, Way = 3;

    /// <summary>How many times as long a way to the side seems: words belong over their speaker.</summary>
    const float Aside = 2;

    /// <summary>What it costs when words hang neither over their speaker nor at his side, where their tip points at the ground.</summary>
    const float Adrift = 0.5f;

    /// <summary>What words that are being read would rather cover than move by the height of the picture.</summary>
    const float Rest = 2;

    /// <summary>What it costs when somebody else stands whole between words and their speaker, and when they change from over him to below.</summary>
    const float Misread = 6, Turn = 2.5f;

    /// <summary>What it costs to lie whole on somebody else: the words would seem to be his.</summary>
    const float Mistaken = 3;

    /// <summary>What it costs when words hang over the head of somebody else, and how close below them that is, in parts of the picture.</summary>
    const float Overhead = 0.6f, Close = 0.06f;

    /// <summary>Seconds after which words keep to their side of a speaker: the view may still turn to him when he begins.</summary>
    const double Settling = 2;

    /// <summary>Half the farthest that words go, in heights of the picture.</summary>
    const float Earshot = 0.35f;

    /// <summary>Words glide to a place that is farther than this, so many times a second nearly two thirds of the way.</summary>
    const float Leap = 0.01f, Pace = 10, Hair = 0.0005f;

    /// <summary>The height of somebody with his hat, and the part of it that he is wide to either side.</summary>
    const float Tall = 2, Wide = 0.3f;

    /// <summary>The same of somebody who lies on the ground.</summary>
    const float Flat = 0.5f, Long = 1.8f;

    /// <summary>The metres around somebody within which his blow is looked for, and the points on each ring.</summary>
    const int Rings = 7, Points = 20;

    /// <summary>What lies between the points, in parts of the picture.</summary>
    static readonly Vector2 between = new(0.03f, 0.02f);

    readonly List<(Box Box, float Weight)> taken = [];
    readonly List<(ISceneUnit Unit, Box Body)> people = [];
    readonly List<float> across = [], up = [];
    readonly Dictionary<SceneObject, Place> places = [];
    float aspect = 1;

    /// <summary>Looks at what must not be covered; what belongs to the interface is added by <see cref="Take"/>.</summary>
    public void Begin(Camera main)
    {
        taken.Clear();
        aspect = main.Aspect;
        people.Clear();
        if (SceneUnitContainer.MainPlayer is { } player)
        {
            Take(BodyOf(main, player.Position), Player);
            people.Add((player, BodyOf(main, player.SeenAt)));
        }

        var others = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < others.Count; i++)
            people.Add((others[i], BodyOf(main, others[i].SeenAt)));

        // Nobody looks away from somebody great, also before it comes to blows.
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is not { IsAlive: true, CProperty: MonsterProperty { IsGreat: true } })
                continue;

            var body = BodyOf(main, mobs[i].SeenAt);
            Take(body.Head);
            people.Add((mobs[i], body));
        }

        if (!Danger.Current.IsNear)
            return;

        var friends = SceneUnitContainer.Heros;
        for (var i = 0; i < friends.Count; i++)
            Take(BodyOf(main, friends[i].Position), Fighter);
        for (var i = 0; i < mobs.Count; i++)
        {
            if (!mobs[i].IsAlive)
                continue;

            Take(BodyOf(main, mobs[i].Position), Fighter);
            if (BlowWatch.IsAnyPending(mobs[i].Position, 0.1f))
                TakeGround(main, mobs[i]);
        }
    }

    /// <summary>Keeps words off a part of the picture.</summary>
    public void Take(Box box, float weight = Shown)
    {
        if (box.From.X < box.To.X && box.From.Y < box.To.Y)
            taken.Add((box, weight));
    }

    /// <summary>The same for a part that may be taken already.</summary>
    public void TakeRest(Box box, float weight)
    {
        foreach (var (other, _) in taken)
        {
            if (other.Contains(box))
                return;
        }

        Take(box, weight);
    }

    /// <summary>Answers how far words have to move from their place over the speaker, and takes the new place for them.</summary>
    /// <param name="piece">The words.</param>
    /// <param name="words">Where they would be.</param>
    /// <param name="speaker">Who says them; null for a place.</param>
    /// <param name="main">The camera that sees him.</param>
    /// <param name="room">Where they have to stay.</param>
    public Vector2 Find(SceneObject piece, Box words, ISceneUnit? speaker, Camera main, Box room)
    {
        if (!places.TryGetValue(piece, out var place) || place.Frame < Time.Frame - 1)
            places[piece] = place = FindLast(speaker) ?? new Place { IsNew = true };

        place.Frame = Time.Frame;
        place.Unit = speaker;
        place.Speaker = speaker switch
        {
            null => default,
            ICharacterUnit { IsAlive: false } => BodyOf(main, speaker.SeenAt, Flat, Long),
            _ => BodyOf(main, speaker.SeenAt),
        };
        var best = Choose(words, room, place);
        place.Lag = place.Lag.Length() < Hair ? default : place.Lag * MathF.Exp(-Pace * Time.Delta);
        if (!place.IsNew && Vector2.Distance(best, place.Goal) > Leap)
            place.Lag += place.Goal - best;

        // From one side of the small map or of a note to the other they leap: nobody reads what glides along there.
        if (place.Lag != default && HiddenPartOf(words.Moved(best + place.Lag)) > HiddenPartOf(words.Moved(best)))
            place.Lag = default;
        place.Goal = best;
        place.IsNew = false;
        Take(words.Moved(best));
        return best + place.Lag;
    }

    float HiddenPartOf(Box words)
    {
        var part = 0f;
        foreach (var (box, weight) in taken)
        {
            if (weight is Hidden or Note)
                part += words.PartCoveredOf(box);
        }

        return part;
    }

    /// <summary>Forgets those who have fallen silent.</summary>
    public void End()
    {
        foreach (var (piece, place) in places)
        {
            if (place.Frame < Time.Frame - 1)
                places.Remove(piece);
        }
    }

    /// <summary>Where somebody's last sentence stood a moment ago; null when he begins to speak.</summary>
    Place? FindLast(ISceneUnit? speaker)
    {
        foreach (var place in places.Values)
        {
            if (speaker is not null && place.Unit == speaker && place.Frame >= Time.Frame - 1)
                return new Place { Goal = place.Goal, Since = place.Since };
        }

        return null;
    }

    static Box BodyOf(Camera main, Vector3 feet, float tall = Tall, float wide = Wide)
    {
        var low = main.ToViewport(feet);
        var high = main.ToViewport(feet + Vector3.UnitY * tall);
        if (low.Z <= 0)
            return default;

        var side = (high.Y - low.Y) * wide / main.Aspect;
        return new Box(new Vector2(low.X - side, low.Y), new Vector2(low.X + side, high.Y));
    }

    /// <summary>Takes the ground that somebody is about to strike.</summary>
    void TakeGround(Camera main, ICharacterUnit striker)
    {
        Vector2 from = new(float.MaxValue), to = new(float.MinValue);
        for (var i = 0; i < Rings * Points; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Points);
            var place = striker.Position + new Vector3(sin, 0, cos) * (1 + i / Points);
            if (!BlowWatch.IsAboutToStrike(striker, place) || main.ToViewport(place) is not { Z: > 0 } seen)
                continue;

            from = Vector2.Min(from, seen.AsVector2());
            to = Vector2.Max(to, seen.AsVector2());
        }

        Take(new Box(from - between, to + between), RedGround);
    }

    /// <summary>The best place is where it was, or right beside something that is in the way.</summary>
    Vector2 Choose(Box words, Box room, Place place)
    {
        across.Clear();
        up.Clear();
        across.Add(0);
        up.Add(0);
        if (place.Unit is not null)
        {
            across.Add(place.Speaker.From.X - words.To.X);
            across.Add(place.Speaker.To.X - words.From.X);
            up.Add((place.Speaker.Head.From.Y + place.Speaker.Head.To.Y - words.From.Y - words.To.Y) / 2);
        }

        var earshot = new Vector2(Earshot / aspect, Earshot);
        var within = new Box(words.From - earshot, words.To + earshot);
        foreach (var (box, _) in taken)
        {
            if (within.PartCoveredOf(box) == 0)
                continue;

            across.Add(box.From.X - words.To.X);
            across.Add(box.To.X - words.From.X);
            up.Add(box.From.Y - words.To.Y);
            up.Add(box.To.Y - words.From.Y);
        }

        foreach (var (_, body) in people)
        {
            if (within.PartCoveredOf(body) == 0)
                continue;

            up.Add(body.From.Y - words.To.Y);
            up.Add(body.To.Y - words.From.Y);
        }

        var best = Vector2.Zero;
        var least = float.MaxValue;
        foreach (var x in across)
        {
            foreach (var y in up)
            {
                var way = words.WayInto(room, new Vector2(x, y));
                var cost = CostOf(words, way, place, least);
                if (cost >= least)
                    continue;

                least = cost;
                best = way;
            }
        }

        return best;
    }

    /// <summary>What a place costs, or anything that is no less than the least so far.</summary>
    float CostOf(Box words, Vector2 way, Place place, float least)
    {
        var length = new Vector2(way.X * aspect, way.Y).Length();
        var cost = Way * new Vector2(Aside * way.X * aspect, way.Y).Length() + (length > Earshot ? Shown * (length - Earshot) / Earshot : 0);
        if (!place.IsNew)
            cost += Rest * new Vector2((way.X - place.Goal.X) * aspect, way.Y - place.Goal.Y).Length();
        var moved = words.Moved(way);
        cost += Speaker * moved.PartCoveredOf(place.Speaker);
        if (place.Unit is not null)
        {
            if (Time.Now - place.Since > Settling && moved.IsBelow(place.Speaker) != words.Moved(place.Goal).IsBelow(place.Speaker))
                cost += Turn;
            var between = moved.WayTo(place.Speaker);
            var beside = moved.WayAcrossTo(place.Speaker);
            if (beside == default && !moved.Spans(place.Speaker))
                cost += Adrift;
            var below = new Box(moved.From - new Vector2(0, Close), new Vector2(moved.To.X, moved.From.Y));
            foreach (var (unit, body) in people)
            {
                if (unit == place.Unit)
                    continue;

                cost += Misread * (between.PartCoveredOf(body) + beside.PartCoveredOf(body.Head)) + Overhead * below.PartCoveredOf(body.Head)
                    + Mistaken * moved.PartCoveredOf(body);
            }
        }

        for (var i = 0; i < taken.Count && cost < least; i++)
            cost += taken[i].Weight * moved.PartCoveredOf(taken[i].Box);
        return cost;
    }

    /// <summary>Part of the picture between its lower left and its upper right corner.</summary>
    public readonly record struct Box(Vector2 From, Vector2 To)
    {
        public bool Contains(Box other) => Vector2.Min(From, other.From) == From && Vector2.Max(To, other.To) == To;

        public Box Moved(Vector2 way) => new(From + way, To + way);

        /// <summary>The part of another box that this one covers, or of this one if it is the smaller.</summary>
        public float PartCoveredOf(Box other)
        {
            var shared = Vector2.Max(Vector2.Min(To, other.To) - Vector2.Max(From, other.From), Vector2.Zero);
            return shared.X * shared.Y / MathF.Max(MathF.Min(Area, other.Area), 1e-6f);
        }

        public Box Head => new(From with { Y = To.Y - (To.Y - From.Y) / 3 }, To);

        public bool IsBelow(Box speaker) => From.Y + To.Y < speaker.From.Y + speaker.To.Y;

        /// <summary>A part of these words is right above or below who says them.</summary>
        public bool Spans(Box speaker) => speaker.From.X + speaker.To.X > 2 * From.X && speaker.From.X + speaker.To.X < 2 * To.X;

        /// <summary>What lies between these words and who says them, as wide as he is, where their tip points at him.</summary>
        public Box WayTo(Box speaker)
        {
            var side = (speaker.To.X - speaker.From.X) / 2;
            var tip = Math.Clamp(speaker.From.X + side, From.X, To.X);
            return IsBelow(speaker)
                ? new Box(new Vector2(tip - side, To.Y), new Vector2(tip + side, speaker.From.Y))
                : new Box(new Vector2(tip - side, speaker.To.Y), new Vector2(tip + side, From.Y));
        }

        /// <summary>The same for words at the side of somebody's head; empty for all others.</summary>
        public Box WayAcrossTo(Box speaker)
        {
            var head = speaker.Head;
            if (Spans(speaker) || From.Y >= head.To.Y || To.Y <= head.From.Y)
                return default;

            var middle = (head.From + head.To) / 2;
            var half = (head.To.Y - head.From.Y) / 4;
            var corner = (To.Y - From.Y) / 4;
            var tip = Math.Clamp(middle.Y, From.Y + corner, To.Y - corner);
            return new Box(new Vector2(MathF.Min(To.X, middle.X), tip - half), new Vector2(MathF.Max(From.X, middle.X), tip + half));
        }

        /// <summary>The way, but no farther than to the edges of a room.</summary>
        public Vector2 WayInto(Box room, Vector2 way) => Vector2.Max(Vector2.Min(way, room.To - To), room.From - From);

        float Area => (To.X - From.X) * (To.Y - From.Y);
    }

    sealed class Place
    {
        /// <summary>How far from over the speaker the words find room, and how far they still are from there.</summary>
        public Vector2 Goal { get; set; }

        public Vector2 Lag { get; set; }

        public ISceneUnit? Unit { get; set; }

        public Box Speaker { get; set; }

        /// <summary>When the speaker began.</summary>
        public double Since { get; init; } = Time.Now;

        public int Frame { get; set; }

        public bool IsNew { get; set; }
    }
}

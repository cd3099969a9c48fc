using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// Puts pieces of the interface over things of the world. Whoever owns a piece places it in each frame; it is placed once more when units
/// and camera have moved, so that it never trails. What belongs to a unit in the picture stays in the picture whole.
/// </summary>
[StepOrder(1000)]
public sealed class WorldAnchor : ComponentSingleton<WorldAnchor>
{
    /// <summary>The part of the picture that the row of buttons at its top covers. What somebody says stays below it.</summary>
    public const float ButtonRow = 0.09f;

    /// <summary>The parts that the news of a level cover below the row, from the middle to either side.</summary>
    const float TapeWidth = 0.26f;
    const float TapeHeight = 0.35f;

    /// <summary>The part of the picture below the plate of whom the player fights that his body takes.</summary>
    const float Body = 0.17f;

    /// <summary>The part of the picture that stays free between a piece and its edge.</summary>
    const float Rim = 0.008f;

    /// <summary>How far the tip of a bubble keeps from its corner.</summary>
    const float TipMargin = 18;

    /// <summary>How far below the rim of its picture the tip of a bubble stands when the speaker is above it.</summary>
    const float TipInset = 8;

    /// <summary>In heights of the picture: words that had to move farther from a speaker at its edge would seem to be nobody's.</summary>
    const float Earshot = 0.35f;

    /// <summary>The part of the picture within which words that meet the target's plate glide over it.</summary>
    const float Glide = 0.025f;

    /// <summary>
    /// The parts of the picture, across and down, that its upper corners lose to the player's plate with his companions' pictures below it,
    /// and to the small map with its buttons. Each step is narrower than the one above.
    /// </summary>
    static readonly (float Width, float Height)[] leftCorner = [(0.24f, 0.25f), (0.17f, 0.37f)], rightCorner = [(0.17f, 0.455f)];

    /// <summary>The same for the lower right corner with the buttons of a fight, from below.</summary>
    static readonly (float Width, float Height)[] lowerCorner = [(0.345f, 0.115f), (0.07f, 0.145f)];

    readonly List<Anchored> placed = [];

    /// <summary>The corners of the bubbles that have their places already.</summary>
    readonly List<(Vector3 From, Vector3 To)> said = [];

    /// <summary>The name and health of whom the player fights. What somebody says keeps above it.</summary>
    public SceneObject? TargetPlate { get; set; }

    /// <summary>Moves a piece over a place of the world; false when nobody looks that way.</summary>
    public static bool Place(SceneObject piece, Vector3 place, Camera? uiCamera) => Place(new Anchored(piece, null, place, uiCamera, Rim));

    /// <summary>The same for a place at a height over a unit, with a part of the picture that stays free at its top.</summary>
    public static bool Place(SceneObject piece, ISceneUnit unit, float height, Camera? uiCamera, float top = Rim) =>
        Place(new Anchored(piece, unit, Vector3.UnitY * height, uiCamera, top));

    /// <summary>Shows a piece over a unit, and hides it when there is no unit or it is behind the camera.</summary>
    public static void Follow(SceneObject piece, ISceneUnit? unit, float height, Camera? uiCamera, float top = Rim) =>
        piece.SetActive(unit is not null && Place(piece, unit, height, uiCamera, top));

    /// <summary>The same for a piece that makes way for whom the player fights, for what is said and for the news of a level.</summary>
    public static void FollowBesidePlate(SceneObject piece, ISceneUnit? unit, float height, Camera? uiCamera)
    {
        Follow(piece, unit, height, uiCamera);
        if (!piece.ActiveSelf)
            return;

        var own = Anchored.EdgesOf(piece, uiCamera!);
        if (Voices.Current.IsHeard(Voice.Tape) && Anchored.Meet(own, (new(0.5f - TapeWidth, 1 - TapeHeight, 0), new(0.5f + TapeWidth, 1, 0))))
            piece.SetActive(false);

        // The tip of a bubble may reach into the piece below it.
        var lowerHalf = (own.From, own.To with { Y = (own.From.Y + own.To.Y) / 2 });
        foreach (var words in Instance.said)
        {
            if (Anchored.Meet(lowerHalf, words))
                piece.SetActive(false);
        }

        if (Instance.TargetPlate.OrNull() is not { ActiveInHierarchy: true } plate)
            return;

        var (from, to) = Anchored.EdgesOf(plate, uiCamera!);
        var side = Vector3.UnitX * (to.X - from.X) / 4;
        if (Anchored.Meet(own, (from, to)) || Anchored.Meet(own, (from + side - Vector3.UnitY * Body, to - side)))
            piece.SetActive(false);
    }

    protected override void OnLateFrame()
    {
        said.Clear();
        foreach (var anchored in placed)
        {
            if (anchored.Project() && anchored.IsSpeech)
                said.Add(anchored.KeepClearOf(said));
        }

        placed.Clear();
    }

    static bool Place(Anchored anchored)
    {
        if (!anchored.Project())
            return false;

        Instance.placed.Add(anchored);
        return true;
    }

    readonly record struct Anchored(SceneObject Piece, ISceneUnit? Unit, Vector3 Offset, Camera? UICamera, float Top)
    {
        public bool IsSpeech => Top == ButtonRow;

        public bool Project()
        {
            if (Camera.Main is not { } main || UICamera.Missing() || Piece.Missing() || Unit is EngineObject { IsDestroyed: true })
                return false;

            var seen = main.ToViewport((Unit?.Position ?? default) + Offset);
            if (seen.Z <= 0)
                return false;

            // Words without a face would seem to be the crate's below them.
            if (IsSpeech && Unit is not null && !IsInside(main.ToViewport(Unit.Position + Vector3.UnitY)))
                return false;

            Piece.Transform.Position = UICamera.FromViewport(seen) with { Z = 0 };
            var tip = IsSpeech ? Piece.Find("tip") : null;
            Point(tip, 0);
            Raise(tip, 0);
            if (Unit is null || (!IsSpeech && IsInTheOpen(seen)) || !IsInside(main.ToViewport(Unit.Position)))
                return true;

            var way = WayInside(UICamera);
            Piece.Transform.Position = UICamera.FromViewport(seen + way) with { Z = 0 };
            Point(tip, Piece.Transform.ToLocal(UICamera.FromViewport(seen)).X);
            if (tip is not null && Piece.Find("bg_left")?.Get<Widget>() is { Height: var height }
                && Piece.Transform.ToLocal(UICamera.FromViewport(main.ToViewport(Unit.Position + Vector3.UnitY))).Y > height * 0.75f)
                Raise(tip, height - TipInset);
            return !IsSpeech || (new Vector2(way.X * UICamera.Aspect, way.Y).Length() <= Earshot && !IsInterrupted(UICamera));
        }

        /// <summary>Two who speak side by side don't talk over each other. Answers the corners of the bubble.</summary>
        public (Vector3 From, Vector3 To) KeepClearOf(List<(Vector3 From, Vector3 To)> others)
        {
            var (from, to) = EdgesOf(Piece, UICamera!);
            var aside = Vector3.Zero;
            foreach (var other in others)
                StepAside(other);

            // Below the row of buttons words find no room over a plate.
            if (to.Y > 1 - Top - Rim && Instance.TargetPlate.OrNull() is { ActiveInHierarchy: true } plate)
                StepAside(EdgesOf(plate, UICamera!));

            if (aside.X != 0 && Piece.Find("tip") is { } tip)
            {
                var speaker = tip.Transform.Position;
                Piece.Transform.Position = UICamera!.FromViewport(UICamera.ToViewport(Piece.Transform.Position) + aside) with { Z = 0 };
                Point(tip, Piece.Transform.ToLocal(speaker).X);
            }

            // Words that find room nowhere else aren't read half either.
            if (aside.X > 0 && to.X + aside.X > 1 - (to.Y > 1 - rightCorner[0].Height ? rightCorner[0].Width : Rim))
                Piece.SetActive(false);
            return (from + aside, to + aside);

            void StepAside((Vector3 From, Vector3 To) other)
            {
                if (!Meet((from + aside, to + aside), other))
                    return;

                float left = other.From.X - to.X, right = other.To.X - from.X;
                var leftmost = Rim;
                foreach (var (width, height) in leftCorner)
                    leftmost = to.Y > 1 - height ? MathF.Max(leftmost, width) : leftmost;
                var rightmost = 1 - (to.Y > 1 - rightCorner[0].Height ? rightCorner[0].Width : Rim);
                var goesLeft = from.X + left > leftmost && (from.X + to.X < other.From.X + other.To.X || to.X + right > rightmost);
                aside.X = goesLeft ? left : right;
            }
        }

        bool IsInterrupted(Camera uiCamera)
        {
            var words = EdgesOf(Piece, uiCamera);
            foreach (var news in Voices.Current.News)
            {
                if (Meet(words, EdgesOf(news, uiCamera)))
                    return true;
            }

            return false;
        }

        /// <summary>The tip of a bubble that has moved aside stays as near to the speaker as the bubble reaches.</summary>
        void Point(SceneObject? tip, float across)
        {
            if (tip is null || Piece.Find("bg_left")?.Get<Widget>() is not { } half)
                return;

            var most = MathF.Max(half.Width - TipMargin, 0);
            tip.Transform.LocalPosition = tip.Transform.LocalPosition with { X = Math.Clamp(across, -most, most) };
        }

        /// <summary>Words that had to sink below their speaker have their tip on top.</summary>
        /// <param name="height">0 for a tip that hangs from them.</param>
        static void Raise(SceneObject? tip, float height)
        {
            if (tip is null)
                return;

            tip.Transform.LocalPosition = tip.Transform.LocalPosition with { Y = height };
            tip.Transform.LocalRotation = height > 0 ? Rotation.Euler(0, 0, 180) : Quaternion.Identity;
        }

        /// <summary>A piece there reaches neither an edge nor what lies in a corner.</summary>
        static bool IsInTheOpen(Vector3 place) => place is { X: > 0.32f and < 0.58f, Y: > 0.15f and < 0.8f };

        public static bool Meet((Vector3 From, Vector3 To) one, (Vector3 From, Vector3 To) other) =>
            MathF.Min(one.To.X, other.To.X) > MathF.Max(one.From.X, other.From.X)
            && MathF.Min(one.To.Y, other.To.Y) > MathF.Max(one.From.Y, other.From.Y);

        static bool IsInside(Vector3 place) => place is { X: > 0 and < 1, Y: > 0 and < 1 };

        /// <summary>
        /// How far the piece has to move so that nothing of it lies beyond the edges or under the corners, and no speech under the plate.
        /// </summary>
        Vector3 WayInside(Camera uiCamera)
        {
            var (from, to) = EdgesOf(Piece, uiCamera);
            var top = IsSpeech || !Danger.Current.HasPassed ? Top : ButtonRow;
            if (IsSpeech && Voices.Current.IsHeard(Voice.Tape) && from.X < 0.5f + TapeWidth && to.X > 0.5f - TapeWidth)
                top = TapeHeight;
            var way = new Vector3(MathF.Max(Rim - from.X, 0) - MathF.Max(to.X - 1 + Rim, 0), -MathF.Max(to.Y - 1 + top, 0), 0);
            var height = 1 - to.Y - way.Y;
            var left = WayOff(leftCorner, from.X + way.X, height, uiCamera.Aspect);
            var right = WayOff(rightCorner, 1 - to.X - way.X, height, uiCamera.Aspect);
            way += new Vector3(left.Across - right.Across, -MathF.Max(left.Down, right.Down), 0);
            if (!IsSpeech)
            {
                var low = WayOff(lowerCorner, 1 - to.X - way.X, from.Y + way.Y, uiCamera.Aspect);
                return way + new Vector3(-low.Across, low.Down, 0);
            }

            if (Instance.TargetPlate.OrNull() is { ActiveInHierarchy: true } plate)
                way.Y += MathF.Min(WayOver(EdgesOf(plate, uiCamera), from + way, to + way), 1 - top - to.Y - way.Y);
            return way;
        }

        /// <summary>
        /// The shortest way past the steps of a corner, for what is so far from the edge beside it and from the top. Words that sink lie on
        /// the speaker, so that way counts double.
        /// </summary>
        static (float Across, float Down) WayOff((float Width, float Height)[] steps, float beside, float below, float aspect)
        {
            var best = (Across: 0f, Down: 0f);
            var length = float.MaxValue;
            var down = 0f;
            foreach (var (width, height) in steps)
            {
                Try(MathF.Max(width - beside, 0));
                down = MathF.Max(height - below, 0);
            }
            Try(0);
            return best;

            void Try(float across)
            {
                if (across * aspect + down * 2 >= length)
                    return;

                length = across * aspect + down * 2;
                best = (across, down);
            }
        }

        /// <summary>How far what lies between two corners has to rise so that it covers nothing of a plate.</summary>
        static float WayOver((Vector3 From, Vector3 To) plate, Vector3 from, Vector3 to)
        {
            var across = MathF.Min(to.X, plate.To.X) - MathF.Max(from.X, plate.From.X);
            var met = Math.Clamp(MathF.Min(across, to.Y - plate.From.Y) / Glide, 0, 1);
            return MathF.Max(plate.To.Y - from.Y, 0) * met;
        }

        /// <summary>The lower left and the upper right corner of a piece, in parts of the picture.</summary>
        public static (Vector3 From, Vector3 To) EdgesOf(SceneObject piece, Camera uiCamera)
        {
            var (low, high) = WidgetBounds.Below(piece);
            return (uiCamera.ToViewport(piece.Transform.ToWorld(new Vector3(low, 0))),
                uiCamera.ToViewport(piece.Transform.ToWorld(new Vector3(high, 0))));
        }
    }
}

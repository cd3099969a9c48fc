using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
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

    /// <summary>The parts that the news of a level cover at the top, from the middle to either side.</summary>
    const float TapeWidth = 0.27f, TapeHeight = 0.4f;

    /// <summary>The part of the picture below the plate of whom the player fights that his body takes.</summary>
    const float Body = 0.17f;

    /// <summary>The part of the picture that stays free between a piece and its edge.</summary>
    const float Rim = 0.008f;

    /// <summary>The part of the picture by which names that stand one above the other are apart.</summary>
    const float Hair = 1e-4f;

    /// <summary>How far the tip of a bubble keeps from its corner.</summary>
    const float TipMargin = 18;

    /// <summary>Units to each side in which the whole interface lies, and the part of the picture that no button is as wide as.</summary>
    const float Everywhere = 1e5f, WidestButton = 0.6f;

    /// <summary>How far below the rim of its picture the tip of a bubble stands when the speaker is above it.</summary>
    const float TipInset = 8;

    /// <summary>The part of the picture that the player's own plate is wide.</summary>
    const float PlateWidth = 0.24f;

    /// <summary>Metres above the ground from which somebody speaks.</summary>
    const float Mouth = 1.4f, FallenMouth = 0.3f;

    /// <summary>
    /// The parts of the picture, across and down, that its upper corners lose to the player's plate with the clocks beside it, to the diary's line and
    /// his companions' pictures below it, and to the small map with its buttons. Each step is narrower than the one above.
    /// </summary>
    static readonly (float Width, float Height)[] leftCorner = [(0.285f, 0.17f), (PlateWidth, 0.25f), (0.17f, 0.37f), (0.05f, 0.42f)];

    static readonly (float Width, float Height)[] rightCorner = [(0.17f, 0.455f)];

    /// <summary>What is left of the upper left one while nobody is with the player, and in a fight, when the diary's line has gone, too.</summary>
    static readonly (float Width, float Height)[] lonelyCorner = leftCorner[..2], fightCorner = [(0.285f, 0.17f), (0.07f, 0.19f)];

    /// <summary>The same for the lower right corner with the buttons of a fight, from below.</summary>
    static readonly (float Width, float Height)[] lowerCorner = [(0.345f, 0.115f), (0.07f, 0.145f)];

    static readonly Comparison<Anchored> lowestFirst =
        static (one, other) => one.Piece.Transform.Position.Y.CompareTo(other.Piece.Transform.Position.Y);

    readonly List<Anchored> placed = [];

    readonly SpeechRoom room = new();

    /// <summary>The names of other players, and of what the player would take, from the lowest in the picture.</summary>
    readonly List<Anchored> names = [];

    /// <summary>All that can be clicked.</summary>
    readonly List<Collider> buttons = [];

    /// <summary>The name and health of whom the player fights.</summary>
    public SceneObject? TargetPlate { get; set; }

    /// <summary>What a fight is about stands there at the upper rim. Notes hang below it.</summary>
    public SceneObject? Score { get; set; }

    /// <summary>The news on the tape stand in the lower left of the picture, where they cover nobody who fights.</summary>
    public bool IsTapeAside { get; set; }

    SpeechRoom.Box Tape => IsTapeAside ? new(new(0, 0.07f), new(0.48f, 0.3f)) : new(new(0.5f - TapeWidth, 1 - TapeHeight), new(0.5f + TapeWidth, 1));

    /// <summary>Moves a piece over a place of the world; false when nobody looks that way.</summary>
    public static bool Place(SceneObject piece, Vector3 place, Camera? uiCamera) => Place(new Anchored(piece, null, place, uiCamera, Rim));

    /// <summary>The same for a piece that moves above or below the plate of whom the player fights.</summary>
    public static bool PlacePastPlate(SceneObject piece, Vector3 place, Camera? uiCamera) =>
        Place(new Anchored(piece, null, place, uiCamera, Rim) { PassesPlate = true });

    /// <summary>The same for a place at a height over a unit, with a part of the picture that stays free at its top.</summary>
    public static bool Place(SceneObject piece, ISceneUnit unit, float height, Camera? uiCamera, float top = Rim) =>
        Place(new Anchored(piece, unit, Vector3.UnitY * height, uiCamera, top));

    /// <summary>Shows a piece over a unit, and hides it when there is no unit or it is behind the camera.</summary>
    public static void Follow(SceneObject piece, ISceneUnit? unit, float height, Camera? uiCamera, float top = Rim) =>
        piece.SetActive(unit is not null && Place(piece, unit, height, uiCamera, top));

    /// <summary>The same for a piece that makes way for whom the player fights, and for the news of a level.</summary>
    public static void FollowBesidePlate(SceneObject piece, ISceneUnit? unit, float height, Camera? uiCamera)
    {
        Follow(piece, unit, height, uiCamera);
        HideUnderTape(piece, uiCamera);
        if (!piece.ActiveSelf || Instance.TargetPlate.OrNull() is not { ActiveInHierarchy: true } plate)
            return;

        var own = Anchored.EdgesOf(piece, uiCamera!);
        var (from, to) = Anchored.EdgesOf(plate, uiCamera!);
        var side = Vector3.UnitX * (to.X - from.X) / 4;
        if (Anchored.Meet(own, (from, to)) || Anchored.Meet(own, (from + side - Vector3.UnitY * Body, to - side)))
            piece.SetActive(false);
    }

    /// <summary>The same for a piece that is needed most in a fight: it moves above or below the plate of whom the player fights.</summary>
    public static void FollowPastPlate(SceneObject piece, ISceneUnit? unit, float height, Camera? uiCamera)
    {
        piece.SetActive(unit is not null && Place(new Anchored(piece, unit, Vector3.UnitY * height, uiCamera, Rim) { PassesPlate = true }));
        HideUnderTape(piece, uiCamera);
    }

    /// <summary>The same for a name that matters less than those of other players, and is hidden where it would lie on one.</summary>
    public static void FollowBehindNames(SceneObject piece, ISceneUnit? unit, float height, Camera? uiCamera) =>
        piece.SetActive(unit is not null && Place(new Anchored(piece, unit, Vector3.UnitY * height, uiCamera, Rim) { GivesWay = true }));

    protected override void OnLateFrame()
    {
        Camera? uiCamera = null;
        foreach (var anchored in placed)
        {
            if (anchored.Project() && anchored.IsSpeech)
                uiCamera = anchored.UICamera;
        }

        if (TargetPlate.OrNull() is { ActiveInHierarchy: true } plate)
        {
            foreach (var anchored in placed)
            {
                if (anchored.PassesPlate && anchored.Piece.OrNull() is { ActiveInHierarchy: true })
                    anchored.Pass(plate);
            }
        }

        StackNames();
        foreach (var anchored in placed)
        {
            if (anchored.GivesWay && LiesOnName(anchored))
                anchored.Piece.SetActive(false);
        }

        if (uiCamera is not null && Camera.Main is { } main)
            GiveRoom(main, uiCamera);
        placed.Clear();
    }

    /// <summary>Of people who stand close together the names stand one above the other, the highest over who is farthest away.</summary>
    void StackNames()
    {
        names.Clear();
        foreach (var anchored in placed)
        {
            if (anchored.PassesPlate && anchored.Piece.OrNull() is { ActiveInHierarchy: true })
                names.Add(anchored);
        }

        names.Sort(lowestFirst);
        for (var i = 1; i < names.Count; i++)
        {
            for (var k = 0; k < i; k++)
            {
                if (names[i].RisesAbove(names[k].Piece))
                    k = -1;
            }
        }
    }

    bool LiesOnName(Anchored name)
    {
        foreach (var other in placed)
        {
            if (other.Piece != name.Piece && (other.PassesPlate || other.GivesWay) && other.Piece.OrNull() is { ActiveInHierarchy: true }
                && name.Piece.Exists() && Anchored.Meet(Anchored.EdgesOf(name.Piece, name.UICamera!), Anchored.EdgesOf(other.Piece, other.UICamera!)))
                return true;
        }

        return false;
    }

    static void HideUnderTape(SceneObject piece, Camera? uiCamera)
    {
        if (piece.ActiveSelf && Voices.Current.IsHeard(Voice.Tape) && Anchored.BoxOf(piece, uiCamera!).PartCoveredOf(Instance.Tape) > 0)
            piece.SetActive(false);
    }

    /// <summary>Lets what is said hide nothing that matters.</summary>
    void GiveRoom(Camera main, Camera uiCamera)
    {
        room.Begin(main);
        foreach (var (width, height) in leftCorner)
            room.Take(new(new(0, 1 - height), new(width, 1)), SpeechRoom.Hidden);
        foreach (var (width, height) in rightCorner)
            room.Take(new(new(1 - width, 1 - height), Vector2.One), SpeechRoom.Hidden);
        foreach (var (width, height) in lowerCorner)
            room.Take(new(new(1 - width, 0), new(1, height)), SpeechRoom.Hidden);
        TakeButtons(uiCamera);
        if (Voices.Current.IsHeard(Voice.Tape))
            room.Take(Tape);
        foreach (var anchored in placed)
        {
            if (!anchored.IsSpeech && anchored.Piece.OrNull() is { ActiveInHierarchy: true } piece)
                room.Take(Anchored.BoxOf(piece, uiCamera));
        }

        foreach (var news in Voices.Current.News)
        {
            var way = WayLeft(news, uiCamera);
            if (way == default)
                room.Take(Anchored.BoxOf(news, uiCamera), SpeechRoom.Note);
            else
                room.Take(Anchored.BoxOf(news, uiCamera).Moved(way));
        }
        foreach (var anchored in placed)
        {
            if (anchored.IsSpeech && anchored.Piece.OrNull() is { ActiveInHierarchy: true })
                anchored.Speak(room, main);
        }

        room.End();
    }

    /// <summary>How far news still slide: words leave the place where they will stand before they are there.</summary>
    static Vector2 WayLeft(SceneObject news, Camera uiCamera) =>
        news.Get<TweenPosition>() is { Enabled: true, To: var end } && news.Parent is { } parent
            ? (uiCamera.ToViewport(parent.Transform.ToWorld(end)) - uiCamera.ToViewport(news.Transform.Position)).AsVector2()
            : default;

    /// <summary>Takes every button of the display but those that stand over something of the world, and masks.</summary>
    void TakeButtons(Camera uiCamera)
    {
        Physics.Current.FindTouching(new Bounds(Vector3.Zero, new Vector3(Everywhere)), buttons, 1 << Layers.UI, true);
        foreach (var button in buttons)
        {
            var box = new SpeechRoom.Box(uiCamera.ToViewport(button.Bounds.Min).AsVector2(), uiCamera.ToViewport(button.Bounds.Max).AsVector2());
            if (box.To.X - box.From.X < WidestButton && button.Object.Get<Sprite>() is not { Alpha: 0 } && !IsPlaced(button.Object))
                room.TakeRest(box, SpeechRoom.Hidden);
        }
    }

    bool IsPlaced(SceneObject item)
    {
        foreach (var anchored in placed)
        {
            if (anchored.Piece.Exists() && (item == anchored.Piece || item.IsBelow(anchored.Piece)))
                return true;
        }

        return false;
    }

    static bool Place(Anchored anchored)
    {
        if (!anchored.Project())
            return false;

        Instance.Add(anchored);
        return true;
    }

    /// <summary>Words are placed twice in the frame in which they begin. The second time they would make way for themselves.</summary>
    void Add(Anchored anchored)
    {
        for (var i = 0; anchored.IsSpeech && i < placed.Count; i++)
        {
            if (placed[i].Piece != anchored.Piece)
                continue;

            placed[i] = anchored;
            return;
        }

        placed.Add(anchored);
    }

    readonly record struct Anchored(SceneObject Piece, ISceneUnit? Unit, Vector3 Offset, Camera? UICamera, float Top)
    {
        public bool IsSpeech => Top == ButtonRow;

        public bool PassesPlate { get; init; }

        public bool GivesWay { get; init; }

        /// <summary>What another player says hangs a little above the piece that stands on his head.</summary>
        SceneObject? Tip => Piece.Find("tip") ?? (Piece.ChildCount > 0 ? Piece[0].Find("tip") : null);

        public bool Project()
        {
            if (Camera.Main is not { } main || UICamera.Missing() || Piece.Missing() || Unit is EngineObject { IsDestroyed: true })
                return false;

            var seen = main.ToViewport((Unit?.SeenAt ?? default) + Offset);
            if (seen.Z <= 0)
                return false;

            // Words without a face would seem to be the crate's below them, or the companion's in his picture.
            if (IsSpeech && Unit is not null
                && (!IsInside(main.ToViewport(Unit.SeenAt + Vector3.UnitY)) || IsUnderPlate(main.ToViewport(Unit.SeenAt + Vector3.UnitY * Mouth))))
                return false;

            Piece.Transform.Position = UICamera.FromViewport(seen) with { Z = 0 };
            if (IsSpeech && Tip is { } tip)
                Turn(tip, Vector3.Zero, 0);
            if (Unit is null || IsSpeech || IsInTheOpen(seen) || !IsInside(main.ToViewport(Unit.SeenAt)))
                return true;

            Piece.Transform.Position = UICamera.FromViewport(seen + WayInside(UICamera)) with { Z = 0 };
            return true;
        }

        /// <summary>Goes the shorter way past a plate, if there is room above it.</summary>
        public void Pass(SceneObject plate)
        {
            var own = EdgesOf(Piece, UICamera!);
            var other = EdgesOf(plate, UICamera!);
            if (!Meet(own, other))
                return;

            var up = other.To.Y - own.From.Y;
            var down = own.To.Y - other.From.Y;
            Lift(up < down && own.To.Y + up < 1 - Rim ? up : -down);
        }

        /// <summary>Goes above another piece on which it lies; false when it doesn't.</summary>
        public bool RisesAbove(SceneObject piece)
        {
            var own = EdgesOf(Piece, UICamera!);
            var other = EdgesOf(piece, UICamera!);
            if (!Meet(own, other))
                return false;

            Lift(other.To.Y - own.From.Y + Hair);
            return true;
        }

        void Lift(float way) =>
            Piece.Transform.Position = UICamera!.FromViewport(UICamera.ToViewport(Piece.Transform.Position) + Vector3.UnitY * way) with { Z = 0 };

        /// <summary>Moves words to where there is room for them, and points their tip at the speaker.</summary>
        public void Speak(SpeechRoom room, Camera main)
        {
            var mouth = Unit?.SeenAt + Vector3.UnitY * (Unit is ICharacterUnit { IsAlive: false } ? FallenMouth : Mouth);
            var head = Piece.Transform.Position;
            var way = room.Find(Piece, BoxOf(Piece, UICamera!), Unit, main, new(new(Rim), new(1 - Rim, 1 - Top)));
            if (way == default)
                return;

            Piece.Transform.Position = UICamera!.FromViewport(UICamera.ToViewport(head) + new Vector3(way, 0)) with { Z = 0 };
            if (Tip is { } tip)
                Point(tip, head, mouth is { } place ? UICamera.FromViewport(main.ToViewport(place)) : head);
        }

        /// <summary>
        /// The tip of a bubble that has moved stays as near to the speaker as the bubble reaches: below it, above it when it had to sink below
        /// him, and at its side when it hangs beside him.
        /// </summary>
        static void Point(SceneObject tip, Vector3 head, Vector3 mouth)
        {
            if (tip.Parent?.Find("bg_left")?.Get<Widget>() is not { Width: var side, Height: var top })
                return;

            var across = tip.Parent.Transform.ToLocal(head).X;
            var up = tip.Parent.Transform.ToLocal(mouth).Y;
            var most = MathF.Max(side - TipMargin, 0);
            if (MathF.Abs(across) > side && up > -TipMargin && up < top)
                Turn(tip, new(MathF.CopySign(side, across), MathF.Max(MathF.Min(up, top - TipMargin), TipMargin), 0), MathF.CopySign(90, across));
            else if (up >= top)
                Turn(tip, new(Math.Clamp(across, -most, most), top - TipInset, 0), 180);
            else
                Turn(tip, new(Math.Clamp(across, -most, most), 0, 0), 0);
        }

        static void Turn(SceneObject tip, Vector3 place, float angle)
        {
            tip.Transform.LocalPosition = place;
            tip.Transform.LocalRotation = Rotation.Euler(0, 0, angle);
        }

        /// <summary>A piece there reaches neither an edge nor what lies in a corner.</summary>
        static bool IsInTheOpen(Vector3 place) => place is { X: > 0.32f and < 0.58f, Y: > 0.15f and < 0.8f };

        public static bool Meet((Vector3 From, Vector3 To) one, (Vector3 From, Vector3 To) other) =>
            MathF.Min(one.To.X, other.To.X) > MathF.Max(one.From.X, other.From.X)
            && MathF.Min(one.To.Y, other.To.Y) > MathF.Max(one.From.Y, other.From.Y);

        /// <summary>The player's own plate covers it, or the diary's line below that, which goes in a fight.</summary>
        static bool IsUnderPlate(Vector3 place)
        {
            const float Plate = 0.13f, WithDiary = 0.25f;
            return place.X < PlateWidth && place.Y > 1 - (Danger.Current.IsCalm ? WithDiary : Plate);
        }

        static bool IsInside(Vector3 place) => place is { X: > 0 and < 1, Y: > 0 and < 1 };

        /// <summary>
        /// How far the piece has to move so that nothing of it lies beyond the edges or under the corners.
        /// </summary>
        Vector3 WayInside(Camera uiCamera)
        {
            var (from, to) = EdgesOf(Piece, uiCamera);
            var top = Danger.Current.HasPassed ? ButtonRow : Top;
            var way = new Vector3(MathF.Max(Rim - from.X, 0) - MathF.Max(to.X - 1 + Rim, 0), -MathF.Max(to.Y - 1 + top, 0), 0);
            var height = 1 - to.Y - way.Y;
            var isAlone = NetData.Instance.HeroData is not { IsAnybodyAlong: true } && !UdpUnitWrapper.HasCompany;
            var corner = !isAlone ? leftCorner : Danger.Current.IsCalm ? lonelyCorner : fightCorner;
            var left = WayOff(corner, from.X + way.X, height, uiCamera.Aspect);
            var right = WayOff(rightCorner, 1 - to.X - way.X, height, uiCamera.Aspect);
            way += new Vector3(left.Across - right.Across, -MathF.Max(left.Down, right.Down), 0);
            var low = WayOff(lowerCorner, 1 - to.X - way.X, from.Y + way.Y, uiCamera.Aspect);
            return way + new Vector3(-low.Across, low.Down, 0);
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

        /// <summary>The lower left and the upper right corner of a piece, in parts of the picture.</summary>
        public static (Vector3 From, Vector3 To) EdgesOf(SceneObject piece, Camera uiCamera)
        {
            var (low, high) = WidgetBounds.Below(piece);
            return (uiCamera.ToViewport(piece.Transform.ToWorld(new Vector3(low, 0))),
                uiCamera.ToViewport(piece.Transform.ToWorld(new Vector3(high, 0))));
        }

        public static SpeechRoom.Box BoxOf(SceneObject piece, Camera uiCamera)
        {
            var (from, to) = EdgesOf(piece, uiCamera);
            return new(from.AsVector2(), to.AsVector2());
        }
    }
}

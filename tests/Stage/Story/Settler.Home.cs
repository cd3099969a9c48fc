using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Story;

/// <summary>How he builds, and uses what he has built.</summary>
partial class Settler
{
    /// <summary>Pixels from the middle of the screen within which he doesn't turn the view further.</summary>
    const float Centred = 60;

    /// <summary>Pixels by which he moves the mouse, so that what he holds follows it.</summary>
    const float Jolt = 80;

    static readonly string[] Tabs = ["base", "defence", "resource", "decorate", "function"];

    /// <summary>Where else in its cell a place can be clicked, in metres: the buttons of what is in hand may lie over its middle.</summary>
    static readonly float[] Aside = [0, 0.6f, -0.6f, 1, -1];

    /// <summary>Where he stands before a building: to the south, or elsewhere when E means something that lies there.</summary>
    static readonly Vector3[] Sides = [-Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitX, Vector3.UnitZ];

    static bool IsBuilding => HomeSceneContainer.EditUtils is { IsActive: true };

    /// <summary>Puts up a building on each place: on its cell and those to the north and east, or a wall at the nearest edge.</summary>
    public void Build(int id, List<Vector3> places)
    {
        var model = ModelOf(id);
        var left = places.FindAll(place => !Stands(id, place));
        if (Bags.CountOf(id) < left.Count)
            Provide(CostOf(id, left.Count));

        GoHome();
        Eat();
        if (Stock(id) > 0)
            Fetch([(id, left.Count)]);
        Repeat($"{id} can't be put up", () =>
        {
            Heed();
            Do("key B", $"click Tab/{Tabs[model.iType - 1]}");
            while (left.Count > 0 && IsBuilding && PutUp(id, left[0]))
                left.RemoveAt(0);
            if (IsBuilding)
                Do("key B", "wait 0.5");
            return left.Count == 0;
        });
        Heed();
    }

    /// <summary>Walks up to a building and uses it.</summary>
    public void Open(int id) => Open(Saved<HomeState>().Buildings.Find(building => building.buildId == id)
        ?? throw new StageException($"No {id} stands at home"));

    void Open(ProtoHomeBuilding building)
    {
        GoHome();
        var id = building.buildId;
        var spot = Spot.Of(building);
        var half = ModelOf(id).iSize / 2f;
        var middle = new Vector3(spot.X + half - HomeRules.Cells / 2, 0, spot.Z + half - HomeRules.Cells / 2) * HomeRules.CellSize;
        var tries = 0;
        Repeat($"{id} doesn't come into reach", () =>
        {
            WalkAlert(Game, middle + Sides[tries++ % Sides.Length] * (half * HomeRules.CellSize + 0.5f), 0.7f);
            Walker.Face(Game, middle);
            new Walker(Game).Walk(() => IsAtHand() || IsStopped ? Here : middle, 0);

            // When he stands still, something beside it may be nearer.
            Do("wait 0.1");
            if (SceneUnitContainer.MainPlayer is MainPlayerComponent { mCurFocus: ResBag })
            {
                // One of the late fell right beside it. E opens what he has, and then takes it.
                Do("key E", "wait 0.5", "key E", "wait 0.5");
                if (Sees("BagPanel"))
                    Close();
            }

            if (!IsAtHand())
                return false;

            // A blow keeps it shut.
            Do("key E", "wait 1");
            if (!IsInUse())
                Heed();
            return IsInUse();
        });

        // A bed asks whether he sleeps.
        bool IsInUse() => Sees("BagPanel") || Sees("TakeRest");

        bool IsAtHand() =>
            SceneUnitContainer.MainPlayer is MainPlayerComponent { mCurFocus: HomeNetBuildProp focus }
            && focus.BuildSrl == building.buildSrl;
    }

    /// <summary>What so many pieces of a thing or building take.</summary>
    List<(int Id, int Count)> CostOf(int id, int count) => BlueprintOf(id) is { } blueprint
        ? CostOf(blueprint, count)
        : HomeRules.ParseItems(ModelOf(id).sNeedItem).ConvertAll(need => (need.Id, need.Count * count));

    CSVHomeBuildModel ModelOf(int id) => Tables.CSVHomeBuildModel.Find(row => row.iBuildID == id)!;

    /// <summary>Whether one of these has stood there since before he died, or was held up.</summary>
    bool Stands(int id, Vector3 place) => Saved<HomeState>().Buildings.Exists(building => building.buildId == id
        && building.buildPos == CellOf(place) && (!HomeRules.IsWall(ModelOf(id)) || building.buildDir == SideOf(place)));

    static int CellOf(Vector3 place) => new Spot(HomeRules.IndexOf(place.X), HomeRules.IndexOf(place.Z)).CellId;

    /// <summary>The side of its cell that is nearest to a place.</summary>
    static int SideOf(Vector3 place)
    {
        var east = FromMiddle(place.X);
        var north = FromMiddle(place.Z);
        if (MathF.Abs(east) > MathF.Abs(north))
            return east > 0 ? NetHomeBuild.ori_right : NetHomeBuild.ori_left;
        return north > 0 ? NetHomeBuild.ori_fwd : NetHomeBuild.ori_back;

        static float FromMiddle(float at) => at - (HomeRules.IndexOf(at) + 0.5f - HomeRules.Cells / 2) * HomeRules.CellSize;
    }

    /// <summary>Answers false when the view of his home has closed meanwhile.</summary>
    bool PutUp(int id, Vector3 place)
    {
        Repeat($"Nothing can be built at {place}", () => !IsBuilding || Stands(id, place) || Offers(id, place));
        if (!IsBuilding)
            return false;

        // A click on what is held has put it up already.
        if (!Stands(id, place))
            Do("key E", $"until saved.HomeState.LastSerial > {Saved<HomeState>().LastSerial} within 3");
        Do("wait 0.4");
        return true;
    }

    /// <summary>Chooses a building, and points where it shall stand. Answers whether it is held there.</summary>
    bool Offers(int id, Vector3 place)
    {
        if (HomeSceneContainer.EditUtils!.CurFocus is not HomeCreateUtil)
            Pick($"listBuilds/{id}");
        Study();
        Look(place, way =>
        {
            if (IsBuilding && MathF.Abs(way.X) > Centred)
                Do($"key {(way.X > 0 ? Key.D : Key.A)} 0.2");
            if (IsBuilding && MathF.Abs(way.Y) > Centred)
                Do($"key {(way.Y > 0 ? Key.W : Key.S)} 0.2");
        });
        Game.Until(() => CameraDriven.Main is not { WayLeft: not { X: 0, Z: 0 } }, "the view to rest");
        if (IsHeldThere())
            return true;

        // What is large has its middle under the pointer.
        var middle = place + new Vector3(1, 0, 1) * ((ModelOf(id).iSize - 1) * HomeRules.CellSize / 2);
        var pixels = Aside.Select(north => Hands.PixelOf(middle + Vector3.UnitZ * north)).ToList();
        var goal = pixels.Find(IsOpen) is { X: > 0 } open ? open : pixels[0];
        if (HomeSceneContainer.EditUtils?.CurFocus is HomeCreateUtil)
        {
            // Where the view has brought the place under the mouse, what he holds follows only once that moves.
            Game.Hands.Slide(goal - Vector2.UnitY * Jolt);
            Game.Hands.Slide(goal);
            Game.Run(0.4);

            // What is high is under the mouse as he sees it, and not where it stands.
            if (!IsHeldThere() && HomeSceneContainer.EditUtils?.CurFocus is { } seen)
                Game.Hands.Slide(Hands.PixelOf(middle + SquareOf(CellOf(place)) - SquareOf(seen.CurCellId)));
        }
        else
            Game.Hands.Touch(goal);
        Game.Run(0.4);
        return IsHeldThere();

        // A click on what is held already puts it up.
        bool IsHeldThere() => HomeSceneContainer.EditUtils?.CurFocus is { } held && held.CurCellId == CellOf(place)
            && (!HomeRules.IsWall(ModelOf(id)) || held.CurOri == SideOf(place));

        static Vector3 SquareOf(int cell) => new Vector3(HomeGround.GetCellX(cell), 0, HomeGround.GetCellZ(cell)) * HomeRules.CellSize;

        static bool IsOpen(Vector2 pixel) => Pointer.Current.FindAt(pixel) is { Name: "bg" };
    }
}

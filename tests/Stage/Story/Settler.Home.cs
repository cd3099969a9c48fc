using System.Numerics;
using CSV;
using Engine;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Story;

partial class Settler
{
    const int MarchSeconds = 600;

    /// <summary>Longer than anybody is weak.</summary>
    const int WeakSeconds = 330;

    static readonly string[] Tabs = ["base", "defence", "resource", "decorate", "function"];

    /// <summary>Where else in its cell a place can be clicked, in metres.</summary>
    static readonly float[] Aside = [0, 1, -1];

    /// <summary>Puts up a building on each place: on its cell and those to the north and east, or a wall at the nearest edge.</summary>
    public void Build(int id, List<Vector3> places)
    {
        var model = ModelOf(id);
        if (Bags.CountOf(id) < places.Count)
        {
            Obtain(BlueprintOf(id) is { } blueprint
                ? CostOf(blueprint, places.Count)
                : HomeRules.ParseItems(model.sNeedItem).ConvertAll(need => (need.Id, need.Count * places.Count)));
        }

        GoHome();
        Do("key B", $"click Tab/{Tabs[model.iType - 1]}");
        foreach (var place in places)
        {
            if (HomeSceneContainer.EditUtils!.CurFocus is not HomeCreateUtil)
                Pick($"listBuilds/{id}");
            Study();
            Aim(place);
            Do("key E", $"until saved.HomeState.LastSerial > {Saved<HomeState>().LastSerial} within 3", "wait 0.4");
        }

        Do("key B", "wait 0.5");
        Heed();
    }

    /// <summary>Walks up to a building from the south, and uses it.</summary>
    public void Open(int id)
    {
        GoHome();
        var spot = Spot.Of(Saved<HomeState>().Buildings.Find(building => building.buildId == id)
            ?? throw new StageException($"No {id} stands at home"));
        var half = ModelOf(id).iSize / 2f;
        var middle = new Vector3(spot.X + half - HomeRules.Cells / 2, 0, spot.Z + half - HomeRules.Cells / 2) * HomeRules.CellSize;
        var front = middle - Vector3.UnitZ * (half * HomeRules.CellSize + 0.5f);
        if (!IsAtHand())
            new Walker(Game).Walk(() => front, 0.7f);
        Repeat($"{id} doesn't come into reach", () =>
        {
            new Walker(Game).Walk(() => IsAtHand() ? Here : middle, 0);
            Game.Run(0.3);
            return IsAtHand();
        });
        Do("key E", "until BagPanel within 3");

        bool IsAtHand() =>
            SceneUnitContainer.MainPlayer is MainPlayerComponent { mCurFocus: HomeNetBuildProp focus } && focus.ModelData.iBuildID == id;
    }

    /// <summary>He is weak, and the late in his yard leave him alone until he strikes.</summary>
    static bool IsSpared => NetData.Instance.ZWaveContext is { SparesHost: true };

    static bool IsMenuAt(Vector2 pixel) => Pointer.Current.FindAt(pixel) is { } hit
        && NodePath.Find("HomeCreateInfraMenu").Concat(NodePath.Find("HomeBuildPopupMenu")).Any(hit.IsBelow);

    CSVHomeBuildModel ModelOf(int id) => play.Host.Tables.CSVHomeBuildModel.Find(row => row.iBuildID == id)!;

    /// <summary>Clicks until the building in hand is offered on a place.</summary>
    void Aim(Vector3 place) => Repeat($"Nothing can be built at {place}", () =>
    {
        Look(place, way => Do(MathF.Abs(way.X) > MathF.Abs(way.Y)
            ? $"key {(way.X > 0 ? Key.D : Key.A)} 0.2"
            : $"key {(way.Y > 0 ? Key.W : Key.S)} 0.2"));
        Game.Hands.Touch(Aside.Select(north => Hands.PixelOf(place + Vector3.UnitZ * north)).First(pixel => !IsMenuAt(pixel)));
        Game.Run(0.4);
        return HomeSceneContainer.EditUtils!.CurFocus?.CurCellId == new Spot(HomeRules.IndexOf(place.X), HomeRules.IndexOf(place.Z)).CellId;
    });

    void GoHome()
    {
        if (Map != Home)
            Travel(Home);
        Heed();
    }

    void MeetWave(long setOut)
    {
        if (MarchSeconds - (Game.Server.Clock.Now - setOut) / 1000 is > 0 and var left)
            Do($"skip {left}");
        Game.Until(() => IsInterrupted || Prey(_ => true) is not null, "the wave");
        if (IsSpared)
            Game.Until(() => IsInterrupted || !IsSpared, "the late to go, or strength to come back", WeakSeconds);
        else if (Prey(_ => true) is { } monster)
            Fight(monster);
        Game.Run(Saved<WaveState>().Wave is null ? 3 : 0.5);
    }
}

using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Zell.Scene;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he gets from place to place, and what he goes there for.</summary>
partial class Settler
{
    const int LongestWay = 300;
    const int KitsForTheWayHome = 3;

    /// <summary>So many sacks at most lie before one door.</summary>
    const int MostFallen = 4;

    /// <summary>So many bandages are as good as a kit.</summary>
    const int BandagesForAKit = 2;
    const int EdgeCells = 2;

    static readonly string[] vehicles = ["Bike", "Car"];

    /// <summary>All that he has against wounds, bandages among it.</summary>
    int Kits => Bags.CountOf(FirstAidKit) + KitsOnBelt + InHand(Bandage) / BandagesForAKit;

    /// <summary>Somebody is upon him, or a notice holds his keys.</summary>
    bool IsStopped => Attacker() is not null || IsWaylaid || IsNoticeOpen;

    /// <summary>
    /// Leaves the map at its nearest edge, and goes to a place. He never runs: the last fights ask for all the stamina that he has.
    /// </summary>
    /// <param name="mapId">The place.</param>
    /// <param name="vehicle">"Bike" or "Car"; without one he goes on as he has come.</param>
    public void Approach(int mapId, string vehicle = "")
    {
        if (Map != 0)
            Leave();
        Heed();
        if (Saved<LocationState>().Map == mapId)
            return;

        var position = Tables.Map(mapId)!.fArrPosition;
        var grip = new Vector2(Screen.Current.Width, Screen.Current.Height) / 2;
        Game.Hands.Touch(Look(new Vector3(position[0], 0, position[1]), way => Game.Hands.Drag(grip, grip - way)));
        Do("wait 0.5");
        if (vehicle == "")
            vehicle = Array.Find(vehicles, kind => Sees($"Movement/{kind}MoveBtn")) ?? "";
        else if (Sees($"MapInfo/{vehicle}"))
            Do($"click MapInfo/{vehicle}");
        Do($"click {vehicle}MoveBtn", $"until saved.LocationState.Map = {mapId} within 3");
        Game.Until(() => Sees("MapPanel/\"You are at\""), "the end of the way", LongestWay, 0.5f);
        Heed();
    }

    public void Travel(int mapId, string vehicle = "")
    {
        Say($"sets out for {mapId}");
        Approach(mapId, vehicle);

        // Whoever falls as he leaves a map is at home already.
        if (Map == mapId)
            return;

        // Whoever has just arrived goes in by himself.
        Do("wait 1");
        if (Sees("MapCell/EnterBtn"))
            Do("click MapCell/EnterBtn");
        Do("until scene != \"MainMap\"", "until MainMenuPanel", "include _arrived");
        Heed();
    }

    /// <summary>Fights one kind, or all but the bosses, for as long as they, his weapons and his medicine last.</summary>
    public void Prowl(int kind)
    {
        wanted = kind;

        // Whoever has come with no more than he keeps for the way home would turn round at the gate each time.
        var kept = Kits > KitsForTheWayHome ? KitsForTheWayHome : 0;
        while (Weapon != 0 && Kits > kept
            && Prey(monster => kind == 0 ? IsClearOfBosses(monster.Position) : KindOf(monster) == kind) is { } prey)
        {
            Chase(prey, 6, () => Attacker() is not null);
            Fight(Attacker() ?? prey);
            Heed();
        }
    }

    /// <summary>
    /// Dresses his wounds, walks to a place, opens the door that may be there, and fights all within sight. Not after he has woken at home, or strayed off
    /// the map.
    /// </summary>
    public void Storm(Vector3 place)
    {
        if (Map is Home or 0)
            return;

        DressWounds();
        WalkAlert(Game, place, 0.6f);
        Do("key E", "wait 2");

        // Whoever has fallen before a door is searched first, and the door is still shut.
        for (var tries = 0; tries < MostFallen && Sees("BagPanel"); tries++)
        {
            Do("key E", "wait 0.5");
            if (Sees("BagPanel"))
                Close();
            Do("key E", "wait 2");
        }

        if (Sees("BagPanel"))
            Close();
        Prowl(0);
    }

    static Vector3 EdgeTowards(float degrees)
    {
        var place = Here;
        var step = Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(degrees));
        while (!GroundAttrs.IsGroundBorder(place, EdgeCells))
            place += step;
        return place;
    }

    void GoHome()
    {
        if (Map != Home)
            Travel(Home);
        Heed();
    }

    void Leave()
    {
        // A fight near the edge may have taken him off the map already.
        if (SceneUnitContainer.MainPlayer is not null)
            WalkOut();
        Do("include _worldmap");
    }

    void WalkOut()
    {
        var walker = new Walker(Game);
        var edges = Enumerable.Range(0, 36).Select(i => EdgeTowards(i * 10))
            .OrderBy(place => !IsClearOfBosses(place)).ThenBy(place => Vector3.Distance(place, Here)).ToList();
        if (!edges.Exists(walker.CanReach))
            walker.Walk(() => Doorsteps.First(walker.CanReach), 0.5f);
        var edge = edges.First(walker.CanReach);
        Repeat("He doesn't get away", () =>
        {
            if (IsNoticeOpen)
                Heed();

            // Whoever stops beyond the border to wind on his dressings stays there.
            Do("until player.IsAtWork = false within 60");
            var isHeldUp = false;
            walker.Walk(() => (isHeldUp |= IsNoticeOpen) ? Here : edge, 0.6f);
            return !isHeldUp;
        });
    }

    /// <summary>The places before and behind the doors of his home: a door opens for whoever stands there.</summary>
    static IEnumerable<Vector3> Doorsteps => HomeSceneContainer.NetBuildings.Values.Where(building => building.DoorConnectCellId != -1)
        .SelectMany(door => new[] { door.CellId, door.DoorConnectCellId }).Select(cell => HomeSceneContainer.Ground!.GetCell(cell)!.Center);

    /// <summary>Walks, and deals with whoever and whatever stops him on the way.</summary>
    void WalkAlert(GameDriver game, Vector3 goal, float near) => Repeat($"He doesn't get to {goal}", () =>
    {
        Heed();
        new Walker(game).Walk(() => IsStopped ? Here : goal, near);
        return !IsStopped;
    });
}

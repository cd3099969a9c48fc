using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class HomeUnit
{
    /// <summary>Metres from which on a part of a building stops looks and blows, as the walls of the house do.</summary>
    const float RoomHeight = 2.5f;

    /// <summary>The cells under such parts.</summary>
    readonly CoveredCells highParts = new();

    protected static bool IsPlayerFree => SceneUnitContainer.MainPlayer is { } player && GeometryExtensions.IsWalkable(player.Position, 0);

    /// <summary>The cells of the walkers' grid that the building closes.</summary>
    protected List<GridCell> mCoveredCells { get; } = [];

    /// <summary>Closes the cells under the model's boxes. A floor closes none.</summary>
    public void EnableObstacles()
    {
        if (mLoadedGo is null || NetHomeBuild.IsFloor(Model) || Grids.Current.GetGrid(Position) is not { } grid)
            return;

        DisableObstacles();
        var boxes = mLoadedGo.GetAllBelow<BoxCollider>(false).ToList();
        foreach (var box in boxes)
        {
            grid.GetCells(box.Bounds, mCoveredCells);
            if (box.Size.LengthSquared() > (mBoxBound?.Size.LengthSquared() ?? 0))
                mBoxBound = box;
        }
        mCoveredCells.RemoveAll(HomeObstacles.Current.IsShutByTerrain);
        var stoodFree = IsPlayerFree;
        foreach (var cell in mCoveredCells)
            SetObstacleAttr(cell);
        if (!NetHomeBuild.IsWall(Model))
            highParts.Close(grid, boxes.FindAll(static box => box.Bounds.Size.Y >= RoomHeight));
        MakeWay(stoodFree);
        WyxGameService.messageBus.Post(new HomeZombieMsg(HomeZombieMsg.MsgCode.WayShut));
    }

    public virtual void DisableObstacles()
    {
        foreach (var cell in mCoveredCells)
            ClearObstacleAttr(cell);
        mCoveredCells.Clear();
        highParts.Open();
    }

    protected virtual void SetObstacleAttr(GridCell cell)
    {
        HomeObstacles.Current.Add(cell, false);
        cell.SetBlockMask((int)AttributeExtType.Attack_Entity);
    }

    protected virtual void ClearObstacleAttr(GridCell cell)
    {
        if (HomeObstacles.Current.Remove(cell, false))
            cell.SetBlockMask(0);
    }

    /// <summary>Lets whoever stands on cells that have just been closed step out.</summary>
    /// <param name="stoodFree">The player didn't stand on closed ground before.</param>
    protected void MakeWay(bool stoodFree)
    {
        MoveOutGuest();
        if (stoodFree)
            MoveOutHost();
        MoveOutPeople();
    }

    /// <summary>A host may build where his guest stands. A door that falls shut behind him keeps him in no room, however small.</summary>
    void MoveOutGuest()
    {
        if (NetData.Instance.MainPlayerData is not { IsFriendHome: true } || SceneUnitContainer.MainPlayer is not MainPlayerComponent guest
            || (NetHomeBuild.IsDoor(Model) && GeometryExtensions.IsWalkable(guest.Position, 0)))
            return;

        var open = FindWayOut(guest.Position);
        if (open != guest.Position)
            guest.TeleportTo(open);
    }

    /// <summary>What he has put together is longer than its pieces were. In a bed he stays.</summary>
    static void MoveOutHost()
    {
        if (SceneUnitContainer.MainPlayer is MainPlayerComponent { MotionState: not (PlayerMotionState.Resting or PlayerMotionState.Sleeping) } host
            && !GeometryExtensions.IsWalkable(host.Position, 0))
            host.TeleportTo(FindWayOut(host.Position));
    }

    /// <summary>The nearest place from which one can walk about, unless a wall stands between and there is another in the same room.</summary>
    static Vector3 FindWayOut(Vector3 place)
    {
        var open = GeometryExtensions.GetWayOut(place);
        if (HomeSceneContainer.Ground is not { } ground || ground.IsOpenBetween(place, open))
            return open;

        var beside = ground.StandBefore(place, place);
        return GeometryExtensions.GetWayOut(beside) == beside ? beside : open;
    }

    /// <summary>
    /// Companions and the postman step aside, too, and leave some room before it. Whoever lies in a bed or sits on a couch stays there.
    /// </summary>
    void MoveOutPeople()
    {
        const float Stride = 0.8f;
        var people = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < people.Count; i++)
        {
            if (people[i] is not CharacterMovable person || person is not (HeroComponent or PeacefulHero or AIDriveHuman)
                || person is CharacterPlayer { MotionState: PlayerMotionState.Resting or PlayerMotionState.Sleeping }
                || GeometryExtensions.IsWalkable(person.Position, 0))
                continue;

            person.StepOntoOpenGround();
            person.MoveTo(person.Position + (person.Position - Position).HorizonDirection().Normalized() * Stride, EAIMoveType.TaskGuide);
        }
    }
}

using System.Numerics;

namespace Engine.Tests.Paths;

public class GridComponentTests : IDisposable, IPathConsumer
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    void IPathConsumer.ConsumePathResult(PathResult result)
    {
    }

    [GameFact]
    public void Grids_are_ready_before_anything_else_of_a_scene_wakes()
    {
        var top = SceneObject.Detached("top");
        var first = SceneObject.Detached("first");
        first.Add<Watcher>();
        first.SetParentForTemplate(top);
        var second = SceneObject.Detached("grid");
        second.Add<GridComponent>().Data = new GridData(10, 10, 1);
        second.SetParentForTemplate(top);
        world.World.Scenes.Source = _ => new Template(top);
        world.World.Scenes.Load("field");
        world.Frames();
        Assert.True(world.World.Scenes.Find<Watcher>()!.FoundGrid);

        List<GridStatusMessage> messages = [];
        Grids.Current.StatusChanged += messages.Add;
        world.World.Scenes.Find<GridComponent>()!.Object.SetActive(false);
        Assert.Null(Grids.Current.GetGrid(default));
        Assert.Equal(GridStatus.Disabled, Assert.Single(messages).Status);
    }

    [GameFact]
    public void Paths_lead_over_the_edges_of_neighbouring_grids()
    {
        var left = Make(-10, 3);
        var right = Make(10, 3);
        var portal = Assert.Single(Grids.Current.Portals);
        Assert.True(portal.Connects(left, right));

        var result = PathService.Current.Find(new PathRequest(new Vector3(-15, 0, 2), new Vector3(15, 0, 2), new PathUnit(0.5f), this));
        Assert.Equal(PathStatus.Complete, result.Status);
        Assert.Equal(new Vector3(15, 3, 2), result.Path!.Last with { Y = 3 });
        Assert.Equal(300, result.Cost, 20f);
        Assert.Empty(GridConnector.Connect(world.World.Scenes.Find<GridComponent>()!, GridSide.Right));

        static PathGrid Make(float x, float y)
        {
            var item = new SceneObject("grid");
            item.Transform.Position = new Vector3(x, y, 0);
            item.SetActive(false);
            var component = item.Add<GridComponent>();
            component.Data = new GridData(20, 20, 1);
            component.AutomaticConnection = true;
            item.SetActive(true);
            return component.Grid!;
        }
    }

    sealed class Watcher : Component
    {
        public bool FoundGrid { get; private set; }

        protected override void OnCreated() => FoundGrid = Grids.Current.GetGrid(default) is not null;
    }
}

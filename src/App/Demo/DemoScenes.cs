namespace App.Demo;

/// <summary>The scenes that "--scene" can show instead of the game: three for looking at the renderer's work, and all maps.</summary>
static class DemoScenes
{
    public static void Build(string name)
    {
        switch (name)
        {
            case "camp":
                CampScene.Build();
                break;
            case "crowd":
                CrowdScene.Build();
                break;
            case "looks":
                LooksScene.Build();
                break;
            default:
                MapScene.Build(name);
                break;
        }
    }
}

namespace App.Demo;

/// <summary>The scenes that "--scene" can show instead of the game.</summary>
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
                throw new ArgumentException($"There is no scene \"{name}\" to look at, only camp, crowd and looks.");
        }
    }
}

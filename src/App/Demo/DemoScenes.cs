namespace App.Demo;

/// <summary>The scenes that "--scene" can show instead of the game: stages for looking at our work, and all maps.</summary>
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
            case "people":
                PeopleScene.Build(12);
                break;
            case "peoples":
                PeopleScene.Build(100);
                break;
            default:
                MapScene.Build(name);
                break;
        }
    }
}

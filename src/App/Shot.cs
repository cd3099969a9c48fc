using Engine;
using Engine.Desktop;

namespace App;

/// <summary>Takes a picture of the running program and ends it, for scripts.</summary>
static class Shot
{
    public static void Take(GameWindow window, string file, float after)
    {
        World.Current.AddStep(FrameStage.Input, () =>
        {
            if (Time.Real < after)
                return;

            window.SavePicture(file);
            window.Close();
        });
    }
}

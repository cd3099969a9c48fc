using Engine;
using Zell.GameData;

namespace App;

/// <summary>Tells the player why the game can't start, and ends the program with a click.</summary>
static class StoppedStart
{
    /// <param name="reason">The key of one of the texts that come with the program.</param>
    public static void Show(string reason)
    {
        LocalData.Instance.InitInternalStr();
        World.Current.Scenes.Changed += scene =>
        {
            var plate = scene.Find("UI Root/Plate")!;
            plate.Find<Label>("Reason").Text = LocalData.Instance.GetInternalStr(reason);
            plate.Find<Button>("Leave").Clicked = Device.Current.Quit;
        };
        World.Current.Scenes.Load("Stopped");
    }
}

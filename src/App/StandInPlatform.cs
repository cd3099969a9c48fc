using System.Text.Json;
using Engine;
using SDK;

namespace App;

/// <summary>
/// Takes the place of the program that hosts the game on a phone, so that the way through a platform can be walked on a desktop. It knows
/// one player, has every order paid and writes down what it is told.
/// </summary>
sealed class StandInPlatform : IApplicationSide
{
    const string NoStore = "desktop";
    const string AppStore = "TapTap";

    readonly string account;
    readonly string channel;
    readonly Queue<object> answers = new();

    StandInPlatform(string account, bool hasStore)
    {
        this.account = account;
        channel = hasStore ? AppStore : NoStore;
        World.Current.AddStep(FrameStage.Input, Deliver);
    }

    /// <param name="account">The account that the platform knows.</param>
    /// <param name="hasStore">The game came from the platform's app store.</param>
    public static void Install(string account, bool hasStore = false) =>
        World.Current.Get<ApplicationHost>().CurrentActivity = new StandInPlatform(account, hasStore);

    public void Call(string method, params object[] arguments)
    {
        switch (method)
        {
            case "Init":
                answers.Enqueue(new { EventID = 1, channelId = channel });
                break;
            case "onLBUpdate":
                answers.Enqueue(new { EventID = 5, result = 0 });
                break;
            case "login":
                answers.Enqueue(new { EventID = 2, uid = account, authToken = account });
                break;
            case "logout":
                answers.Enqueue(new { EventID = 4 });
                break;
            case "pay":
                answers.Enqueue(new { EventID = 3, code = 0, msg = "" });
                break;
            case "Exit":
                Device.Current.Quit();
                break;
            case "submit":
                Log.Info($"Told to the platform: {arguments[0]}");
                break;
        }
    }

    public T? CallStatic<T>(string method) => method == "getNetworkType" ? (T)(object)"NETWORK_WIFI" : default;

    /// <summary>Answers come with a later frame, never inside the call.</summary>
    void Deliver()
    {
        if (answers.Count > 0 && World.Current.Scenes.Find<Init>() is { } game)
            game.OnSdkCallBack(JsonSerializer.Serialize(answers.Dequeue()));
    }
}

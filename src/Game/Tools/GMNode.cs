using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Network;

/// <summary>Sends a tester's commands to the lobby, and carries out those that concern the client alone.</summary>
[Element("GMNode")]
public sealed class GMNode : Component
{
    public string gMCmd { get; set; } = "";

    public string gMCmdParameter { get; set; } = "";

    /// <summary>Items to add, with blanks between them: an id with a colon and a count, or an id alone.</summary>
    public string gmAddItemParas { get; set; } = "";

    int? Number => int.TryParse(gMCmdParameter, CultureInfo.InvariantCulture, out var number) ? number : null;

    public static void SendRequest(string command, string parameter)
    {
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.LoginProxy?.ProtoGmRequest(new() { param = $"{command}:{parameter}" });
        else
            Log.Error("网络未连接");
    }

    /// <summary>Nothing hurts the player.</summary>
    public static void send_wudi()
    {
        SendRequest("addBuff", "100021");
        SendRequest("addBuff", "100020");
    }

    /// <summary>Makes the player rich.</summary>
    public static void send_baofu() => SendRequest("addItem", "1:10000");

    /// <summary>Stills all needs.</summary>
    public static void send_zhuangtai() => SendRequest("addBuff", "100015");

    public void Send()
    {
        if (Holds("guide"))
        {
            NetData.Instance.GuideInfo?.AddGuide(Number ?? 0);
            return;
        }

        if (Holds("skipGuide"))
        {
            NetData.Instance.GuideInfo?.SkipGuide();
            return;
        }

        if (!Holds("changehp"))
            SendRequest(gMCmd, gMCmdParameter);
        else if (Number is { } hp)
            NetData.Instance.MainPlayerData?.UpdateHp(hp);
        foreach (var entry in gmAddItemParas.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            SendRequest("addItem", entry.Contains(':') ? entry : $"{entry}:1");
    }

    bool Holds(string word) => gMCmd.Contains(word, StringComparison.Ordinal);
}

using System.Text.Json;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

partial class FieldUIController
{
    const float LongestLinksWait = 5;

    string mQQGroupUrl = "";
    string mOfficialUrl = "";

    static ClientConfig Config => World.Current.Get<ClientConfig>();

    /// <summary>Opens the players' chat group outside the game.</summary>
    public IEnumerator<IWaitable?> OnQQGroupClickHandler()
    {
        if (mQQGroupUrl.Length == 0)
            yield return Run(DownloadLinks());
        OpenLink(mQQGroupUrl.Length > 0 ? mQQGroupUrl : Config.ChatGroupLink);
    }

    /// <summary>Opens the game's own page, if the links file names one.</summary>
    public IEnumerator<IWaitable?> OnOfficialClickHandler()
    {
        if (mOfficialUrl.Length == 0)
            yield return Run(DownloadLinks());
        OpenLink(mOfficialUrl);
    }

    static void OpenLink(string link)
    {
        if (link.Length > 0 && Device.Current.OpenAddress(link, Config.LinkSchemes, () => TellPlace(link)))
            ShowTip("txt_link_opens");
    }

    /// <summary>Without a browser the player learns at least where the page is.</summary>
    static void TellPlace(string link)
    {
        var texts = LocalData.Instance;
        var text = TextFormat.Fill(texts.GetString("txt_link_no_browser"), Markup.Escape(link));
        Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(0, texts.GetString("msg_box_notification"), text));
    }

    IEnumerator<IWaitable?> DownloadLinks()
    {
        var url = $"http://{Config.StorageHost}/cdn/ServerURL/QQGroupURL.txt";
        using var request = new HttpRequest(url, timeOut: LongestLinksWait);
        yield return request;
        if (request.IsNetworkError)
            MyLog.LogError($"download ServerURL file failed : {request.Error} url : {url}");
        else
            ReadLinks(request.Text);
    }

    void ReadLinks(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            if (json.RootElement.TryGetProperty("qqGroup", out var group))
                mQQGroupUrl = group.ToString();
            if (json.RootElement.TryGetProperty("official", out var official))
                mOfficialUrl = official.ToString();
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            MyLog.LogError(error);
        }
    }
}

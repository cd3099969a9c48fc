using Engine;
using SDK;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells that the shop has a newer edition of the program. There is no way on without it.</summary>
public sealed class TapUpdateUICtrl : INUICtrlMsg
{
    const float LongestWait = 5;

    readonly ScrollView notes;
    readonly Label mContentTxt;

    public TapUpdateUICtrl(Component host, SceneObject root)
    {
        root.SetActive(true);
        notes = root.Find<ScrollView>("Bg/herobg/ScrollView");
        mContentTxt = notes.Object.Find<Label>("Table/TXT");
        host.Run(GetTapContent());
        root.Find<Button>("Bg/btn_yes").Clicked = OnUpdateClick;
        root.Find<Button>("Bg/btn_no").Clicked = OnExitClick;
    }

    public void ProcessMsg(UIMsg msg)
    {
    }

    public void OnUpdate()
    {
    }

    static void OnExitClick() => Device.Current.Quit();

    static void OnUpdateClick()
    {
        if (!SdkMgr.Instance.CheckTapChannel())
            return;

        World.Current.Get<TapStore>().UpdateGame();
        MyLog.LogError(" Tap 唤起更新");
    }

    IEnumerator<IWaitable?> GetTapContent()
    {
        var host = World.Current.Get<ClientConfig>().StorageHost;
        using var request = new HttpRequest($"http://{host}/cdn/TapTapUpdate/UpdateContent.txt", timeOut: LongestWait);
        yield return request;
        mContentTxt.Text = "";
        if (request.IsNetworkError || request.Status != 200)
            MyLog.LogError($"Failed to TapTapUpdate/UpdateContent.txt. Error: {request.Error ?? $"{request.Status}"}");
        else
            mContentTxt.Text = request.Text;
        notes.ResetPosition();
    }
}

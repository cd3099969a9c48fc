using Engine;
using NetFileUtils;
using Wyx.Services;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows how far the update of the game's files has come. A tap tries a failed one again.</summary>
public sealed class NGameFileUpgradeState : INUICtrl
{
    readonly SceneObject myRoot;
    readonly Label mProcessTxt;
    readonly Sprite mProgressBar;
    string mCurStr = "";

    public NGameFileUpgradeState(SceneObject root)
    {
        myRoot = root;
        mProcessTxt = root.Find<Label>("ProgressStr");
        mProgressBar = root.Find<Sprite>("PrograssBar");
        root.Find<Button>("").Clicked = OnBgClicked;
        root.SetActive(false);
    }

    public void SetActive(bool isActive) => myRoot.SetActive(isActive);

    public void OnUpdate()
    {
        if (!myRoot.ActiveInHierarchy)
            return;

        var progress = NetFileMgr.Progress;
        mProgressBar.Fill = NetFileMgr.CurState is NetFileMgrState.Successed or NetFileMgrState.Failed ? 1 : progress;
        var text = TextFormat.Fill(NetFileMgr.ProgressStr, (int)MathF.Ceiling(progress * 100), ConstNames.DefaultOssDomain);
        if (text != mCurStr)
            mProcessTxt.Text = mCurStr = text;
    }

    static void OnBgClicked()
    {
        if (NetFileMgr.CurState == NetFileMgrState.Failed)
            WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.OnInitFilesystemFailed));
    }
}

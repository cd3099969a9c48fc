using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

partial class NUIController
{
    AppUpgradeGet? mAppUpgradeGet;
    LiveLogoGet? mLiveLogoGet;

    /// <summary>The program is too old: shows where there is a newer one, and ends.</summary>
    public void QuitWrongProtocol()
    {
        mAppUpgradeGet?.OnDestroy();
        mAppUpgradeGet = new AppUpgradeGet();
    }

    void DownloadLiveLogo(string url)
    {
        mLiveLogoGet?.OnDestroy();
        mLiveLogoGet = new LiveLogoGet(url);
    }

    void WatchJobs()
    {
        if (Ends(mAppUpgradeGet))
        {
            mAppUpgradeGet = null;
            QuitApp();
        }

        if (!Ends(mLiveLogoGet))
            return;

        if (mLiveLogoGet!.LiveLogoSp is { } logo && NetData.Instance.ChatDatas is { } chat)
        {
            chat.LiveLogoSp = logo;
            Post(UIMsg.MsgCode.RefreshRadioLiveInfo);
        }

        mLiveLogoGet = null;
    }

    static bool Ends(HttpFileDownloader? job)
    {
        job?.OnUpdate();
        if (job is not ({ IsAborted: true } or { IsCompleted: true }))
            return false;

        job.OnDestroy();
        return true;
    }
}

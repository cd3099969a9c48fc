/*
 * Keeps the pieces of the current scene in random order and plays them one by one. SwitchSceneBGM
 * fills and shuffles the list, PlayNextSceneBgm moves mPalyIndex on and asks for that piece, and
 * OnLoaded plays it when it comes. While an event has the source, a new list is prepared but not
 * started.
 */
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Utils;

namespace Zell.Scene;

partial class SceneBGMPlayer
{
    const string LoadingScene = "loading_code";

    readonly List<string> mBGMNameLst = [];
    CSVMusicInfo? mCurrSceneBGM;

    /// <summary>The scene to which the list belongs.</summary>
    string playedScene = "";

    int mPalyIndex = -1;

    /// <summary>Takes a piece that was asked for. One that nobody waits for any more is passed over.</summary>
    public void OnLoaded(string path, SoundClip? asset)
    {
        if (mCurState == EAudioType.WaitVoiceDone)
        {
            mEventBGM!.SetClip(path, asset);
            return;
        }

        if (path != mBGMNameLst.ElementAtOrDefault(mPalyIndex))
            return;

        if (asset.Missing())
        {
            MyLog.LogError("clip 资源加载错误");
            // Stepping back makes the next increment land on the piece that moved up: if c fails
            // at 2 in a, b, c, d, the index falls to 1 and then reaches d at 2.
            mBGMNameLst.RemoveAt(mPalyIndex--);
            return;
        }

        Play(asset, mCurrSceneBGM!, false);
    }

    void SwitchSceneBGM(string sceneName)
    {
        if (!mIsEnable)
            return;

        if (sceneName == LoadingScene)
        {
            StopAll();
            return;
        }

        if (mSceneEventAndioDic.TryGetValue(sceneName, out var music))
            PlayEventMusic(music);

        playedScene = sceneName;
        // A scene without a row of its own gets the default; without that either, the list stays
        // empty and PlayNextSceneBgm stops the source.
        mCurrSceneBGM = mSceneAndioDic.GetValueOrDefault(sceneName) ?? mDefaultBGM;
        mBGMNameLst.Clear();
        if (!string.IsNullOrWhiteSpace(mCurrSceneBGM?.sPath))
            mBGMNameLst.AddRange(mCurrSceneBGM.sPath.Split(';'));
        DisruptOrder();
        if (mCurState != EAudioType.WaitVoiceDone)
            PlayNextSceneBgm();
    }

    void DisruptOrder()
    {
        mPalyIndex = -1;
        for (var i = 0; i < mBGMNameLst.Count && mBGMNameLst.Count > 1; i++)
        {
            var other = World.Current.Random.Range(0, mBGMNameLst.Count - 1);
            (mBGMNameLst[i], mBGMNameLst[other]) = (mBGMNameLst[other], mBGMNameLst[i]);
        }
    }

    void PlayNextSceneBgm()
    {
        if (!mIsEnable)
            return;

        if (mBGMNameLst.Count == 0)
        {
            StopAll();
            return;
        }

        mTime = 0;
        mCurState = EAudioType.Normal;
        mPalyIndex++;
        if (mPalyIndex >= mBGMNameLst.Count)
        {
            DisruptOrder();
            mPalyIndex = 0;
        }

        // A blank entry is skipped: with mTime at LoadTime, WaitForNext moves on as soon as
        // nothing sounds.
        if (string.IsNullOrWhiteSpace(mBGMNameLst[mPalyIndex]))
            mTime = LoadTime;
        else
            ResourceManager.Instance.LoadInstance(new BGMClipLoadReq(mBGMNameLst[mPalyIndex], this));
    }

    void StopAll()
    {
        mCurState = EAudioType.None;
        Source.Stop();
    }
}

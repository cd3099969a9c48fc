/*
 * Decides from frame to frame which music sounds. InitData sorts the table's rows by what triggers
 * them, and each change of scene then goes to SwitchSceneBGM. OnFrame drives the rest through
 * mCurState: in WaitVoiceDone it updates the event, in Normal it waits for a silent source and
 * then for the next piece, in None it does nothing. mTime counts the seconds of silence, and
 * setting it to LoadTime makes the next piece due at once.
 */
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Plays the music: each scene's own pieces in changing order, and now and then one that belongs to an event.</summary>
public sealed partial class SceneBGMPlayer : ComponentSingleton<SceneBGMPlayer>, BGMClipLoadReq.IBGMSoundLoadCB
{
    /// <summary>Seconds that a piece gets to load before the next one is tried.</summary>
    public const float LoadTime = 2;

    const string EnabledKey = "vrsk_BGM_Enable";
    const string FirstScene = "Login";

    readonly Dictionary<string, CSVMusicInfo> mSceneAndioDic = [];
    readonly Dictionary<string, CSVMusicInfo> mEventNameAndioDic = [];
    readonly Dictionary<string, CSVMusicInfo> mSceneEventAndioDic = [];
    CSVMusicInfo? mDefaultBGM;
    bool mIsEnable;
    bool mIsDataInitComplete;
    float mTime;

    enum EAudioType
    {
        None = 0,
        Normal = 1,
        /// <summary>
        /// Held only while mEventBGM is set, on which OnFrame and OnLoaded rely.
        /// </summary>
        WaitVoiceDone = 2,
    }

    enum TriggerType
    {
        Default = 1,
        Scene = 2,
        Event = 3,
    }

    enum StartType
    {
        Scene = 1,
        Name = 2,
    }

    /// <summary>Whether music was switched on or off on this device; null when nobody has.</summary>
    public static bool? Chosen => bool.TryParse(Settings.Current.GetText(EnabledKey), out var isOn) ? isOn : null;

    EAudioType mCurState { get; set; }

    public override void Init()
    {
        Object.KeepAcrossScenes();
        mIsEnable = Chosen ?? true;
        World.Current.Scenes.Changed += OnSceneChanged;
        InitData();
    }

    public void Enable(bool bEnable)
    {
        if (bEnable == mIsEnable)
            return;

        // Changed before the branches below, since FadeIn and SwitchSceneBGM do nothing while this
        // is false.
        mIsEnable = bEnable;
        Settings.Current.Set(EnabledKey, bEnable.ToString());
        Settings.Current.Save();
        if (!bEnable)
        {
            DropEvent();
            FadeMusic(Source.Volume, 0, Source.Pause, FadeTime);
        }
        else if (playedScene == World.Current.Scenes.Current.Name)
        {
            FadeIn(FadeTime);
        }
        else
        {
            // SwitchSceneBGM ignored the scenes that came while music was off, so the list must be
            // built now.
            SwitchSceneBGM(World.Current.Scenes.Current.Name);
        }
    }

    protected override void OnFrame()
    {
        // Init may have found the table still empty.
        if (!mIsDataInitComplete && LocalData.Instance.IsLoaded)
            InitData();
        if (!mIsEnable || !mIsDataInitComplete)
            return;

        if (mCurState == EAudioType.WaitVoiceDone)
            mEventBGM!.Update();
        else if (mCurState == EAudioType.Normal && !Source.IsPlaying)
            WaitForNext();
    }

    protected override void OnDestroyed() => World.Current.Scenes.Changed -= OnSceneChanged;

    void OnSceneChanged(Engine.Scene scene) => SwitchSceneBGM(scene.Name);

    void WaitForNext()
    {
        mTime += Time.Delta;
        if (mTime < LoadTime)
            return;

        // Reset first, since PlayNextSceneBgm may raise it to LoadTime to skip a blank entry.
        mTime = 0;
        PlayNextSceneBgm();
        MyLog.Log("播放下一个 场景bgm");
    }

    /// <summary>Reads which music belongs where, as soon as the tables are there.</summary>
    void InitData()
    {
        if (CSVMusicInfo.DataList.Count == 0)
            return;

        foreach (var row in CSVMusicInfo.DataList)
            Append(row);
        mIsDataInitComplete = true;
        SwitchSceneBGM(FirstScene);
    }

    void Append(CSVMusicInfo row)
    {
        // The start type counts only for events. A pair not listed here is ignored, and a later
        // row with the same key replaces the earlier one.
        switch ((TriggerType)row.iTriggerType, (StartType)row.iEventStartType)
        {
            case (TriggerType.Default, _):
                mDefaultBGM = row;
                break;
            case (TriggerType.Scene, _):
                mSceneAndioDic[row.sSceneName] = row;
                break;
            case (TriggerType.Event, StartType.Name):
                mEventNameAndioDic[row.sEventParameter] = row;
                break;
            case (TriggerType.Event, StartType.Scene):
                // Here sEventParameter holds the name of a scene, by which SwitchSceneBGM looks it
                // up.
                mSceneEventAndioDic[row.sEventParameter] = row;
                break;
        }
    }
}

using Engine;
using Zell.GameData;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>Tells how the defence stands: the time, the wave, who is there, and the health of the four buildings.</summary>
public sealed class ClansHintWeightCtrl
{
    readonly Label mTimeRemaining;
    readonly Label mWave;
    readonly Label mPeopleNum;
    readonly List<HPIcon> mlHpIcons = [];
    int mDisplayTime;

    public ClansHintWeightCtrl(SceneObject parent)
    {
        var myRoot = UIUtiliy.Make(PathDef.Clans.ClansHintWeight, parent);
        WorldAnchor.Instance.Score = myRoot;
        mTimeRemaining = myRoot.Find<Label>("TimeRemaining");
        mWave = myRoot.Find<Label>("Wave");
        mPeopleNum = myRoot.Find<Label>("PeopleNum");
        for (var funcId = NetClanBuilds.Func_Main; funcId < NetClanBuilds.Func_Max; funcId++)
            AddHpIcon(funcId, myRoot);
    }

    public void ResetInfo()
    {
        if (NetData.Instance.ClanBuilds is not { } builds)
            return;

        ShowTime(builds.ActivityTimeLeft);
        mWave.Text = builds.IsActivityWon
            ? Tables.GetString("txt_ClansActivity_MonsterWaveDone")
            : Tables.Format("txt_ClansActivity_MonsterWave", builds.ActivityCurMobWave, builds.ActivityMaxMobWave);
        mPeopleNum.Text = Tables.Format("txt_ClansActivity_mapPlayerCnt", builds.ActivityPlayerCount);
        foreach (var icon in mlHpIcons)
        {
            if (builds.GetBuilding(icon.FuncId) is { } building)
                icon.SetHpRate(building.CurHp, building.MaxHp);
        }
    }

    public void OnUpdate()
    {
        if (NetData.Instance.ClanBuilds is not { } builds)
            return;

        if (builds.ActivityTimeLeft != mDisplayTime)
            ShowTime(builds.ActivityTimeLeft);
        foreach (var icon in mlHpIcons)
            icon.OnUpdate();
    }

    void AddHpIcon(int funcId, SceneObject root) =>
        mlHpIcons.Add(new HPIcon(funcId, root.Find<Sprite>($"Sprite{funcId}"), root.Find<Sprite>($"Broken{funcId}").Object));

    void ShowTime(int seconds)
    {
        mDisplayTime = seconds;
        mTimeRemaining.Text = seconds > 0 ? Tables.Format("txt_ClansActivity_TimeLeft", Tools.FormatTime_CN_hms(seconds)) : "";
    }

    /// <summary>One building's health. It flashes at each loss but the first, and gives way to a mark when the building falls.</summary>
    sealed class HPIcon(int funcId, Sprite mIcon, SceneObject brokenMark)
    {
        const float FlashSeconds = 5;

        readonly SceneObject mFlash = mIcon.Object.Find<Sprite>("flash").Object;
        double flashEnds = double.MaxValue;
        int mCurHp = -1;
        int mMaxHp = -1;

        public int FuncId => funcId;

        public void SetHpRate(int current, int maximum)
        {
            if (current < 1)
            {
                mIcon.Object.SetActive(false);
                brokenMark.SetActive(true);
                return;
            }

            mIcon.Fill = (float)current / maximum;
            if (mCurHp >= 1 && mCurHp != current && mCurHp != mMaxHp)
            {
                mFlash.SetActive(true);
                flashEnds = Time.Now + FlashSeconds;
            }

            mCurHp = current;
            mMaxHp = maximum;
        }

        public void OnUpdate()
        {
            if (Time.Now <= flashEnds)
                return;

            mFlash.SetActive(false);
            flashEnds = double.MaxValue;
        }
    }
}

using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows each new level for a moment, and then page by page the blueprints that come with it.</summary>
public sealed class PlayerLevelUpPop : INUICtrlMsg, IApplicationQuitPanel
{
    const float PageTime = 3;

    readonly SceneObject mSelfTran;
    readonly SceneObject mLevelUp;
    readonly SceneObject mDrawingUnlocking;
    readonly Label mLevelUpText;
    readonly Layout mDrawingContent;
    readonly List<DrawingItem> mDrawingItemLst;
    readonly Queue<LevelupPopInfo> mLevelQueue = [];
    bool mIsMainMenuPanelOpen = true;
    TaskHandle? routine;

    public PlayerLevelUpPop(SceneObject uiRoot)
    {
        mSelfTran = UIUtiliy.Make(PathDef.LevelUpPop.PlayerLevelUpPopPanel, uiRoot);
        mLevelUp = mSelfTran.Find("LevelUp")!;
        mLevelUpText = mLevelUp.Find<Label>("bg/Level");
        mDrawingUnlocking = mSelfTran.Find("DrawingUnlocking")!;
        mDrawingContent = mDrawingUnlocking.Find<Table>("bg/Content");
        var slots = mDrawingContent.Object;
        mDrawingItemLst = [.. Enumerable.Range(0, slots.ChildCount).Select(index => new DrawingItem(slots[index]))];
        mSelfTran.SetActive(false);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.UpdatePlayerLevel, Data: PlayerLevelUp { IsLevelUp: true } }
            && NetData.Instance.MainPlayerData is { } player)
        {
            AddLevelPop(player.Level);
        }
        else if (msg is { Code: UIMsg.MsgCode.ShowMainMenuPanel, Data: bool isShown })
        {
            mIsMainMenuPanelOpen = isShown;
            if (!isShown)
                ClosePop();
        }
    }

    public void OnUpdate()
    {
        if (mIsMainMenuPanelOpen)
            OpenPop();
    }

    public void AddLevelPop(int level) => mLevelQueue.Enqueue(new LevelupPopInfo(level));

    public void OpenPop()
    {
        if (routine is not null || mSelfTran.Missing() || !mLevelQueue.TryDequeue(out var info))
            return;

        mSelfTran.SetActive(true);
        routine = mSelfTran.Find<Panel>("").Run(OpenPopCoroutine(info));
    }

    /// <summary>The level that is shown doesn't come again; those that wait do.</summary>
    public void ClosePop()
    {
        routine?.Stop();
        routine = null;
        mSelfTran.OrNull()?.SetActive(false);
    }

    public void AppQuit() => CloseSelf();

    public void CloseSelf()
    {
        ClosePop();
        mSelfTran.Destroy();
    }

    IEnumerator<IWaitable?> OpenPopCoroutine(LevelupPopInfo info)
    {
        ShowLevelUpPop(info.Level);
        yield return Wait.Seconds(PageTime);
        foreach (var page in mDrawingItemLst.Count == 0 ? [] : info.DrawingList.Chunk(mDrawingItemLst.Count))
        {
            ShowDrawings(page);
            yield return Wait.Seconds(PageTime);
        }

        ClosePop();
    }

    void ShowLevelUpPop(int level)
    {
        mLevelUpText.Text = TextFormat.Fill(LocalData.Instance.GetString("{0}级"), level);
        Turn(mLevelUp);
    }

    void ShowDrawings(CSVDrawing[] page)
    {
        for (var slot = 0; slot < mDrawingItemLst.Count; slot++)
        {
            mDrawingItemLst[slot].SetShow(slot < page.Length);
            if (slot < page.Length)
                mDrawingItemLst[slot].SetData(page[slot].sDrawingName, page[slot].sIcon);
        }

        Turn(mDrawingUnlocking);
        mDrawingContent.Reposition();
    }

    /// <summary>Shows one of the two pages, moving from its start.</summary>
    void Turn(SceneObject page)
    {
        mLevelUp.SetActive(page == mLevelUp);
        mDrawingUnlocking.SetActive(page == mDrawingUnlocking);
        foreach (var tween in page.GetAllBelow<Tween>())
        {
            tween.ResetToBeginning();
            tween.PlayForward();
        }
    }

    sealed record LevelupPopInfo(int Level)
    {
        public List<CSVDrawing> DrawingList { get; } =
            LocalData.Instance.Level2Drawing.GetValueOrDefault(Level)?.FindAll(drawing => drawing.iReceiveWay < 1) ?? [];
    }

    sealed class DrawingItem(SceneObject slot)
    {
        readonly Sprite mDrawingIcon = slot.Find<Sprite>("icon");
        readonly Label mDrawingName = slot.Find<Label>("Name/Text");

        public void SetData(string name, string iconPath)
        {
            mDrawingName.Text = name;
            mDrawingIcon.Image = iconPath;
        }

        public void SetShow(bool isShown) => slot.SetActive(isShown);
    }
}

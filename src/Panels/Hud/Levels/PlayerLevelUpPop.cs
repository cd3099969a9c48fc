using System.Numerics;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Shows each new level for a moment, also in a fight, and then the blueprints and places that come with it, all on one page if they fit. Those
/// wait for the end of a fight. What is interrupted before it could be read comes again afterwards, also on another map, but for the blueprints
/// that the player has learnt meanwhile. Great foes who have fallen are told of in the same way.
/// </summary>
public sealed class PlayerLevelUpPop : INUICtrlMsg, IApplicationQuitPanel
{
    const float PageTime = 3;

    /// <summary>More pages than usual turn faster.</summary>
    const int Few = 5;
    const float ShortPageTime = 1.2f;

    /// <summary>Seconds more that the last page stays for each gain that isn't seen at a glance, and how many are.</summary>
    const float PerGain = 0.5f;
    const int AtAGlance = 3;

    /// <summary>Seconds in which one has seen which level it is, and those after which a page that was interrupted would only repeat itself.</summary>
    const float Glance = 0.5f, Enough = 1;

    /// <summary>Seconds for which somebody's fall is news.</summary>
    const double Fresh = 8;

    /// <summary>So many gains stand side by side.</summary>
    const int WidestRow = 5;

    /// <summary>How much the ground of the gains is larger than they are. The tape lies on its upper rim.</summary>
    static readonly Vector2 Rim = new(32, 40);

    /// <summary>
    /// The way from the upper middle to the lower left, where the tape covers nobody whom the player fights; at the wheel it ends over the pedals.
    /// </summary>
    static readonly Vector3 Aside = new(-330, -440, 0), OverPedals = new(-350, -250, 0);

    /// <summary>Seconds in which it goes there when a fight begins meanwhile, or a note comes.</summary>
    const float WayTime = 0.25f;

    /// <summary>The part of the picture above which the tape would cover somebody who makes his entrance.</summary>
    const float Upper = 0.5f;

    readonly SceneObject mSelfTran;
    readonly SceneObject mLevelUp;
    readonly Vector3 usualPlace;
    readonly SceneObject mDrawingUnlocking;
    readonly Label mLevelUpText;
    readonly Label cheer;
    readonly Label growth;
    readonly Label mDrawingHeading;
    readonly Layout mDrawingContent;
    readonly Sprite ground;
    readonly List<DrawingItem> mDrawingItemLst;
    readonly GreatFoes foes = new();
    bool mIsMainMenuPanelOpen = true;
    TaskHandle? routine;

    /// <summary>How much of that way the tape has gone.</summary>
    float aside;

    /// <summary>What is on the tape, also when it counts as read.</summary>
    LevelPage? shown;

    /// <summary>What is on the tape and doesn't count as read yet, and since when.</summary>
    LevelPage? unread;
    double unreadSince;

    public PlayerLevelUpPop(SceneObject uiRoot)
    {
        mSelfTran = UIUtiliy.Make(PathDef.LevelUpPop.PlayerLevelUpPopPanel, uiRoot);
        mLevelUp = mSelfTran.Find("LevelUp")!;
        usualPlace = mLevelUp.Transform.LocalPosition;
        mLevelUpText = mLevelUp.Find<Label>("bg/Level");
        cheer = mLevelUp.Find<Label>("bg/Cheer");
        growth = mLevelUp.Find<Label>("bg/Growth");
        mDrawingUnlocking = mSelfTran.Find("DrawingUnlocking")!;
        mDrawingHeading = mDrawingUnlocking.Find<Label>("bg/Tape/Heading");
        mDrawingContent = mDrawingUnlocking.Find<Table>("bg/Content");
        ground = mDrawingUnlocking.Find<Sprite>("bg/Ground");
        var slots = mDrawingContent.Object;
        mDrawingItemLst = [.. Enumerable.Range(0, slots.ChildCount).Select(index => new DrawingItem(slots[index]))];
        mSelfTran.SetActive(false);
        if (NetData.Instance.MainPlayerData is not { } player)
            return;

        player.ToldLevel ??= player.Level;
        if (player.Level > player.ToldLevel)
            AddLevelPop(player.Level);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.UpdatePlayerLevel, Data: PlayerLevelUp { IsLevelUp: true } }
            && NetData.Instance.MainPlayerData is { } player)
            AddLevelPop(player.Level);
        else if (msg is { Code: UIMsg.MsgCode.GreatFoeFell, Data: int foe })
            ShowFall(foe);
        else if (msg is { Code: UIMsg.MsgCode.TellFirst, Data: LevelPage page })
            TellFirst(page);
        else if (msg is { Code: UIMsg.MsgCode.ShowMainMenuPanel, Data: bool isShown })
            mIsMainMenuPanelOpen = isShown;
    }

    public void OnUpdate()
    {
        foes.OnUpdate();
        TakeChapter();
        var page = shown ?? (NetData.Instance.MainPlayerData is { LevelPages: { Count: > 0 } pages } ? pages.Peek() : null);
        var isOnlyLevel = page is { Gains.Length: 0, Chapter: 0 };
        var isHeard = isOnlyLevel ? Voices.Current.IsFree(Voice.Note) : HasTime;
        if (mIsMainMenuPanelOpen && isHeard)
            OpenPop();
        else if (routine is not null)
            ClosePop();
        if (routine is not null)
            PutTape(IsFight || Voices.Current.IsHeard(Voice.Note) ? MathF.Min(aside + Time.Delta / WayTime, 1) : aside);
    }

    /// <summary>A player who gains several levels at once is told the last of them, and what all of them bring.</summary>
    public void AddLevelPop(int level)
    {
        if (mDrawingItemLst.Count == 0 || NetData.Instance.MainPlayerData is not { } player)
            return;

        var first = Math.Min(level, player.ToldLevel + 1 ?? level);
        var gained = Enumerable.Range(first, level - first + 1).ToList();
        player.LevelPages.Enqueue(new LevelPage(level, [], level - first + 1));
        var gains = gained.SelectMany(LevelGains.Blueprints).Concat(gained.SelectMany(LevelGains.Places));
        foreach (var page in gains.Chunk(mDrawingItemLst.Count))
            player.LevelPages.Enqueue(new LevelPage(level, page));
        player.ToldLevel = level;
    }

    public void OpenPop()
    {
        if (routine is not null || mSelfTran.Missing() || NetData.Instance.MainPlayerData is not { LevelPages: { Count: > 0 } pages }
            || NextOf(pages) is null)
            return;

        mSelfTran.SetActive(true);
        routine = mSelfTran.Find<Panel>("").Run(OpenPopCoroutine(pages));
    }

    public void ClosePop()
    {
        routine?.Stop();
        routine = null;
        shown = null;
        WorldAnchor.Instance.IsTapeAside = false;
        unread?.Seen += Time.Now - unreadSince;
        unread = null;
        mSelfTran.OrNull()?.SetActive(false);
    }

    public void AppQuit() => CloseSelf();

    public void CloseSelf()
    {
        ClosePop();
        mSelfTran.Destroy();
    }

    /// <summary>Somebody whom the player has helped stands there with his parcel, and says something that the tape would cover.</summary>
    static bool IsThanked => NetData.Instance.FarmMapResource?.NpcEvent is { IsCompleted: true, IsItemTook: false } helped
        && Tools.IsInViewport(helped.Center);

    /// <summary>The next one often comes while the last still falls.</summary>
    static bool IsPeaceful => Danger.Current.IsOver && !Danger.IsFoeBeside() && !IsFoeInSight();

    /// <summary>Whoever writes in the chat reads what others say, and the list would lie below it.</summary>
    static bool HasTime => Voices.Current.IsFree(Voice.Tape) && !InputField.IsAnySelected && IsPeaceful && !IsThanked;

    static bool IsFight => Danger.IsHunted() || Danger.IsFightBeside();

    /// <summary>
    /// A chapter of the diary often ends with a blow. It is told once the player has time to read, so that a new level needn't wait behind it.
    /// </summary>
    static void TakeChapter()
    {
        if (NetData.Instance is not { MainPlayerData.LevelPages: { Count: 0 } pages, NetAllDiaryData: { FinishedChapter: > 0 } diary } || !HasTime)
            return;

        pages.Enqueue(new LevelPage(0, [], Chapter: diary.FinishedChapter));
        diary.FinishedChapter = 0;
    }

    /// <summary>What is still news on the next page; null when nothing is.</summary>
    static LevelPage? NextOf(Queue<LevelPage> pages)
    {
        while (pages.TryPeek(out var page))
        {
            var news = Array.FindAll(page.Gains, gain => !IsLearnt(gain));
            if (Time.Now < page.Until && page.Seen < Enough && (news.Length > 0 || page.Gains.Length == 0) && !IsTaken(page.Chapter))
                return page with { Gains = news };

            pages.Dequeue();
        }

        return null;
    }

    /// <summary>The list would lie over somebody whom the player has to see, and may want to creep up on.</summary>
    static bool IsFoeInSight()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is { IsAlive: true, CProperty.Faction: EFaction.Monster } and not MonsterComponent { IsAggressive: false }
                && Tools.IsInViewport(mobs[i].Position))
                return true;
        }

        return false;
    }

    static string HeadingOf(LevelGain[] gains)
    {
        var places = gains.Count(gain => gain.Blueprint == 0);
        if (places == 0)
            return "txt_level_blueprints";

        return places == gains.Length ? "txt_level_places" : "txt_level_both";
    }

    static string Say(string key, params object[] values) => TextFormat.Fill(LocalData.Instance.GetString(key), values);

    /// <summary>How much better the player is now than on an earlier level.</summary>
    static string DescribeGrowth(int before, int level)
    {
        var globals = LocalData.Instance.Globals;
        var health = GrowthRules.HealthAt(level, globals.HealthPerLevel) - GrowthRules.HealthAt(before, globals.HealthPerLevel);
        var damage = GrowthRules.DamageAt(level, globals.LevelsPerDamage) - GrowthRules.DamageAt(before, globals.LevelsPerDamage);
        return Say(damage > 0 ? "txt_level_stronger" : "txt_level_growth", health, damage);
    }

    /// <summary>What costs no points is known from the start, and news all the same.</summary>
    static bool IsLearnt(LevelGain gain) =>
        NetData.Instance.MainPlayerData?.Drawing?.GetDrawingInfo(gain.Blueprint) is { IsStudy: true, Draw.iStudyNeedPoint: > 0 };

    /// <summary>The player has turned to the diary before he was told to, and has what a chapter brings.</summary>
    static bool IsTaken(int chapter) => NetData.Instance.NetAllDiaryData?.GetChapterData(chapter) is { mIsReceive: true };

    IEnumerator<IWaitable?> OpenPopCoroutine(Queue<LevelPage> pages)
    {
        while (NextOf(pages) is { } page)
        {
            shown = page;
            var whole = pages.Count > Few ? ShortPageTime : PageTime;
            if (pages.Count == 1)
                whole += PerGain * Math.Max(0, page.Gains.Length - AtAGlance);
            if (page.Chapter != 0)
                ShowChapter(page.Chapter);
            else if (page.Heading.Length > 0)
                ShowNews(page);
            else if (page.Foe != 0)
                ShowFoe(page.Foe, page.IsEntrance ? "entrance" : "triumph");
            else if (page.Gains.Length == 0)
                ShowLevelUpPop(page.Level, page.Rise);
            else
                ShowGains(page, whole);

            // Halfway through it counts as read, and a few words at once.
            var part = page.Gains.Length == 0 ? Glance : whole / 2;
            unread = pages.Peek();
            unreadSince = Time.Now;
            yield return Wait.Seconds(part);
            unread = null;
            pages.Dequeue();
            yield return Wait.Seconds(whole - part);
        }

        ClosePop();
    }

    void ShowLevelUpPop(int level, int rise)
    {
        mLevelUpText.Text = Say("{0}级", level);
        growth.Text = DescribeGrowth(level - rise, level);
        cheer.Text = LocalData.Instance.GetString($"txt_level_up_{level}");
        if (Danger.Current.IsNear)
            growth.Text = cheer.Text = "";
        TurnToTape();
    }

    void TurnToTape(int foe = 0)
    {
        PutTape(IsFight || Voices.Current.IsHeard(Voice.Note) || StandsAbove(foe) ? 1 : 0);
        Turn(mLevelUp);
    }

    void PutTape(float way)
    {
        aside = way;
        WorldAnchor.Instance.IsTapeAside = way > 0;
        mLevelUp.Transform.LocalPosition = usualPlace + (ChariotComponent.AtWheel is null ? Aside : OverPedals) * way;
    }

    /// <summary>Somebody's fall is told before whatever it has brought.</summary>
    void ShowFall(int foe)
    {
        foes.OnFallen(foe);
        UIPopUpMessage.TakeBack(mSelfTran.Parent!);
        TellFirst(new LevelPage(0, [], Foe: foe, Until: Time.Now + Fresh));
    }

    void TellFirst(LevelPage page)
    {
        if (NetData.Instance.MainPlayerData is not { LevelPages: var pages })
            return;

        ClosePop();
        LevelPage[] others = [.. pages];
        pages.Clear();
        pages.Enqueue(page);
        Array.ForEach(others, pages.Enqueue);
    }

    void ShowFoe(int foe, string what)
    {
        mLevelUpText.Text = LocalData.Instance.GetString($"txt_{what}_{foe}");
        cheer.Text = LocalData.Instance.GetString($"txt_{what}_line_{foe}");
        growth.Text = "";
        TurnToTape(foe);
    }

    static bool StandsAbove(int foe)
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is { IsAlive: true, CProperty: MonsterProperty { CsvGenerator.iID: var kind } } && kind == foe
                && Camera.Main?.ToViewport(mobs[i].Position) is { Y: > Upper })
                return true;
        }

        return false;
    }

    /// <summary>It isn't taken for granted that somebody sees the sun again, or that the weir holds. All who have held it read the same.</summary>
    void ShowNews(LevelPage page)
    {
        const long Slot = 10 * 60_000;
        var lines = LocalData.Instance.GetString(page.Lines).Split(';');
        mLevelUpText.Text = LocalData.Instance.GetString(page.Heading);
        cheer.Text = NetData.Instance is { MainPlayerData.IsSyncMap: true, ServerTime.currentTimeMillis: var now }
            ? lines[now / Slot % lines.Length]
            : lines[World.Current.Random.Range(0, lines.Length)];
        growth.Text = "";
        TurnToTape();
    }

    /// <summary>In company the diary stays shut, so there its key would lead nowhere.</summary>
    void ShowChapter(int chapter)
    {
        var row = NetData.Instance.NetAllDiaryData?.GetChapterData(chapter)?.mCharacterParseData.mCSVDiaryChapter;
        mLevelUpText.Text = row?.sChapterName ?? "";
        cheer.Text = Say("txt_chapter_done", row?.sAims ?? "");
        growth.Text = NetData.Instance.MainPlayerData is { IsSyncMap: true } ? "" : Say("txt_chapter_brings");
        TurnToTape();
    }

    void ShowGains(LevelPage page, float seconds)
    {
        mDrawingUnlocking.Find<TweenAlpha>("bg").Duration = Math.Max(PageTime, seconds);
        var heading = LocalData.Instance.GetString(HeadingOf(page.Gains));
        mDrawingHeading.Text = Lessons.ToSpend is > 0 and var lessons ? Say("txt_level_lessons", heading, lessons) : heading;
        for (var slot = 0; slot < mDrawingItemLst.Count; slot++)
        {
            mDrawingItemLst[slot].SetShow(slot < page.Gains.Length);
            if (slot < page.Gains.Length)
                mDrawingItemLst[slot].SetData(page.Gains[slot].Name, page.Gains[slot].Icon);
        }

        Turn(mDrawingUnlocking);
        Arrange(page.Gains.Length);
    }

    /// <summary>The rows are as long as each other, and the ground fits them.</summary>
    void Arrange(int count)
    {
        var rows = (count + WidestRow - 1) / WidestRow;
        mDrawingContent.Columns = (count + rows - 1) / rows;
        mDrawingContent.Reposition();
        var heading = mDrawingHeading.Object.Parent!.Get<Widget>()!.Width;
        ground.Size = Vector2.Max(mDrawingContent.ContentSize + Rim, new Vector2(heading, 0));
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

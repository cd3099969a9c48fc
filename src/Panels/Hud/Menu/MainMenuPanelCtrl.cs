using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The heads-up display: who the player is and how he does, and the buttons around the edges. Features add their pieces through
/// <see cref="OrderedParts{TOwner}"/>.
/// </summary>
public sealed partial class MainMenuPanelCtrl : NUISubController, IMainMenu
{
    /// <summary>
    /// What the board by the small map has to offer: the village in the order in which it opens to the player, what leads out of the game, and offers
    /// that come and go.
    /// </summary>
    static readonly string[][] signs =
    [
        ["Table/MainMenuFriend(Clone)", "Achievement/MainMenuAchievement(Clone)", "Hero/MainMenuHero(Clone)", "Table/MainMenuShop(Clone)",
            "Table/MainMenuGuild(Clone)", "Table/MainMenuActivity(Clone)", "Arsenal/MainMenuArsenal(Clone)"],
        ["Table/MainMenuQQGroup", "Table/MainMenuOfficial"],
        ["Table/MainMenuGift(Clone)"],
    ];

    readonly SceneObject _SelfTran;
    readonly Dictionary<int, SceneObject> _Hidables = [];

    /// <summary>What only the guide hides. It never shows a widget that has no place on this map.</summary>
    readonly HashSet<int> heldBack = [];
    readonly CalmSigns calmSigns;
    readonly LaterKeys laterKeys;
    ShortTeamContController? ShortTeamCtrl;
    bool _IsShowMainMenu = true;

    public MainMenuPanelCtrl(SceneObject uiroot)
    {
        _UIRoot = uiroot;
        _SelfTran = UIUtiliy.Open(PathDef.MainCity.MainMenuPanel, uiroot) ?? new SceneObject("MainMenuPanel", uiroot);
        TopTable = _SelfTran.Find<Table>("RightTop/Table");
        player = new PlayerBlock(_SelfTran.Find("LeftTop")!);
        nearDeath = new NearDeathBar(player.Health, _SelfTran.Find<Sprite>("LeftTop/HpBar/Clock").Object);
        PanelNotes.Current.Plate = _SelfTran.Find("LeftTop/HpBar");
        bagFill = _SelfTran.Find<Sprite>("BagBtn/CharacterBagBtn");
        RefreshLiuHai();
        BindButtons();
        foreach (var part in OrderedParts<MainMenuPanelCtrl>.Current.Make(this))
            AddCtrl(part);
        calmSigns = new CalmSigns(_SelfTran);
        laterKeys = new LaterKeys(
            _SelfTran, (Key.R, NetGuideConst.AutoBtn, "txt_mapinfo_AutoBtnLab"), LaterKeys.Village, LaterKeys.Companions);
        var board = _SelfTran.Find<SignBoard>("RightTop/Board");
        board.Hang(_SelfTran.Find("RightTop")!, signs);
        TopTable.Repositioned += board.Arrange;
        TopTable.Reposition();
        RefreshPlayerInfo();
        FollowGuide();
        AddTipsFiliter();
    }

    /// <summary>The display is on the screen again: what changed meanwhile has to be laid out.</summary>
    public event Action? Shown;

    /// <summary>The scene's interface root, under which windows open.</summary>
    public SceneObject _UIRoot { get; }

    /// <summary>The features' buttons at the top right. After each change it has to be repositioned, which arranges the whole row.</summary>
    public Table TopTable { get; }

    public SceneObject GetMainCityObj() => _SelfTran;

    public void SetGameObjectActive(bool bShow)
    {
        _SelfTran.SetActive(bShow);
        if (bShow)
            Shown?.Invoke();
    }

    /// <summary>Lets the guide decide when a widget is seen for the first time.</summary>
    public void SetModule(int id, SceneObject widget) => _Hidables[id] = widget;

    public void OnGuideShowComponent(List<int> module)
    {
        foreach (var id in module)
        {
            if (heldBack.Remove(id))
                _Hidables[id].SetActive(true);
        }

        ArrangeTools();
        TopTable.Reposition();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        calmSigns.Update();
        laterKeys.Update();
        WatchMissingButtons();
        WatchFriends();
        ShowAutoRest();
        ShowAutoEnd();
        nearDeath.Update();
        player.Update(NetData.Instance.MainPlayerData);
    }

    /// <summary>Keeps everything away from the notch that some screens have.</summary>
    public void RefreshLiuHai()
    {
        const float Shift = 15, Width = 1490, Height = 720;
        if (!UIManager.Instance.IsLiuHai)
            return;

        var isLeft = UIManager.Instance.CurDeviceOrientation == UIManager.LandscapeLeft;
        _SelfTran.Transform.LocalPosition = new(isLeft ? Shift : -Shift, 0, 0);
        _SelfTran.Find<Widget>("").Size = new(Width, Height);
    }

    void FollowGuide()
    {
        SetModule(NetGuideConst.SkillModule, _SelfTran.Find("RightBottom")!);
        SetModule(NetGuideConst.ChatModule, _SelfTran.Find("Bottom")!);
        SetModule(NetGuideConst.HeroBtn_Left, _SelfTran.Find("LeftTop/HerosInfo")!);
        SetModule(NetGuideConst.MiniMap, _SelfTran.Find("RightTop")!);
        if (NetData.Instance.GuideInfo is not { } guide)
            return;

        _SelfTran.Find("LeftTop/Grid")!.SetActive(guide.GuideType != NetGuideInfo.EGuideType.Narrate);
        foreach (var (id, widget) in _Hidables)
        {
            if (guide.IsUIOpened(id) || !widget.ActiveSelf)
                continue;

            widget.SetActive(false);
            heldBack.Add(id);
        }

        TopTable.Reposition();
    }

    /// <summary>Names what may be pressed without closing the note about it.</summary>
    void AddTipsFiliter() => ItemTipsSlots.AddRange(
        ["BrainBar", "HungerBar", "ThirstyBar", "WeakBg", "RobProtectingBg", "RobProetctingBg", "DiaryRewardIcon", "des",
            "HeroSkillIcon(Clone)"]);
}

using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks who may join the team that the player makes, and between which levels.</summary>
public sealed class CreatTeamLimitedCtrl : INUICtrlMsg
{
    public const int ToggleType_ALL = 1;
    public const int ToggleType_FriendAndRefuge = 2;
    public const int ToggleType_OnlyInvite = 3;

    readonly SceneObject myRoot;
    readonly LevelWheel minWheel;
    readonly LevelWheel maxWheel;
    readonly Label range;
    readonly CreatTeamLimitedToggleCtrl[] toggleList;
    int minLv;
    int maxLv = 100;
    int CurrentToggle;

    /// <summary>The two levels for which the words below the wheels hold.</summary>
    (int, int)? explained;

    public CreatTeamLimitedCtrl(SceneObject uiRoot)
    {
        myRoot = UIUtiliy.Make(PathDef.TeamGroup.CreatTeamJurisdictionPanel, uiRoot);
        myRoot.Find<Button>("CloseBtn").Clicked = OnBtnCloseClick;
        myRoot.Find<Button>("CreatBtn").Clicked = OnBtnCreatClick;
        myRoot.Find<Button>("CancelBtn").Clicked = OnBtnCancelClick;
        minWheel = new LevelWheel(myRoot.Find<ScrollView>("LeftScrollView"));
        maxWheel = new LevelWheel(myRoot.Find<ScrollView>("RightScrollView"), 1);
        range = myRoot.Find<Label>("Range");
        toggleList =
        [
            new(myRoot.Find<Button>("ToggleBtn/All"), ToggleType_ALL),
            new(myRoot.Find<Button>("ToggleBtn/FriendAndRefuge"), ToggleType_FriendAndRefuge),
            new(myRoot.Find<Button>("ToggleBtn/OnlyInvite"), ToggleType_OnlyInvite),
        ];
        RefreshToggleSelect(ToggleType_ALL);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.ToggleBtnSelect, Data: int type })
            RefreshToggleSelect(type);
    }

    public void OnUpdate()
    {
        minWheel.CalculateColor();
        maxWheel.CalculateColor();
        Explain();
    }

    public void RefreshToggleSelect(int type)
    {
        CurrentToggle = type;
        foreach (var toggle in toggleList)
            toggle.IsSelect = toggle.LimitedType == type;
    }

    /// <summary>The wheels may be set either way round. While one stands between two levels, the range stays as it is.</summary>
    void GetTeamLvLimited()
    {
        if (minWheel.Chosen is { } one && maxWheel.Chosen is { } other)
        {
            minLv = Math.Min(one, other);
            maxLv = Math.Max(one, other);
        }
    }

    /// <summary>A range that ends with the lowest level has no end.</summary>
    void Explain()
    {
        if (minWheel.Chosen is not { } one || maxWheel.Chosen is not { } other || explained == (one, other))
            return;

        explained = (one, other);
        range.Text = Math.Max(one, other) <= LevelWheel.Lowest ? LocalData.Instance.GetString("txt_team_level_any")
            : LocalData.Instance.Format("txt_team_level_range", Math.Min(one, other), Math.Max(one, other));
    }

    void OnBtnCreatClick()
    {
        GetTeamLvLimited();
        var mapId = NetData.Instance.MainPlayerData?.CurMapId ?? 0;
        NetworkManager.Instance.LoginProxy?.ProtoCreateTeamRequest(
            new() { joinType = CurrentToggle, levelMin = minLv, levelMax = maxLv, dungeonId = mapId });
        StartWait();
        OnBtnCloseClick();
    }

    void OnBtnCancelClick()
    {
        OnBtnCloseClick();
        MainTeamPanelController.Search();
        StartWait();
    }

    void OnBtnCloseClick()
    {
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        myRoot.Destroy();
    }
}

/// <summary>One of the answers to who may join.</summary>
public sealed class CreatTeamLimitedToggleCtrl
{
    readonly SceneObject signSelect;

    public CreatTeamLimitedToggleCtrl(Button btnToggle, int type)
    {
        signSelect = btnToggle.Object.Find("selectSign")!;
        LimitedType = type;
        btnToggle.Clicked = OnBtnToggleClick;
    }

    public int LimitedType { get; }

    public bool IsSelect { get => signSelect.ActiveSelf; set => signSelect.SetActive(value); }

    void OnBtnToggleClick() => Post(UIMsg.MsgCode.ToggleBtnSelect, LimitedType);
}

using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

partial class MainMenuPanelCtrl
{
    /// <summary>Seconds within which a second press of Escape is meant.</summary>
    const double Insisting = 2;

    /// <summary>What building was last begun with.</summary>
    int offeredBuilding;

    SceneObject _HomeBuildBtn = null!;
    SceneObject _CrouchBtn = null!;
    SceneObject _Stand = null!;
    SceneObject _Crouch = null!;
    SceneObject _AutoBtn = null!;
    SceneObject autoLight = null!;
    Label autoCaption = null!;
    Label autoState = null!;
    TweenRotation _AutoRotate = null!;

    /// <summary>When auto mode last ended. A blow or a step of the player ends it too, and he may not have meant that.</summary>
    double autoEnded = double.NegativeInfinity;

    /// <summary>When a hunted player last pressed Escape, where that opens nothing.</summary>
    double lastEscape = double.MinValue;
    bool _IsStand = true;
    bool _IsAuto;

    static bool CanAct => NetData.Instance.MainPlayerData is { IsNearDeathState: false };

    static void OnBtnOpenBagClick() => Post(Code.OnOpenCharacterBag);

    /// <summary>
    /// A player who is hunted may have pressed Escape once too often. Only a click opens the settings for him, which he reads when he presses
    /// it again.
    /// </summary>
    void OnBtnSettingClick()
    {
        if (!Input.Current.WentDown(Key.Escape) || !Danger.IsHunted())
        {
            Post(Code.OnOpenGameSetting);
            return;
        }

        if (Time.Now - lastEscape < Insisting)
            ShowTip("txt_hunted_no_settings");
        lastEscape = Time.Now;
    }

    static void OnBtnOpenQQGroup() => Post(Code.OnClickQQGroup);

    static void OnBtnOpenOfficial() => Post(Code.OnClickOfficial);

    /// <summary>The list moves to the blueprint that the guide's hand is about to show.</summary>
    static void OnBtnOpenDrawingClick()
    {
        Post(Code.OnOpenDrawing);
        if (NetData.Instance.GuideInfo?.CurGuide?.qUIActions.Take(2).FirstOrDefault(IsForDrawing) is { } action)
            Post(Code.FocusDrawing, NetGuideRuntime.SelectedId(action));

        // The hand that stands on the button itself is still the first in the queue.
        static bool IsForDrawing(CSV.CSVUIGuideAction action) => action.iSelectType == NetGuideConst.UISelectTDrawing;
    }

    void BindButtons()
    {
        Bind("BagBtn/CharacterBagBtn", "txt_BagTitle", OnBtnOpenBagClick);
        Bind("Bottom/EquipDurabilityInfo/Plate", null, OnBtnOpenBagClick);
        SetModule(NetGuideConst.BagBtn, _SelfTran.Find("BagBtn")!);
        SetModule(NetGuideConst.GameSetting, Bind("RightTop/Func/SettingBtn", null, OnBtnSettingClick));
        SetModule(NetGuideConst.DrawingBtn, Bind("RightTop/Grid/DrawingBtn", "txt_DrawingBtn_Lab", OnBtnOpenDrawingClick));
        _HomeBuildBtn = Bind("RightTop/Grid/BuildingBtn", "txt_Build_Lab", OnBtnOpenBuildingClick);
        SetModule(NetGuideConst.BuildHomeBtn, _HomeBuildBtn);
        var chatGroup = _SelfTran.Find<Button>("RightTop/Table/MainMenuQQGroup");
        chatGroup.Clicked = OnBtnOpenQQGroup;
        var website = _SelfTran.Find<Button>("RightTop/Table/MainMenuOfficial");
        website.Clicked = OnBtnOpenOfficial;

        // Nothing calls a player out of the game before he has settled in the valley.
        var hasSettled = NetGuideInfo.HasShown(NetGuideConst.ShopBtn);
        chatGroup.Object.SetActive(hasSettled && !GameDefine.IsQudao);
        website.Object.SetActive(hasSettled);

        _CrouchBtn = Bind("RightBottom/CrouchBtn", null, OnBtnCrouchClick);
        MenuButton.CaptionUnderMouse(_CrouchBtn.Get<Button>()!);
        _Stand = _CrouchBtn.Find<Sprite>("Stand").Object;
        _Crouch = _CrouchBtn.Find<Sprite>("Crouch").Object;
        _AutoBtn = Bind("LeftBottom/AutoBtn", "txt_mapinfo_AutoBtnLab", OnBtnAutoClick);
        autoLight = _AutoBtn.Find<Sprite>("Lit").Object;
        autoState = _AutoBtn.Find<Label>("Lit/State");
        autoCaption = _AutoBtn.Find<Label>("Label");
        _AutoRotate = _AutoBtn.Find<TweenRotation>("AutoScroll");
        SetModule(NetGuideConst.AutoBtn, _AutoBtn);
    }

    /// <summary>Below the map two buttons share the room that one takes alone.</summary>
    void ArrangeTools()
    {
        var tools = _SelfTran.Find<Grid>("RightTop/Grid");
        var half = _HomeBuildBtn.Get<Widget>()!.Width;
        var room = tools.Object.Get<Widget>()!.Width;
        tools.Object.Find<Widget>("DrawingBtn").Width = _HomeBuildBtn.ActiveSelf ? half : room;
        tools.Reposition();
    }

    /// <summary>A button that does something which the player can't do while he lies on the ground.</summary>
    SceneObject Bind(string path, string? caption, Action act)
    {
        var button = _SelfTran.Find<Button>(path);
        button.Clicked = () =>
        {
            if (!CanAct || button.Object.Get<LetsWalk>() is { IsMeant: false })
                return;

            Post(Code.CancelOpenChest);
            act();
        };
        if (caption is not null)
            button.Object.Find<Label>("Label").Text = LocalData.Instance.GetString(caption);
        return button.Object;
    }

    void OnBtnCrouchClick()
    {
        if (NetData.Instance.MainPlayerData is { IsSyncMap: false })
            Post(CharacterMsg.MsgCode.ToggleCrouch);
    }

    /// <summary>A player who has forgotten that it is on learns that he has switched it off. In a fight he has more important things to read.</summary>
    void OnBtnAutoClick()
    {
        if (_IsAuto && (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.MeansToGoOn() == true)
        {
            ShowTip("txt_auto_goes_on");
            return;
        }

        if (_IsAuto && !Danger.Current.IsNear)
            ShowTip("txt_auto_off");
        SetAuto(!_IsAuto);
        Post(CharacterMsg.MsgCode.AutoCollect);
    }

    void OnBtnOpenBuildingClick()
    {
        if (_IsAuto)
        {
            SetAuto(false);
            Post(CharacterMsg.MsgCode.AutoCollect);
        }

        if (HomeSceneContainer.EditUtils is not { IsActive: true } && !Danger.IsHunted())
            HomeSceneContainer.CustomActiveEditType = FindTypeToBuild();
        HomeSceneContainer.ToggleEditMode();
    }

    /// <summary>
    /// The type of what the player carries to put it up, or else of what the diary asks for and he can build; 0 for neither. A player who has left
    /// that alone the last time is busy with his house.
    /// </summary>
    int FindTypeToBuild()
    {
        var player = NetData.Instance.MainPlayerData;
        var building = Stores.ReadyBuildings().Select(static item => item.csvData.iItemID)
            .FirstOrDefault(item => player?.Inventory?.GetItemCountOnPlayerById(item) > 0);
        if (building == 0 && LocalData.Instance.Item2Drawing.TryGetValue(DiaryNeeds.Building, out var wanted)
            && player?.Drawing?.CheckDrawingCanMake(wanted.iDrawingID) == true)
            building = wanted.iItemID;
        if (building == offeredBuilding)
            return 0;

        offeredBuilding = building;
        return LocalData.Instance.HomeBuildModel.GetValueOrDefault(building)?.iType ?? 0;
    }

    /// <summary>
    /// Some buttons aren't shown yet, or not on every map. There their keys say why. A full diary has none any more, and can still be read.
    /// </summary>
    void WatchMissingButtons()
    {
        if (!CanAct || InputField.IsAnySelected || !Voices.Current.IsFree(Voice.Guide))
            return;

        if (FindMissingButton() is { } reason)
            ShowTip(reason);
        else if (Input.Current.WentDown(Key.J) && NetData.Instance.MainPlayerData?.CurMapType is MapTypes.TeamMap or MapTypes.ClanActivity
            && NetGuideInfo.HasShown(NetGuideConst.DairyBtn))
            FieldDiary.StayShut();
        else if (Input.Current.WentDown(Key.J) && NetData.Instance.NetAllDiaryData?.IsNeedShow() == false)
            Post(Code.ShowDiaryPanel, true);
    }

    /// <summary>The key that dresses companions also helps a friend, and those who may help themselves.</summary>
    static void WatchFriends()
    {
        if (!Input.Current.WentDown(Key.T) || !CanAct || InputField.IsAnySelected || !Voices.Current.IsFree(Voice.Guide))
            return;

        if (HeroDressing.FindFriend() is { } friend)
            HeroDressing.Dress(friend);
        else if (HeroDressing.FindWorst() is { } hero && !HeroDressing.IsAskedFor(hero))
            HeroDressing.Dress(hero);
    }

    static string? FindMissingButton()
    {
        var input = Input.Current;
        return NetData.Instance.MainPlayerData switch
        {
            { IsHome: false } when input.WentDown(Key.B) && NetGuideInfo.HasShown(NetGuideConst.BuildHomeBtn) => "txt_build_only_at_home",
            { IsSyncMap: true } when (input.WentDown(Key.R) && NetGuideInfo.HasShown(NetGuideConst.AutoBtn)) || input.WentDown(Key.C)
                || input.WentDown(Key.X) => "txt_key_not_among_others",
            not null when input.WentDown(Key.T) => HeroDressing.FindRefusal(),
            _ => null,
        };
    }

    void SetAuto(bool isOn)
    {
        if (_IsAuto && !isOn)
            autoEnded = Time.Now;
        _IsAuto = isOn;
        autoLight.SetActive(isOn);
        autoCaption.Object.SetActive(!isOn);
        _AutoRotate.Object.SetActive(isOn);
        _AutoRotate.Enabled = isOn;
        autoState.Text = LocalData.Instance.GetString("txt_auto_on");
    }

    /// <summary>The button says for a while that auto mode has ended.</summary>
    void ShowAutoEnd()
    {
        const double Word = 4;
        autoCaption.Text = LocalData.Instance.GetString(Time.Now - autoEnded < Word ? "txt_auto_ended" : "txt_mapinfo_AutoBtnLab");
    }

    /// <summary>The sign stands still while auto mode waits for the player to close what he reads, or to get better.</summary>
    void ShowAutoRest()
    {
        var turns = _IsAuto
            && SceneUnitContainer.MainPlayer is not (MainPlayerComponent { IsAutoResting: true } or MainPlayerComponent { IsOnGuard: true });
        if (!_IsAuto || _AutoRotate.Enabled == turns)
            return;

        _AutoRotate.Enabled = turns;
        autoState.Text = LocalData.Instance.GetString(turns ? "txt_auto_on" : "txt_auto_waits");
    }

    void SetStanding(bool isStanding)
    {
        _IsStand = isStanding;
        _Stand.SetActive(isStanding);
        _Crouch.SetActive(!isStanding);
    }
}

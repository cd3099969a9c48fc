using Engine;
using Zell.GameData;
using Zell.Messages;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

partial class MainMenuPanelCtrl
{
    SceneObject _HomeBuildBtn = null!;
    SceneObject _CrouchBtn = null!;
    SceneObject _Stand = null!;
    SceneObject _Crouch = null!;
    SceneObject _AutoBtn = null!;
    TweenRotation _AutoRotate = null!;
    bool _IsStand = true;
    bool _IsAuto;

    static bool CanAct => NetData.Instance.MainPlayerData is { IsNearDeathState: false };

    /// <summary>The list moves to the blueprint that the guide's hand is about to show.</summary>
    static void FocusGuidedDrawing()
    {
        if (NetData.Instance.GuideInfo?.CurGuide?.qUIActions.Take(2).FirstOrDefault(IsForDrawing) is { } action)
            Post(Code.FocusDrawing, NetGuideRuntime.SelectedId(action));

        // The hand that stands on the button itself is still the first in the queue.
        static bool IsForDrawing(CSV.CSVUIGuideAction action) => action.iSelectType == NetGuideConst.UISelectTDrawing;
    }

    void BindButtons()
    {
        Bind("BagBtn/CharacterBagBtn", Code.OnOpenCharacterBag, "txt_BagTitle", NetGuideConst.BagBtn, "BagBtn");
        Bind("RightTop/Func/SettingBtn", Code.OnOpenGameSetting, null, NetGuideConst.GameSetting);
        Bind("RightTop/Grid/DrawingBtn", Code.OnOpenDrawing, "txt_DrawingBtn_Lab", NetGuideConst.DrawingBtn);
        _SelfTran.Find<Button>("RightTop/Grid/DrawingBtn").Clicked += FocusGuidedDrawing;
        _HomeBuildBtn = Bind("RightTop/Grid/BuildingBtn", "txt_Build_Lab", OnBtnOpenBuildingClick);
        SetModule(NetGuideConst.BuildHomeBtn, _HomeBuildBtn);
        BindLink("RightTop/Table/MainMenuQQGroup", Code.OnClickQQGroup, !GameDefine.IsQudao);
        BindLink("RightTop/Table/MainMenuOfficial", Code.OnClickOfficial, true);

        _CrouchBtn = Bind("RightBottom/CrouchBtn", null, OnBtnCrouchClick);
        _Stand = _CrouchBtn.Find<Sprite>("Stand").Object;
        _Crouch = _CrouchBtn.Find<Sprite>("Crouch").Object;
        _AutoBtn = Bind("LeftBottom/AutoBtn", "txt_mapinfo_AutoBtnLab", OnBtnAutoClick);
        _AutoRotate = _AutoBtn.Find<TweenRotation>("AutoScroll");
        SetModule(NetGuideConst.AutoBtn, _AutoBtn);
    }

    /// <summary>A button that opens a panel; without the panel there is no button.</summary>
    /// <param name="whole">What is shown and hidden with the button, when that is more than the button itself.</param>
    void Bind(string path, Code opens, string? caption, int module, string? whole = null)
    {
        Bind(path, caption, () => Post(opens));
        var shown = _SelfTran.Find(whole ?? path)!;
        shown.SetActive(PanelRegistry.Current.Opens<FieldUIController>(opens));
        SetModule(module, shown);
    }

    /// <summary>A button that does something which the player can't do while he lies on the ground.</summary>
    SceneObject Bind(string path, string? caption, Action act)
    {
        var button = _SelfTran.Find<Button>(path);
        button.Clicked = () =>
        {
            if (!CanAct)
                return;

            Post(Code.CancelOpenChest);
            act();
        };
        if (caption is not null)
            button.Object.Find<Label>("Label").Text = LocalData.Instance.GetString(caption);
        return button.Object;
    }

    void BindLink(string path, Code opens, bool isWanted)
    {
        var button = _SelfTran.Find<Button>(path);
        button.Clicked = () => Post(opens);
        button.Object.SetActive(isWanted && PanelRegistry.Current.Opens<FieldUIController>(opens));
    }

    void OnBtnCrouchClick()
    {
        if (NetData.Instance.MainPlayerData is { IsSyncMap: false })
            Post(CharacterMsg.MsgCode.ToggleCrouch);
    }

    void OnBtnAutoClick()
    {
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

        Scene.HomeSceneContainer.ToggleEditMode();
    }

    void SetAuto(bool isOn)
    {
        _IsAuto = isOn;
        _AutoRotate.Object.SetActive(isOn);
        _AutoRotate.Enabled = isOn;
    }

    void SetStanding(bool isStanding)
    {
        _IsStand = isStanding;
        _Stand.SetActive(isStanding);
        _Crouch.SetActive(!isStanding);
    }
}

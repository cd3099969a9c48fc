/*
 * Shows one kennel and sends the request to feed its dog. The constructor binds widgets and
 * buttons, OpenSelf fills in the lasting texts and picks the model or the hunting part, and
 * Refresh draws what can change. Between refreshes OnUpdate calls ShowTimes, which compares the
 * kennel's values with those last shown and writes only on a difference. A new state comes by the
 * RefreshDogHouse message or ShowAgain; both replace DogHouse before they refresh.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows how a dog is, and lets the player fill his bowl and feed him.</summary>
public sealed partial class FeedDogCtrl : IBuildingInfoCtrl
{
    /// <summary>
    /// Marks a value as not drawn yet, so that the next comparison differs. 0 wouldn't do: a hunger
    /// of 0 would then be taken for drawn already.
    /// </summary>
    const int NotShown = -1;

    /// <summary>The gap between the text about the dog's rest and the arrows.</summary>
    const float movelength = 20;

    readonly SceneObject _SelfTran;
    readonly SceneObject _DragPanel;
    readonly SceneObject _DefaultIcon;
    readonly SceneObject _HeighLight;
    readonly SceneObject _Arrows;
    readonly ProgressBarCtrl _Life;
    readonly ProgressBarCtrl _Hunger;
    readonly Label _DogSkillRecover;
    readonly DogFoodItemController _FoodItemCtrl;
    /// <summary>
    /// Also read by OnHuntingClick, which refuses to start a hunt when it is 0.
    /// </summary>
    int _DisplayHunger = NotShown;
    int _DisplayerRecycleTime = NotShown;

    public FeedDogCtrl(SceneObject root, SceneObject dragPanel, NetHomeBuildDogHouse dogHouse)
    {
        _SelfTran = root;
        _DragPanel = dragPanel;
        DogHouse = dogHouse;
        var bowl = root.Find("FoodItem")!;
        _DefaultIcon = bowl.Find("DefaultIcon")!;
        _HeighLight = bowl.Find("TipBorder")!;
        _FoodItemCtrl = ItemController.Make<DogFoodItemController>(bowl);
        _FoodItemCtrl.InitItemCtrl(dragPanel, bowl, dogHouse.BuildSrl);
        _Life = new ProgressBarCtrl(root.Find("Life")!);
        _Hunger = new ProgressBarCtrl(root.Find("Hunger")!);
        _DogSkillRecover = root.Find<Label>("DogModel/SkillRecoverLabel");
        _Arrows = root.Find("DogModel/Arrows")!;
        _Unknown = root.Find("Hunting/Unknown")!;
        _HuntingTimeLabel = _Unknown.Find<Label>("HuntingTimeLabel");
        root.Find<Button>("FeedBtn").Clicked = OnFeedDogClick;
        root.Find<Button>("Hunting/BtnTakeAll").Clicked = OnTakeAllClick;
        root.Find<Button>("Hunting/HuntingBtn").Clicked = OnHuntingClick;
        root.Find<Button>("RuleWidget/CloseBtn").Clicked = () => root.Find("RuleWidget")!.SetActive(false);
        // A visitor gets none of the controls that act on the dog, nor the skill text.
        foreach (var path in (string[])["FeedBtn", "Hunting/How", "Hunting/BtnTakeAll", "Hunting/HuntingBtn", "DogSkillLabel"])
            root.Find(path)!.SetActive(IsMyHome);
    }

    /// <summary>
    /// Replaced whenever a newer object for the same kennel arrives, so read it afresh instead of
    /// keeping a copy.
    /// </summary>
    public NetHomeBuildDogHouse DogHouse { get; private set; }

    static bool IsMyHome => NetData.Instance.HomeData is { IsMyHome: true };

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>
    /// Null when the dog's id has no row: OpenSelf then shows an empty name, and a refused feeding
    /// gives no tip.
    /// </summary>
    string? DogName => LocalData.Instance.MonsterGenerator.GetValueOrDefault(DogHouse.DogId)?.sName;

    public void OpenSelf()
    {
        var texts = LocalData.Instance;
        if (texts.ItemAll.TryGetValue(DogHouse.BuildID, out var item))
        {
            _SelfTran.Find<Label>("ProductName").Text = item.sItemName;
            _SelfTran.Find<Sprite>("ProductIcon").Image = item.sProductIcon;
        }
        else
            MyLog.LogError($"狗窝中有不存在的道具id={DogHouse.BuildID}");
        if (DogHouse.DogHouseData is { } row)
        {
            _SelfTran.Find<Label>("DogName").Text = DogName ?? "";
            _SelfTran.Find<Label>("DogTypeLabel").Text = texts.Format("txt_Dog_Type", Translated(row.sDogClass));
            _SelfTran.Find<Label>("DogSkillLabel").Text = texts.Format("txt_Dog_Skill", Translated(row.sSkillDes));
        }

        _SelfTran.Find("DogModel")!.SetActive(!DogHouse.IsHuntingDog);
        _SelfTran.Find("Hunting")!.SetActive(DogHouse.IsHuntingDog);
        // Has to come before Refresh, whose UpdateHuntingBag goes through the slots made here;
        // with none, no product would be shown.
        if (DogHouse.IsHuntingDog)
            MakeHuntingBag();
        Refresh();
    }

    public void ShowAgain()
    {
        // Keeps the present kennel when none is found under its BuildSrl.
        DogHouse = Buildings.Find<NetHomeBuildDogHouse>(DogHouse.BuildSrl) ?? DogHouse;
        Refresh();
    }

    public void SetDogRT(Texture? texture) => _SelfTran.Find<Picture>("DogModel/DogRenderTex").Texture = texture;

    public void OnOpenRuleClick() => _SelfTran.Find("RuleWidget")!.SetActive(true);

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg)
        {
            // News of another kennel is ignored. The model message goes out last, when this view
            // already holds the new kennel; DogHousePanelController takes the dog's motion from
            // it.
            case { Code: UIMsg.MsgCode.RefreshDogHouse, Data: NetHomeBuildDogHouse kennel } when kennel.BuildSrl == DogHouse.BuildSrl:
                DogHouse = kennel;
                Refresh();
                Post(UIMsg.MsgCode.RefreshDogModel, kennel);
                break;
            case { Code: UIMsg.MsgCode.OnItemClickEffect }:
                SlotGrid<DogProductItemController>.Deselect(_DogProductBag, msg);
                break;
            case { Code: UIMsg.MsgCode.OnSlotHeighLight, Data: int dragged }:
                // Lit only while the dragged item is dog food. An id without a row compares null
                // with the food type, which is false, so the mark goes out.
                _HeighLight.SetActive(LocalData.Instance.ItemAll.GetValueOrDefault(dragged)?.iParamType == DropRules.DogFood);
                break;
        }
    }

    public void OnUpdate()
    {
        // In another player's home the times aren't polled and change only with Refresh.
        if (IsMyHome)
            ShowTimes();
    }

    /// <summary>
    /// Falls back to the given text when the translation is null or empty.
    /// </summary>
    static string Translated(string text) =>
        LocalData.Instance.LanguageParseData.GetStringFromNowLanguage(text) is { Length: > 0 } found ? found : text;

    void Refresh()
    {
        // Forgetting the shown values makes ShowTimes draw everything once. This matters when the
        // numbers are equal but something else changed: with RestLeft at 0 before and after, a
        // change of IsDogFollow would otherwise leave the old text.
        _DisplayHunger = NotShown;
        _DisplayerRecycleTime = NotShown;
        _DisplayerHuntLeftTime = NotShown;
        _Life.SetBarValue(DogHouse.CurLife, DogHouse.DogHouseData?.iMaxLife ?? 0);
        _DefaultIcon.SetActive(DogHouse.FoodItem is null);
        _FoodItemCtrl.Refresh(DogHouse.FoodItem);
        if (DogHouse.IsHuntingDog)
            UpdateHuntingBag();
        ShowTimes();
    }

    void ShowTimes()
    {
        // The feed button's colour is renewed only here, so it follows a change of hunger or a
        // Refresh, not a change of IsHunting by itself.
        if (_DisplayHunger != DogHouse.CurHunger)
        {
            _DisplayHunger = DogHouse.CurHunger;
            _Hunger.SetBarValue(_DisplayHunger, DogHouse.DogHouseData?.iMaxHunger ?? 0);
            _SelfTran.Find<Sprite>("FeedBtn").SetGrey(DogHouse is { IsHunting: true } or { IsEnoughEat: true });
        }

        // Only one of the two times is polled, matching the part that OpenSelf made visible.
        if (DogHouse.IsHuntingDog)
        {
            ShowHuntingTime();
        }
        else if (_DisplayerRecycleTime != DogHouse.RestLeft)
        {
            _DisplayerRecycleTime = DogHouse.RestLeft;
            ShowRecovery(_DisplayerRecycleTime);
        }
    }

    /// <summary>Arrows beside the text say that a fed dog recovers faster.</summary>
    void ShowRecovery(int seconds)
    {
        var texts = LocalData.Instance;
        var isFed = DogHouse.CurHunger > 0;
        var pace = texts.GetString(isFed ? "txt_Dog_Skill_Recover_Fast" : "txt_Dog_Skill_Recover_Slow");
        // A rest of 90 seconds at hunger 0 gives the time with the slow text and no arrows; with
        // food it gives the fast text and, in the player's own home, the arrows. At 0 seconds the
        // text depends on IsDogFollow alone.
        if (seconds > 0)
            _DogSkillRecover.Text = texts.Format("txt_Dog_Skill_Recover", Tools.FormatTime_CN(seconds), pace);
        else
            _DogSkillRecover.Text = DogHouse.IsDogFollow ? "txt_Dog_Skill_Active" : "txt_dog_hurt";
        _Arrows.SetActive(seconds > 0 && isFed && IsMyHome);
        // Measured after the text was set, because the printed width depends on it. A label at X
        // 10 that prints 100 wide puts the arrows at 10 + 50 + 20 = 80.
        var x = _DogSkillRecover.Transform.LocalPosition.X + _DogSkillRecover.PrintedSize.X / 2 + movelength;
        var bounce = _Arrows.Find<TweenPosition>("");
        // Both ends of the tween get the same X and keep their own Y and Z, so the arrows stay
        // beside the text throughout the movement.
        bounce.From = bounce.From with { X = x };
        bounce.To = bounce.To with { X = x };
    }

    void OnFeedDogClick()
    {
        // Chosen ahead but used only when feeding is refused. Being out on a hunt outranks being
        // full, so a full dog that is hunting gets the first text.
        var refusal = DogHouse.IsHunting ? "txt_Dog_Feed_BackHome" : "txt_Dog_Feed_Full";
        if (DogHouse is { IsHunting: false, IsEnoughEat: false })
            Server?.ProtoAddDogFoodRequest(new() { buildSrl = DogHouse.BuildSrl });
        else if (DogName is { } name)
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.Format(refusal, Translated(name)));
    }
}

using System.Globalization;
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists the blueprints by kind, to be learnt and made.</summary>
public sealed class DrawingController : NUISubController, IFullScreenPanel
{
    const int _WrapColNum = 5;
    const float _WrapItemHeight = 164;

    /// <summary>How many cells the list opens with, which is more than can be seen, and how many more it gets in each frame after that.</summary>
    const int FirstCells = 30, CellsAFrame = 10;

    readonly SceneObject _SelfTran;
    readonly SceneObject _UIRoot;
    readonly Grid _Grid;
    readonly ScrollView _ScrollView;
    readonly DrawingTabCtrl[] tabs;

    /// <summary>Kept from tab to tab; those that aren't needed are off.</summary>
    readonly List<DrawingCellCtrl> _CellList = [];
    readonly DrawingCellInfoCtrl _InfoCtrl;
    readonly Label _Point;
    readonly Button learnBtn;
    List<NetDrawingData> _CellDataList = [];
    ReceiveDrawingRecipe? _Receipe;
    DrawingTabBtnTypes _DrawingTab;
    int _SelectDrawingId;

    /// <summary>Where the button that tells what to learn has led last.</summary>
    int lesson;

    /// <summary>How far the list was scrolled then.</summary>
    float lessonAt;

    /// <summary>What the player has clicked while something else is being made. It is shown after that.</summary>
    UIDrawItemData? next;

    public DrawingController(SceneObject uiRoot)
    {
        _UIRoot = uiRoot;
        _SelfTran = UIUtiliy.Make(PathDef.Drawing.DrawingPanel, uiRoot);
        _Grid = _SelfTran.Find<Grid>("Left/ScrollView/Grid");
        _ScrollView = _SelfTran.Find<ScrollView>("Left/ScrollView");
        tabs =
        [
            new(_SelfTran.Find<Button>("Left/AllItemTab"), AllItemBtnClick),
            new(_SelfTran.Find<Button>("Left/BuildingTab"), BuildingBtnClick),
            new(_SelfTran.Find<Button>("Left/WeaponTab"), WeaponTabClick),
            new(_SelfTran.Find<Button>("Left/EquipTab"), EquipBtnClick),
            new(_SelfTran.Find<Button>("Left/LifeTab"), LifeBtnClick),
        ];
        _InfoCtrl = new DrawingCellInfoCtrl(_SelfTran.Find("Right")!, DrawingCellInfoCtrl.EFuncType.DrawingPanel);
        _Point = _SelfTran.Find<Label>("Point/PointNumber");
        _SelfTran.Find<Button>("RightTop/BtnClose").Clicked = CloseSelf;
        _SelfTran.Find<Button>("Point/ResetPointBtn").Clicked = OnBtnResetClick;
        learnBtn = _SelfTran.Find<Button>("Point/LearnBtn");
        learnBtn.Clicked = ShowNextLesson;
        AddCtrl(new CharacterGoldCtrl(_SelfTran.Find("LeftTop")!));
        ItemTipsSlots.Add("StuffItem");
    }

    public enum DrawingTabBtnTypes
    {
        AllItem,
        Building,
        Weapon,
        Equip,
        LifeItem,
    }

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    /// <summary>Opens the panel in place of any other, unless it is open.</summary>
    public static void Open(NUIController root)
    {
        if (root.UITransform.Find("DrawingPanel(Clone)") is null)
            root.OpenFullScreen(parent => new DrawingController(parent));
    }

    public void OpenSelf()
    {
        Post(UIMsg.MsgCode.ShowMainMenuPanel, false);
        ShowPoints();
        var isGuided = NetData.Instance.GuideInfo?.CurGuide?.qUIActions.Any(static action => action.iPanelType == NetGuideConst.DrawingPanel) == true;
        ShowTab(isGuided ? DrawingTabBtnTypes.AllItem : (DrawingTabBtnTypes)NetData.Instance.BlueprintTab);

        // The guide leads to any of them at once.
        if (isGuided)
            AddCells(_CellDataList.Count);
        else
            ShowLast();
        FieldUIController.ShowingPanels.Add(NetGuideConst.DrawingPanel);
    }

    public void CloseSelf()
    {
        Tooltip.HideCurrent();
        _InfoCtrl.FinishOrder();
        _SelfTran.Destroy();
        Post(UIMsg.MsgCode.ShowMainMenuPanel, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        FieldUIController.ShowingPanels.Remove(NetGuideConst.DrawingPanel);
    }

    public void AppQuit()
    {
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        AddCells(CellsAFrame);
        _InfoCtrl.DisplayCraftPrograss();
        if (next is { } chosen && !_InfoCtrl.IsBusy)
            Select(chosen.DrawingId, chosen.IsStudy);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.SelectDrawingItem, UIDrawItemData chosen):
                NetData.Instance.LastBlueprint = chosen.DrawingId;
                Choose(chosen);
                break;
            case (UIMsg.MsgCode.BeginCraft, _):
                _InfoCtrl.PlayTween();
                break;
            case (UIMsg.MsgCode.CraftSuccess, _):
                RefreshCell();
                _InfoCtrl.MakeNext();
                if (_InfoCtrl.TakeWhole() is > 0 and var whole)
                    Focus(whole);
                break;
            case (UIMsg.MsgCode.RefreshDrawingRecipe, _):
                RefreshCell();
                break;
            case (UIMsg.MsgCode.ReceiveNewRecipe, int learnt):
                RefreshCell();
                (_Receipe ??= new ReceiveDrawingRecipe(_SelfTran)).RefreshDrawingInfo(learnt);
                break;
            case (UIMsg.MsgCode.DrawingMessage, UITipsData note):
                DrawingCellInfoCtrl.ShowNote(_UIRoot, note);
                break;
            case (UIMsg.MsgCode.FocusDrawing, int wanted):
                Focus(wanted);
                if (msg.Data1 is int count)
                    _InfoCtrl.Want(count);
                break;
            case (UIMsg.MsgCode.UpdatePlayerPoint, _):
                ShowPoints();
                break;
        }
    }

    void AllItemBtnClick() => OnTabClick(DrawingTabBtnTypes.AllItem);

    void BuildingBtnClick() => OnTabClick(DrawingTabBtnTypes.Building);

    void WeaponTabClick() => OnTabClick(DrawingTabBtnTypes.Weapon);

    void EquipBtnClick() => OnTabClick(DrawingTabBtnTypes.Equip);

    void LifeBtnClick() => OnTabClick(DrawingTabBtnTypes.LifeItem);

    /// <summary>
    /// What the player has worn out, or his diary has him learn, he is shown once. Then he finds what he looked at, and whoever comes for the first time
    /// what he could make. The list itself opens at its head, where the hand expects it.
    /// </summary>
    void ShowLast()
    {
        var state = NetData.Instance;
        if (Player?.Drawing?.GetDrawingInfo(state.WornOut) is { } wornOut)
        {
            state.WornOut = 0;
            Focus(wornOut.DrawingId);
        }
        else if (Lessons.Wanted is { } wanted && wanted.DrawingId != state.LastLesson)
        {
            state.LastLesson = wanted.DrawingId;
            Focus(wanted.DrawingId);
        }
        else
        {
            ShowListed();
        }
    }

    void OnTabClick(DrawingTabBtnTypes tab)
    {
        if (tab == _DrawingTab)
            return;

        ShowTab(tab);
        NetData.Instance.BlueprintTab = (int)tab;
        ShowListed();
    }

    /// <summary>
    /// Shows one of the list: what the player has turned to last, or else the first that he could make. What he has turned to comes back with its tab.
    /// </summary>
    void ShowListed()
    {
        next = null;
        var listed = _CellDataList.Find(static drawing => drawing.DrawingId == NetData.Instance.LastBlueprint)
            ?? _CellDataList.Find(static drawing => drawing.IsStudy)
            ?? _CellDataList.FirstOrDefault();
        if (listed is not null && listed.DrawingId != _SelectDrawingId)
            Choose(new(listed.DrawingId, listed.IsStudy));
    }

    void ShowTab(DrawingTabBtnTypes tab)
    {
        _DrawingTab = tab;
        for (var i = 0; i < tabs.Length; i++)
        {
            if (i == (int)tab)
                tabs[i].OpenState();
            else
                tabs[i].CloseState();
        }
        CreateCell();
        _ScrollView.ResetPosition();
    }

    void CreateCell()
    {
        _CellDataList = Player?.Drawing is not { } drawings ? [] : _DrawingTab switch
        {
            DrawingTabBtnTypes.Building => drawings.GetBuildDrawingList(),
            DrawingTabBtnTypes.Weapon => drawings.GetWeaponDrawingList(),
            DrawingTabBtnTypes.Equip => drawings.ListWorn(),
            DrawingTabBtnTypes.LifeItem => drawings.GetLifeDrawingList(),
            _ => drawings.GetAllDrawingList(),
        };
        for (var i = 0; i < _CellList.Count; i++)
        {
            if (i < _CellDataList.Count)
                _CellList[i].UpdateItem(_CellDataList[i], _SelectDrawingId);
            else
                _CellList[i].ClearItem();
        }
        _Grid.Reposition();
        AddCells(FirstCells - _CellList.Count);
        learnBtn.Object.SetActive(Lessons.ToSpend > 0);
    }

    /// <summary>Shows more of the blueprints, if there are any. All at once would hold the frame up.</summary>
    void AddCells(int most)
    {
        var end = Math.Min(_CellList.Count + most, _CellDataList.Count);
        if (_CellList.Count >= end)
            return;

        while (_CellList.Count < end)
        {
            var cell = new DrawingCellCtrl(UIUtiliy.Make(PathDef.Drawing.DrawingItem, _Grid.Object));
            cell.UpdateItem(_CellDataList[_CellList.Count], _SelectDrawingId);
            _CellList.Add(cell);
        }

        _Grid.Reposition();
    }

    /// <summary>Shows the state anew without moving the list.</summary>
    void RefreshCell()
    {
        CreateCell();
        if (Player?.Drawing?.GetDrawingInfo(_SelectDrawingId) is { } shown)
            _InfoCtrl.UpdateInfo(shown.DrawingId, shown.IsStudy);
    }

    void Choose(UIDrawItemData chosen)
    {
        if (!_InfoCtrl.IsBusy)
        {
            Select(chosen.DrawingId, chosen.IsStudy);
        }
        else if (chosen.DrawingId != _SelectDrawingId)
        {
            next = chosen;
            _InfoCtrl.Hurry();
        }
    }

    void Select(int drawingId, bool isStudied)
    {
        next = null;
        _SelectDrawingId = drawingId;
        if (!isStudied && Player is { } player)
            player.SeenPoints = player.CurPoint;
        _InfoCtrl.UpdateInfo(drawingId, isStudied);
        foreach (var cell in _CellList)
            cell.ClickItemEffect(cell.DrawingID == drawingId);
    }

    /// <summary>
    /// Goes through all that could be learnt now, but for gear of which the player has as good, while there is anything else. Whoever has turned to
    /// something of his own meanwhile begins anew, and whoever has scrolled away from it is led back first.
    /// </summary>
    void ShowNextLesson()
    {
        if (_InfoCtrl.IsCrafting)
            return;

        ShowTabOf(Lessons.Wanted ?? _CellDataList.Find(Lessons.IsWorthLearning));
        Predicate<NetDrawingData> isMeant = _CellDataList.Exists(Lessons.IsWorthLearning) ? Lessons.IsWorthLearning : Lessons.CanLearn;
        var lessons = Lessons.Order(_CellDataList.FindAll(isMeant));
        if (lessons.Count == 0)
            return;

        var last = lesson == _SelectDrawingId ? lessons.FindIndex(known => known.DrawingId == lesson) : -1;
        if (last < 0 || MathF.Abs(_ScrollView.Panel.ClipOffset.Y - lessonAt) < _WrapItemHeight)
            lesson = lessons[(last + 1) % lessons.Count].DrawingId;
        Focus(lesson);
        lessonAt = _ScrollView.Panel.ClipOffset.Y;
    }

    /// <summary>Turns to the tab that holds everything, unless a blueprint is listed already.</summary>
    void ShowTabOf(NetDrawingData? drawing)
    {
        if (drawing is null || !_CellDataList.Contains(drawing))
            ShowTab(DrawingTabBtnTypes.AllItem);
    }

    void Focus(int drawingId)
    {
        if (Player?.Drawing?.GetDrawingInfo(drawingId) is not { } drawing)
        {
            MyLog.LogError($"FocusDrawing不存在的图纸{drawingId}");
            return;
        }

        ShowTabOf(drawing);
        AddCells(_CellDataList.Count);

        // The first rows stay where a hand finds them, as long as the chosen one is in sight.
        var foot = (Math.Max(0, _CellDataList.IndexOf(drawing)) / _WrapColNum + 1) * _WrapItemHeight;
        _ScrollView.ResetPosition();
        _ScrollView.MoveRelative(new Vector2(0, MathF.Max(0, foot - _ScrollView.Object.Get<Widget>()!.Height)));
        _ScrollView.RestrictWithinBounds(true);
        NetData.Instance.LastBlueprint = drawingId;
        Select(drawingId, drawing.IsStudy);
    }

    /// <summary>Nobody reads of points before he has some: whatever there is to make on the first levels is known to all.</summary>
    void ShowPoints()
    {
        var points = Player?.CurPoint ?? 0;
        _Point.Plain = points.ToString(CultureInfo.InvariantCulture);
        learnBtn.Object.SetActive(Lessons.ToSpend > 0);
        _Point.Object.Parent!.SetActive(points > 0 || Player?.Drawing?.GetAllDrawingList().Exists(Learnt) == true);
    }

    static bool Learnt(NetDrawingData drawing) => drawing.IsStudy && drawing.Draw!.iStudyNeedPoint > 0;

    void OnBtnResetClick()
    {
        var price = LocalData.Instance.Globals.ResetPointCost;
        UIPopUpMessage.ShowMsgBuy(_UIRoot, LocalData.Instance.GetString("txt_reset_point"), price, () =>
        {
            if (Player?.GGold >= price)
                NetworkManager.Instance.MapProxy?.ProtoResetPointRequest(new());
            else
                Post(UIMsg.MsgCode.BuyGoldPrompt);
        });
    }
}

using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The row of what can be built, by type: what the player carries first, then floors and walls or his blueprints.</summary>
public sealed partial class HomeBuildItemList : INUICtrlMsg
{
    readonly ScrollView mScrollView;
    readonly Table mTable;
    readonly LogicTab mLogicTab;
    readonly List<BuildItem> mlItems = [];

    int mCurSelectDrawingId;

    /// <summary>The type whose buildings are listed.</summary>
    int listedType;

    /// <summary>The page of a blueprint offers to learn it: a player who looks through them needs no more words.</summary>
    bool hasToldUnlearnt;

    public HomeBuildItemList(ScrollView list)
    {
        mScrollView = list;
        mTable = list.Object.Find<Table>("table");
        mLogicTab = new LogicTab(list.Object.Parent!);
        ResetContent();
    }

    public int CurLogicType => mLogicTab.LogicType;

    HashSet<int> Models => Tables.HomeBuildTypeDic.GetValueOrDefault(CurLogicType) ?? [];

    static HomeEditUtils? Edit => HomeSceneContainer.EditUtils;

    static LocalData Tables => LocalData.Instance;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.RefreshHomeBuildItemList, int buildId):
                SwitchItemSelection(item => item.BuidId == buildId);
                break;
            case (UIMsg.MsgCode.RefreshHomeBuildItemList, long itemSrl):
                SwitchItemSelection(item => item.ItemSrl == itemSrl);
                break;
            case (UIMsg.MsgCode.RefreshHomeBuildItemList, _):
                ResetContent();
                break;
            case (UIMsg.MsgCode.RefreshInfraNeedItemCount, _):
                if (FindReady().All(ready => mlItems.Exists(item => item.ItemSrl != 0 && item.BuidId == ready.csvData.iItemID)))
                    mlItems.ForEach(item => item.RefreshBuildable());
                else
                    ListAgain();
                break;
            case (UIMsg.MsgCode.RefreshPocket or UIMsg.MsgCode.RefreshExtraBag, _):
                ShowLearnt();
                break;
            case (UIMsg.MsgCode.RefreshTaskInfo, _):
                ShowWanted(isNewList: false);
                mLogicTab.Refresh();
                break;
            case (UIMsg.MsgCode.ReceiveNewRecipe, _):
                ShowLearnt();
                mlItems.Find(item => item.DrawingData?.DrawingId == mCurSelectDrawingId)?.OnBuildItemClicked();
                break;
        }
    }

    public void OpenTab(int type) => mLogicTab.OnBtnClick(type);

    /// <summary>Takes up a building as a click on its card does, for a player who comes from elsewhere.</summary>
    public void Choose(int buildId)
    {
        if (Tables.HomeBuildModel.GetValueOrDefault(buildId)?.iType is { } type && type != CurLogicType)
            OpenTab(type);
        mlItems.Find(item => item.BuidId == buildId)?.OnBuildItemClicked();
        Edit?.LeadToOffer();
    }

    /// <summary>Whoever drags a card onto the ground has the building in hand there.</summary>
    public void TakeUp(SceneObject card) => mlItems.Find(item => item.Is(card))?.OnBuildItemClicked();

    public void ClearSeletion()
    {
        SwitchItemSelection(_ => false);
        Edit?.SetCreateBuildId(0, 0, 0);
    }

    /// <summary>What the player has ready of the type that is listed, one of each.</summary>
    IEnumerable<NetItem> FindReady() =>
        Stores.ReadyBuildings().Where(item => Models.Contains(item.csvData.iItemID)).DistinctBy(static item => item.csvData.iItemID);

    static EBuildDrawingState StateOf(NetDrawingData drawing)
    {
        if (Player?.Level < drawing.Draw!.iStudyRoleLevel)
            return EBuildDrawingState.LevelLock;
        if (!drawing.IsStudy)
            return EBuildDrawingState.PointLock;

        var canMake = Player?.Drawing?.CheckDrawingCanMake(drawing.DrawingId) == true;
        return canMake ? EBuildDrawingState.Buildable : EBuildDrawingState.NeedRes;
    }

    void SwitchItemSelection(Func<BuildItem, bool> isChosen) => mlItems.ForEach(item => item.Selected(isChosen(item)));

    void ShowLearnt()
    {
        foreach (var item in mlItems)
        {
            if (item.DrawingData is { } drawing)
                drawing.BuildDrawingState = StateOf(drawing);
            item.RefreshBuildable();
        }
    }

    /// <summary>
    /// What the player carries comes first whenever a type is opened, and at the first time then what can be built. Otherwise the order stays, since
    /// he looks for a card where it has been. What a new level has brought follows the others, and what the diary asks for is moved into sight.
    /// </summary>
    void ResetContent()
    {
        Edit?.SetCreateBuildId(0, 0, 0);
        ListCards();
    }

    /// <summary>Something lies in the player's bags again that he has taken back, while he goes on with what is in his hand.</summary>
    void ListAgain()
    {
        ListCards();
        SwitchItemSelection(item => item.BuidId == Edit?.CreatedModel?.iBuildID);
    }

    void ListCards()
    {
        while (mTable.Object.ChildCount > 0)
            mTable.Object[0].DestroyNow();
        mlItems.Clear();

        var models = Models;
        foreach (var item in FindReady())
            InitBuildItem(item.ItemSrl, Tables.HomeBuildModel[item.csvData.iItemID], null);

        if (CurLogicType == NetHomeBuild.type_base)
        {
            foreach (var id in models)
                InitBuildItem(0, Tables.HomeBuildModel[id], null);
        }
        else
        {
            var drawings = Player?.Drawing?.GetBuildDrawingListByType().GetValueOrDefault(CurLogicType) ?? [];
            drawings.ForEach(drawing => drawing.BuildDrawingState = StateOf(drawing));
            var others = drawings.FindAll(drawing => !mlItems.Exists(item => item.BuidId == drawing.ItemId));
            foreach (var drawing in others.OrderByDescending(drawing => drawing.BuildDrawingState))
                InitBuildItem(0, Tables.HomeBuildModel[drawing.ItemId], drawing);
        }

        KeepOrder();
        mTable.Reposition();
        if (listedType != CurLogicType)
            mScrollView.ResetPosition();
        ShowWanted(listedType != CurLogicType);
        listedType = CurLogicType;
    }

    void ShowWanted(bool isNewList)
    {
        var building = DiaryNeeds.Building;
        mlItems.ForEach(item => item.Mark(item.BuidId == building));
        if (!isNewList || mlItems.Find(item => item.BuidId == building) is not { } wanted)
            return;

        var end = mScrollView.Transform.ToLocal(wanted.End).X;
        mScrollView.MoveRelative(Vector2.UnitX * MathF.Min(0, mScrollView.Panel.High.X - end));
    }

    /// <summary>Whatever was used up leaves a gap until the type is opened again: the player finds each card where he has seen it.</summary>
    void KeepOrder()
    {
        var orders = NetData.Instance.BuildCardOrders ??= [];
        var known = orders.GetValueOrDefault(CurLogicType) ?? [];
        var cards = mlItems.OrderBy(PlaceOf).ToList();
        foreach (var (place, item) in cards.Index())
            item.Place(place);
        List<string> names = [.. cards.Where(item => !item.IsFuture).Select(item => item.Name)];
        foreach (var (place, name) in known.Index())
        {
            if (listedType != CurLogicType || names.Contains(name))
                continue;

            LeaveGap(place);
            names.Insert(Math.Min(place, names.Count), name);
        }

        orders[CurLogicType] = names;

        int PlaceOf(BuildItem item)
        {
            var place = known.IndexOf(item.Name);
            if (item.IsFuture)
                return int.MaxValue;
            if (item.ItemSrl != 0 && listedType != CurLogicType)
                return -1;

            return place < 0 && item.ItemSrl == 0 ? known.Count : place;
        }
    }

    void LeaveGap(int place)
    {
        var gap = new SceneObject("Gap", mTable.Object);
        gap.Add<Widget>().Size = mlItems.FirstOrDefault()?.Size ?? default;
        gap.SetIndex(place);
    }

    void InitBuildItem(long itemSrl, CSVHomeBuildModel model, NetDrawingData? drawing) =>
        mlItems.Add(new BuildItem(UIUtiliy.Make(PathDef.HomePanelGroup.HomeBuildItem, mTable.Object), itemSrl, model, drawing)
        {
            ClickCallBack = ClickBuildItem,
            TellUnlearnt = TellUnlearnt,
        });

    void ClickBuildItem(int drawingId) => mCurSelectDrawingId = drawingId;

    void TellUnlearnt()
    {
        if (!hasToldUnlearnt)
            ShowTip("未解锁");
        hasToldUnlearnt = true;
    }

    /// <summary>The tabs for the types of buildings.</summary>
    sealed class LogicTab
    {
        readonly SceneObject[] mTabList;

        public LogicTab(SceneObject root)
        {
            LogicType = Edit?.ActiveEditType ?? NetHomeBuild.type_base;
            mTabList =
            [
                root.Bind("Tab/base", OnInfraClicked),
                root.Bind("Tab/defence", OnDefenceClicked),
                root.Bind("Tab/resource", OnResourceClicked),
                root.Bind("Tab/decorate", OnDecorateClicked),
                root.Bind("Tab/function", OnFunctionClicked),
            ];
            Refresh();
        }

        public int LogicType { get; private set; }

        /// <summary>The tab that is open lets go of what is in hand too, since its menu closes.</summary>
        public void OnBtnClick(int type)
        {
            LogicType = type;
            Refresh();
            Edit?.SwitchEditType(type);
            Edit?.QuitCreateMode();
            Edit?.ClearFocusContext();
            Post(UIMsg.MsgCode.CloseHomeBuildMenu);
            Post(UIMsg.MsgCode.RefreshHomeBuildItemList);
            Post(UIMsg.MsgCode.RefreshHomeBuildDrawingPanel);
        }

        /// <summary>A dot leads to what the diary asks for.</summary>
        public void Refresh()
        {
            var wanted = Tables.HomeBuildModel.GetValueOrDefault(DiaryNeeds.Building)?.iType;
            foreach (var (index, tab) in mTabList.Index())
            {
                tab.Find("normal")!.SetActive(LogicType != index + 1);
                tab.Find("select")!.SetActive(LogicType == index + 1);
                tab.Find("Wanted")!.SetActive(wanted == index + 1 && LogicType != wanted);
            }
        }

        void OnInfraClicked() => OnBtnClick(NetHomeBuild.type_base);

        void OnDefenceClicked() => OnBtnClick(NetHomeBuild.type_defence);

        void OnResourceClicked() => OnBtnClick(NetHomeBuild.type_resource);

        void OnDecorateClicked() => OnBtnClick(NetHomeBuild.type_decorate);

        void OnFunctionClicked() => OnBtnClick(NetHomeBuild.type_function);
    }
}

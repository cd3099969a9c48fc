using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows what a bench makes of what, how long that takes, and what it costs not to wait.</summary>
public sealed partial class ProductionInfoCtrl : IBuildingInfoCtrl
{
    const int MostNamed = 3;

    /// <summary>By the number of products.</summary>
    static readonly string[] Path = [PathDef.BuildProduction.ProductItem1, PathDef.BuildProduction.ProductItem2];

    readonly SceneObject _SelfTran;
    readonly SceneObject _DragPanel;
    readonly SceneObject _ProductItemTrans;
    readonly SceneObject _RecipePanelTrans;
    readonly Label advice;
    readonly ProductionMakeStuffController _MakeStuffCtrl;
    readonly List<ProductItemController> ProductItemCtrlList = [];

    /// <summary>Set how many pieces the bench makes.</summary>
    readonly Counter fewer, more;

    readonly Button take;

    /// <summary>The player has taken what was done with the button. If he could make more, the same button then closes the bench.</summary>
    bool isLeaving, mayLeave;

    /// <summary>How many kinds of goods lay there when he last took one.</summary>
    int kinds;

    /// <summary>Lays in what the rest of the work takes, and how many times that is what one piece takes.</summary>
    readonly Button all;
    int rest;
    NetHomeBuildProduction _BuildProduct;
    ProductionRecipeController? _RecipePanelCtrl;
    Sprite? _ProductTimeFill;
    Label? _ProductTimeLabel;

    /// <summary>Seconds that the piece in work still takes, as they are shown.</summary>
    int _CurProductTime;

    /// <summary>How many pieces the materials allow after the one in work.</summary>
    int _MakeNumber;

    public ProductionInfoCtrl(SceneObject root, SceneObject dragPanel, NetHomeBuildProduction production)
    {
        _SelfTran = root;
        _DragPanel = dragPanel;
        _BuildProduct = production;
        _ProductItemTrans = root.Find("ProductItem")!;
        _RecipePanelTrans = root.Find("RecipePanel")!;
        advice = root.Find<Label>("Advice");
        _MakeStuffCtrl = new ProductionMakeStuffController(root.Find("MakeStuffWidget")!, production, dragPanel);
        _ProductTips = root.Find<Label>("ProductTips");
        _GoldMakeBtn = root.Find("GoldMakeBtn")!;
        _GoldMakeCost = _GoldMakeBtn.Find<Label>("goldLabel");
        _AdsMakeBtn = root.Find("AdsMakeBtn")!;
        root.Find<Button>("RecipeBtn").Clicked = OnClickRecipeBtn;
        root.Find<Button>("Hero/boxcollider").Clicked = OnAddHeroClick;
        fewer = new Counter(root, "Fewer", () => RecipeSupply.TakeBack(_BuildProduct, _BuildProduct.CurRecipe!));
        more = new Counter(root, "More", MakeMore);
        take = root.Find<Button>("TakeBtn");
        take.Clicked = TakeDone;
        if (IsMyHome)
            root.Find<Button>("NoProduct").Clicked = Begin;
        all = root.Find<Button>("AllBtn");
        all.Clicked = () => RecipeSupply.LayMore(_BuildProduct, Repeated!, rest);
        root.Find<Button>("GoldMakeBtn").Clicked = OnClickGoldMakeBtn;
        root.Find<Button>("AdsMakeBtn").Clicked = OnClickAdsMakeBtn;
        if (!IsMyHome)
            root.Find("NoProduct")!.GetBelow<Label>()!.Text = "txt_robhome_nothing";
        else if (Only is { Raw.iProductItemID: var only })
            root.Find("NoProduct")!.GetBelow<Label>()!.Text = LocalData.Instance.Format("txt_bench_begin", LocalData.Instance.ItemName(only));
        ShowAdverts();
    }

    static bool IsMyHome => NetData.Instance.HomeData is { IsMyHome: true };

    /// <summary>Seconds that one piece takes.</summary>
    int _MaxProductTime => Math.Max(1, _BuildProduct.CurRecipe?.Raw.iProductTime ?? 1);

    /// <summary>What the bench makes or, where that takes no fire, has just made, or makes alone.</summary>
    HomeProductRecipe? Repeated => _BuildProduct.CurRecipe ?? (NeedsFuel ? null
        : Only ?? _BuildProduct.lAllRecipes.Find(
            recipe => _BuildProduct.DoneItems.Exists(item => item.csvData.iItemID == recipe.Raw.iProductItemID)) ?? _BuildProduct.LastRecipe);

    /// <summary>How the bench makes the only thing that it makes: of several ways the one for which there is most. Null where there is a choice.</summary>
    HomeProductRecipe? Only => _BuildProduct.lAllRecipes is [var first, .. var others]
        && others.TrueForAll(other => other.Raw.iProductItemID == first.Raw.iProductItemID)
            ? _BuildProduct.lAllRecipes.MaxBy(recipe => RecipeSupply.MostOf(_BuildProduct, recipe))
            : null;

    bool NeedsFuel => _BuildProduct.ModelData.iNeedFuel > 0;

    public void OpenSelf()
    {
        if (LocalData.Instance.ItemAll.TryGetValue(_BuildProduct.BuildID, out var row))
        {
            _SelfTran.Find<Label>("ProductRoomName").Text = row.sItemName;
            _SelfTran.Find<Sprite>("ProductRoomIcon").Image = row.sIconPath;
        }
        else
        {
            MyLog.LogError($"制作台信息中有不存在的道具={_BuildProduct.BuildID}");
        }

        UpdateProduct(_BuildProduct);
        InitHeroIcon();
    }

    public void ShowAgain() => UpdateProduct(Buildings.Find<NetHomeBuildProduction>(_BuildProduct.BuildSrl) ?? _BuildProduct);

    /// <summary>States of other benches are passed over.</summary>
    public void UpdateProduct(NetHomeBuildProduction production)
    {
        if (production.BuildSrl != _BuildProduct.BuildSrl)
            return;

        _BuildProduct = _MakeStuffCtrl.Bench = production;
        ShowProducts();
        var isCleared = production is { DoneItems.Count: 0, CurRecipe: null, NeedItemBox.Empty: true };
        mayLeave = isCleared && (mayLeave || isLeaving);
        if (isLeaving && isCleared && !production.lAllRecipes.Exists(recipe => RecipeSupply.MostOf(production, recipe) > 0))
            Post(UIMsg.MsgCode.CloseMapBoxUI, production.BuildSrl);
        isLeaving &= production.DoneItems.Count > 0;
        take.Object.SetActive(mayLeave || production.DoneItems.Count > 0);
        take.Object.Find<Label>("Label").Text = mayLeave ? "txt_btnCloseTitle" : "txt_bench_take";
        _MakeStuffCtrl.InitFuelItem(production.FuelItem);
        _MakeNumber = _MakeStuffCtrl.UpdateNeedItem();
        ShowTime();
        advice.Text = IsMyHome ? AdviceFor(production) : "";
        if (isLeaving && production.DoneItems.Count < kinds)
            TakeDone();
    }

    public void SendItemPosRequest()
    {
        if (IsMyHome && _BuildProduct is { CurRecipe.NeedItems.Count: > 1, NeedItemBox: { IsDirty: true } box })
            NetworkManager.Instance.MapProxy?.ProtoSequenceInventoryRequest(box.CreateSequenceRequest());
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg)
        {
            case { Code: UIMsg.MsgCode.OnItemClickEffect, Data: UIItemClickData click }:
                SlotGrid<ProductItemController>.Deselect(ProductItemCtrlList, msg);
                _MakeStuffCtrl.UnClickItem(click.ItemSrl);
                break;
            case { Code: UIMsg.MsgCode.RefreshBuildProduction, Data: NetHomeBuildProduction state }:
                UpdateProduct(state);
                break;
            case { Code: UIMsg.MsgCode.CloseHeroSelectWidget }:
                mHeroSelect = null;
                break;
            case { Code: UIMsg.MsgCode.OnClickHeroIcon, Data: int heroId } when mHeroSelect is { } choice:
                OnClickHeroIcon(choice, heroId);
                break;
            case { Code: UIMsg.MsgCode.OnGetHeroInfos or UIMsg.MsgCode.UpdateHeroInfoResult }:
                InitHeroIcon();
                mHeroSelect?.OnClickHeroIcon(mHeroSelect.CurId);
                break;
            case { Code: UIMsg.MsgCode.UpdateRewardVideoAdCount }:
                ShowAdverts();
                break;
        }
    }

    public void OnUpdate()
    {
        if (!IsMyHome)
            return;

        fewer.OnUpdate();
        more.OnUpdate();
        mHeroSelect?.OnUpdate();
        mCurIcon?.OnUpdate();
        _MakeStuffCtrl.OnUpdateBurning();
        if (_CurProductTime != _BuildProduct.CurProductionCD && !(NeedsFuel && _BuildProduct.CurBurningCD == 0))
            ShowTime();
    }

    string AdviceFor(NetHomeBuildProduction production) => production switch
    {
        { Producting: true, IsShortOfFuel: true } =>
            production.FuelItem is null && RecipeSupply.HasFuel ? "txt_bench_cooling_stored" : "txt_bench_cooling",
        { Producting: true } => "txt_bench_working",
        { CurRecipe: not null } when !NeedsFuel => "txt_bench_working",
        { CurRecipe: not null } => RecipeSupply.HasFuel ? "txt_bench_cold_stored" : "txt_bench_cold",
        { WaitsForRoom: true } => "txt_bench_no_room",
        _ when Repeated is { Raw.iProductItemID: var product } recipe && CountWanted(recipe) is > 1 and var wanted && rest > 0 =>
            LocalData.Instance.Format(
                "txt_bench_wanted", LocalData.Instance.ItemName(DiaryNeeds.Thing), LocalData.Instance.ListItems([(product, wanted)])),
        { DoneItems: [var made, ..] } => LocalData.Instance.Supply.ContainsKey(made.csvData.iItemID) ? "txt_bench_done_meal" : "txt_bench_done",
        { NeedItemBox.Empty: false } => "txt_bench_short",
        _ when StoredFor(production) is [_, ..] materials => TextFormat.Fill(LocalData.Instance.GetString("txt_bench_stored"), materials),
        { lAllRecipes: [{ lNeedItem: [var material] } only] } when !NeedsFuel && !NetData.Instance.HasInStock(material, 1) =>
            LocalData.Instance.Format(
                "txt_bench_only_lacking", DrawingCellInfoCtrl.SourceOf(material), LocalData.Instance.ItemName(only.Raw.iProductItemID)),
        { lAllRecipes: [{ lNeedItem: [var material] } only] } when !NeedsFuel =>
            LocalData.Instance.Format("txt_bench_only", LocalData.Instance.ItemName(material), LocalData.Instance.ItemName(only.Raw.iProductItemID)),
        _ => NeedsFuel ? "txt_bench_how_fuel" : "txt_bench_how",
    };

    /// <summary>Names the materials in the crates, unless the player carries some himself. The bench fetches them, wherever they lie.</summary>
    static string StoredFor(NetHomeBuildProduction production)
    {
        var materials = production.lAllRecipes.SelectMany(recipe => recipe.lNeedItem);
        return materials.Any(id => NetData.Instance.MainPlayerData?.Inventory?.Counts.Of(id) > 0)
            ? ""
            : LocalData.Instance.ListItems(
                materials.Distinct().Where(static id => Stores.CountOf(id) > 0).Take(MostNamed).Select(static id => (id, Stores.CountOf(id))));
    }

    /// <summary>
    /// What is done, or else faintly what will come. The slots stay while their number does, so that a drag isn't cut off.
    /// </summary>
    void ShowProducts()
    {
        var done = _BuildProduct.DoneItems;
        var coming = _BuildProduct.MakingItemList;
        var count = Math.Min(done.Count > 0 ? done.Count : coming.Count, Path.Length);
        if (count != ProductItemCtrlList.Count)
            MakeProductSlots(count);
        for (var i = 0; i < count; i++)
        {
            if (done.Count == 0)
            {
                ProductItemCtrlList[i].InitItemIcon(coming[i].ItemId);
                continue;
            }

            ProductItemCtrlList[i].Refresh(done[i]);
            ProductItemCtrlList[i].RecoverItemAlpha(done[i]);
        }
    }

    /// <summary>Takes one kind after the other, so that each finds the room that is left then.</summary>
    void TakeDone()
    {
        if (mayLeave)
        {
            _SelfTran.Parent!.Find<Button>("RightTop/BtnClose").Clicked?.Invoke();
            return;
        }

        kinds = _BuildProduct.DoneItems.Count;
        isLeaving = ProductItemCtrlList.Exists(static slot => slot.TakeOut());
    }

    void MakeProductSlots(int count)
    {
        UIUtiliy.ClearEntries(_ProductItemTrans);
        ProductItemCtrlList.Clear();
        _ProductTimeFill = null;
        _ProductTimeLabel = null;
        _SelfTran.Find("NoProduct")!.SetActive(count == 0);
        if (count == 0)
            return;

        var products = UIUtiliy.Make(Path[count - 1], _ProductItemTrans);
        _ProductTimeFill = products.Find<Sprite>("ProductTimeBar/TimeForce");
        _ProductTimeLabel = products.Find<Label>("ProductTimeBar/TimeValue");
        for (var i = 1; i <= count; i++)
        {
            var cell = products.Find($"item{i}")!;
            var slot = ItemController.Make<ProductItemController>(cell);
            slot.InitItemCtrl(_DragPanel, cell);
            slot.BuildSrl = _BuildProduct.BuildSrl;
            ProductItemCtrlList.Add(slot);
        }
    }

    void ShowTime()
    {
        var isCounted = IsMyHome && _BuildProduct.CurRecipe is not null;
        fewer.Show(isCounted);
        more.Show(isCounted);
        rest = IsMyHome && Repeated is { } recipe ? CountRest(recipe) : 0;
        all.Object.SetActive(rest > 0);
        all.Object.Find<Label>("Label").Text = LocalData.Instance.Format(
            ProductItemCtrlList.Count > 0 ? "txt_bench_all" : "txt_bench_again", rest * AtOnce(Repeated),
            LocalData.Instance.ItemName(Repeated?.Raw.iProductItemID ?? 0));
        _CurProductTime = IsMyHome ? _BuildProduct.CurProductionCD : 0;
        _ProductTimeFill?.Object.Parent!.SetActive(IsMyHome && _BuildProduct.CurRecipe is not null);
        _ProductTimeFill?.Fill = (float)_CurProductTime / _MaxProductTime;
        _ProductTimeLabel?.Text = Tools.FormatTime_CN(_CurProductTime);
        CheckGoldMakeCost();
    }

    /// <summary>
    /// As many more as the diary asks for, or else all that the fire and the materials allow. What the diary's own task takes is left.
    /// </summary>
    int CountRest(HomeProductRecipe recipe)
    {
        var laid = RecipeSupply.CountLaid(_BuildProduct, recipe);
        var most = Math.Min(RecipeSupply.MostOf(_BuildProduct, recipe), CountSpare(recipe));
        if (NeedsFuel)
            most = Math.Min(most, CountFired(laid));
        var atOnce = AtOnce(recipe);
        var wanted = (CountWanted(recipe) + atOnce - 1) / atOnce;
        return wanted * atOnce > 1 ? Math.Min(wanted, most) : most;
    }

    /// <summary>For how many pieces there is enough besides what the diary's own task takes.</summary>
    static int CountSpare(HomeProductRecipe recipe) => recipe.lNeedItem
        .Select(id => Math.Max(0, NetData.Instance.GetStockCount(id) - DiaryNeeds.CountPlanned(id)) / recipe.GetNeedItemCount(id))
        .DefaultIfEmpty().Min();

    /// <summary>Some benches make several of a thing out of what goes into one.</summary>
    static int AtOnce(HomeProductRecipe? recipe) =>
        Math.Max(1, recipe?.MakingItemList.Find(made => made.ItemId == recipe.Raw.iProductItemID).Count ?? 1);

    /// <summary>How many more the diary asks for than lie ready or are in work.</summary>
    int CountWanted(HomeProductRecipe recipe) => DiaryNeeds.CountLacking(recipe.Raw.iProductItemID)
        - Stores.ReadyAt(recipe.Raw.iProductItemID).Sum(static ready => ready.Count)
        - RecipeSupply.CountLaid(_BuildProduct, recipe) * AtOnce(recipe);

    /// <summary>How many more pieces get done before the player has nothing left to burn.</summary>
    int CountFired(int laid)
    {
        var seconds = RecipeSupply.LongestFire(_BuildProduct) - _BuildProduct.CurProductionCD - BenchRules.TimeFor(laid - 1, _MaxProductTime, Ability);
        return Math.Max(0, seconds / Math.Max(1, BenchRules.TimeFor(1, _MaxProductTime, Ability)));
    }

    /// <summary>Where the materials for more lie there already they may only want a fire.</summary>
    void MakeMore()
    {
        if (RunsOut && RecipeSupply.LongestFire(_BuildProduct) > _BuildProduct.FireLeft
            && RecipeSupply.MostOf(_BuildProduct, _BuildProduct.CurRecipe!) == 0)
            RecipeSupply.LightFire(_BuildProduct);
        else
            RecipeSupply.Lay(_BuildProduct, _BuildProduct.CurRecipe!);
    }

    /// <summary>Where there is nothing to choose, a click sets the bench to work.</summary>
    void Begin()
    {
        if (Only is { } only)
            Choose(only);
        else
            OnClickRecipeBtn();
    }

    void OnClickRecipeBtn()
    {
        _RecipePanelTrans.SetActive(true);
        if (_RecipePanelCtrl is null && _BuildProduct.lAllRecipes.Count > 0)
        {
            var fuels = CSV.CSVItemAll.DataList.Where(row => row.iParamType == RecipeSupply.Fuel).Select(row => row.iItemID);
            _RecipePanelCtrl = new ProductionRecipeController(_RecipePanelTrans, _BuildProduct.lAllRecipes, [.. fuels], NeedsFuel, Choose, ChooseFuel);
        }

        if (IsMyHome)
            _RecipePanelCtrl?.ShowStock();
    }

    void ChooseFuel(int fuelId)
    {
        if (!IsMyHome)
            return;

        if (NetData.Instance.HasInStock(fuelId, 1))
            RecipeSupply.ChooseFuel(_BuildProduct, fuelId);
        else if (_BuildProduct.FuelItem?.csvData.iItemID != fuelId)
            Post(UIMsg.MsgCode.ShowTipMsg, Stores.TellLacking([(fuelId, 1)]));
        _RecipePanelTrans.SetActive(false);
    }

    void Choose(HomeProductRecipe recipe)
    {
        if (IsMyHome && RecipeSupply.Lay(_BuildProduct, recipe))
            _RecipePanelTrans.SetActive(false);
    }
}

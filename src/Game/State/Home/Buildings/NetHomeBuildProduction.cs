using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A bench that makes goods. The server runs it; this counts down for the display and asks again when a time is up.</summary>
public class NetHomeBuildProduction : NetHomeBuild
{
    readonly Dictionary<int, HomeProductRecipe> mRecipes = [];
    int mRecvBuringCD;
    int mRecvProductionCD;
    double mfLastUpdatedTime = float.MinValue;
    int mMaxNeedItemCount;
    bool mbWaitInfoUpdate;

    public NetHomeBuildProduction(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori)
    {
        if (model.sFunctionParam != "")
            ParseRecipes(model.sFunctionParam);
    }

    /// <summary>What waits to be taken.</summary>
    public List<NetItem> DoneItems { get; } = [];

    public NetItem? FuelItem { get; protected set; }

    /// <summary>The materials; null until the server has told the state.</summary>
    public NetBuildBox? NeedItemBox { get; private set; }

    public int MaxBurningCD { get; private set; }

    public HomeProductRecipe? CurRecipe { get; private set; }

    /// <summary>What was in work last, and may still be; null before the player has seen the bench at work.</summary>
    public HomeProductRecipe? LastRecipe { get; private set; }

    public List<HomeProductRecipe> lAllRecipes { get; } = [];

    /// <summary>Seconds for which the fire still burns.</summary>
    public int CurBurningCD => SecondsLeft(mRecvBuringCD, mfLastUpdatedTime);

    /// <summary>Seconds until the next product. They stand still while a bench that needs fuel has no fire.</summary>
    public int CurProductionCD
    {
        get
        {
            var isCold = ModelData.iNeedFuel >= 1 && mRecvBuringCD <= 0;
            var left = isCold ? Math.Max(0, mRecvProductionCD - 1) : SecondsLeft(mRecvProductionCD, mfLastUpdatedTime);
            return Math.Min(left, CurRecipe?.Raw.iProductTime ?? left);
        }
    }

    public override bool Producting => CurProductionCD >= 1 && (ModelData.iNeedFuel == 0 || CurBurningCD > 0);

    /// <summary>Seconds for which the fire burns with what lies there.</summary>
    public int FireLeft => CurBurningCD + (FuelItem is { } fuel ? fuel.ItemCount * fuel.csvData.iParamValue : 0);

    /// <summary>The fire goes out before the piece in work is done.</summary>
    public bool IsShortOfFuel => ModelData.iNeedFuel > 0 && CurRecipe is not null && FireLeft < CurProductionCD;

    /// <summary>It burns, or wood lies in it: then it glows until somebody cooks.</summary>
    public bool IsWarm => FuelItem is { ItemCount: > 0 } || CurBurningCD > 0;

    public override bool IsLit => IsWarm && !IsPutOut && !IsDown;

    public override bool Recyclable =>
        !Producting && DoneItems.Count == 0 && FuelItem is null && NeedItemBox?.Empty != false && base.Recyclable;

    /// <summary>Materials for a piece are there, and the bench doesn't begin it: it holds as many kinds of goods as it can.</summary>
    public bool WaitsForRoom => CurRecipe is null && NeedItemBox is { } box && lAllRecipes.Exists(recipe =>
        recipe.NeedItems.Values.All(need => box.GetUsableItemCount(need.itemId) >= need.itemCount));

    /// <summary>How many kinds of material it takes.</summary>
    public int NeedItemCount => CurRecipe?.NeedItems.Count ?? mMaxNeedItemCount;

    public List<(int ItemId, int Count)> MakingItemList => CurRecipe?.MakingItemList ?? [];

    /// <summary>The model of what lies ready on the bench; empty for nothing.</summary>
    public string DoneItemModelPath =>
        lAllRecipes.Find(recipe => DoneItems.Exists(item => item.csvData.iItemID == recipe.Raw.iProductItemID))?.Raw.sProductedModel ?? "";

    public void InitInfo(ProtoHomeMakingFunction info)
    {
        mfLastUpdatedTime = Time.Real;
        MaxBurningCD = info.burningCD;
        mRecvProductionCD = info.productionCD;
        mRecvBuringCD = info.lastBurningTime;
        CurRecipe = mRecipes.GetValueOrDefault(info.makingID);
        LastRecipe = CurRecipe ?? LastRecipe;

        // Room for the largest recipe: the one that runs now may be followed by one with more materials.
        NeedItemBox ??= new NetBuildBox(mMaxNeedItemCount);
        NeedItemBox.Reset(info.itemSource);
        DoneItems.Clear();
        DoneItems.AddRange(info.itemProduction.Select(NetInventory.AddItem).OfType<NetItem>());
        FuelItem = NetInventory.AddItem(info.itemFuel);
        mbWaitInfoUpdate = false;
    }

    /// <summary>Asks the server once when a product is due, or when the fire is out and there is more fuel.</summary>
    public virtual void UpdateProduct()
    {
        if (mbWaitInfoUpdate || CurRecipe is null)
            return;
        if (CurProductionCD != 0 && !(FuelItem is { ItemCount: >= 1 } && CurBurningCD == 0))
            return;

        NetworkManager.Instance.MapProxy?.ProtoHomeMakingFucntionInfoRequest(new() { buildSrl = BuildSrl });
        mbWaitInfoUpdate = true;
    }

    public override void StartInteract()
    {
        PlayInteractiveSound();
        Post(UIMsg.MsgCode.OnOpenBuildProduction, this);
    }

    void ParseRecipes(string text)
    {
        foreach (var part in text.Split(';'))
        {
            if (!Numbers.TryInt(part, out var id))
            {
                MyLog.LogError($"NetHomeBuildProduction ParseRecipes 出错 ： {text}");
                return;
            }
            if (!LocalData.Instance.HomeBuildRecipe.TryGetValue(id, out var row))
            {
                MyLog.LogError($"NetHomeBuildProduction ParseRecipes 填写的功能不存在 ： {id}");
                continue;
            }

            var recipe = new HomeProductRecipe(row);
            mMaxNeedItemCount = Math.Max(mMaxNeedItemCount, recipe.NeedItems.Count);
            if (mRecipes.TryAdd(id, recipe))
                lAllRecipes.Add(recipe);
            else
                MyLog.LogError($"NetHomeBuildProduction ParseRecipes 制作台recipeId重复 ： {id}");
        }
    }
}

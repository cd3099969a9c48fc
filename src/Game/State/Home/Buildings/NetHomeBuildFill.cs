using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Something in pieces, which turns into the whole when all its parts are filled in.</summary>
public sealed class NetHomeBuildFill : NetHomeBuild
{
    public NetHomeBuildFill(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori)
    {
        if (model.sFunctionParam != "")
            ParseRecipes(model.sFunctionParam);
    }

    public HomeCarRecipe? FillRecipe { get; private set; }

    public void ParseRecipes(string text)
    {
        if (Numbers.TryInt(text, out var id))
            FillRecipe = HomeCarRecipe.Find(id, nameof(NetHomeBuildFill)) ?? FillRecipe;
        else
            MyLog.LogError($"NetHomeBuildFill ParseRecipes 出错 ： {text}");
    }

    public void InitItemNumber(ProtoHomeTransportationProduceFucntion? info)
    {
        foreach (var item in info?.items ?? [])
            FillRecipe?.UpdateItemNum(item.itemId, item.itemCount);
    }

    /// <summary>Takes the amounts and tells the panel what was added.</summary>
    public void CheckItemNumber(ProtoHomeTransportationProduceFucntion? info)
    {
        foreach (var item in info?.items ?? [])
            FillRecipe?.CheckItemNum(item.itemId, item.itemCount);
    }

    public void ParseMapBox2BuildFill(NetFarmInMapBox box) => FillRecipe?.TakeFilled(box);

    public override void StartInteract() => Open(UIMsg.MsgCode.OnOpenBuildFill, BuildSrl);
}

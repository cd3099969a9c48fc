using CSV;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>The bicycle, which wears and is mended with parts.</summary>
public class NetHomeBuildBike : NetHomeBuildDriven
{
    public NetHomeBuildBike(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori)
    {
        var param = ReadParam(3, "家园自行车");
        MaxDuriability = param.FirstOrDefault();
        if (param is [_, _, var recipeId])
            ParseRecipes(recipeId);
    }

    public HomeCarRecipe? FixRecipe { get; private set; }

    public int Duriability { get; private set; }

    public int MaxDuriability { get; }

    public bool IsWorn => Duriability < MaxDuriability;

    public float Percent => MaxDuriability > 0 ? Duriability / (float)MaxDuriability : 0;

    public string PercentStr => $"{Duriability}/{MaxDuriability}";

    public void InitData(ProtoHomeBikeFucntion? info)
    {
        if (info is null)
            return;

        Duriability = info.durability;
        FixRecipe?.TakeFilled(info.component);
    }

    public void ParseRecipes(int recipeId) => FixRecipe = HomeCarRecipe.Find(recipeId, nameof(NetHomeBuildBike)) ?? FixRecipe;

    public void ParseMapBox2BuildFill(NetFarmInMapBox box) => FixRecipe?.TakeFilled(box);

    public override void StartInteract()
    {
        if (IsInAnyHome)
            Open(UIMsg.MsgCode.OnOpenBuildBike, this);
    }
}

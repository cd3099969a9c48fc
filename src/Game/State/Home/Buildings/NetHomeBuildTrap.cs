using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A trap, which hurts the first who steps into it.</summary>
public sealed class NetHomeBuildTrap : NetHomeBuildFixable
{
    public NetHomeBuildTrap(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori)
    {
        var param = ReadParam(2, "家园捕兽夹");
        if (param is [var recipeId, ..])
            ParseRecipes(recipeId);
        Attack = param.ElementAtOrDefault(1);
    }

    public int Attack { get; }

    public override bool Recyclable => !IsBroken && base.Recyclable;

    public void InitData(ProtoHomeTrapperFunction? info)
    {
        if (info is null)
            return;

        IsBroken = info.state > 0;
        InitItems(info.component);
    }

    public void OnTrapped() => IsBroken = true;
}

using CSV;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>A defence that breaks and is mended with parts.</summary>
public class NetHomeBuildFixable(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public HomeCarRecipe? FixRecipe { get; set; }

    public bool IsBroken { get; set; }

    public override bool IsBeaten => false;

    public override bool WantsMending => IsBroken && IsInOwnHome;

    public void ParseRecipes(int recipeId) => FixRecipe = HomeCarRecipe.Find(recipeId, nameof(NetHomeBuildTrap)) ?? FixRecipe;

    public void InitItems(List<ProtoBaseItem> items) => FixRecipe?.TakeFilled(items);

    public override void StartInteract()
    {
        if (IsInOwnHome)
            Open(UIMsg.MsgCode.OnOpenBuildFixable, this);
    }
}

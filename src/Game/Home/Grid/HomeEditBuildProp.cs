using CSV;

namespace Zell.Scene;

/// <summary>The place of a building that the player is only trying out.</summary>
public sealed class HomeEditBuildProp : HomeBuildPropBase
{
    public HomeEditBuildProp(CSVHomeBuildModel model, int posId, int ori)
    {
        ModelData = model;
        ResetOri(ori);
        ResetCell(posId);
    }

    public override CSVHomeBuildModel ModelData { get; }
}

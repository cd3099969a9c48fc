using CSV;

namespace Zell.GameData;

/// <summary>The radio. It opens the global map by standing in the home, and tells so when it is used.</summary>
public sealed class NetHomeBuildWorldMap(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public override void StartInteract()
    {
        base.StartInteract();
        if (IsInOwnHome)
            ShowTip("txt_radio_tells");
    }
}

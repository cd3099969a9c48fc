using CSV;

namespace Zell.GameData;

/// <summary>The radio. It opens the global map by standing in the home, and only makes its sound when it is used.</summary>
public sealed class NetHomeBuildWorldMap(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori);

using CSV;

namespace Zell.GameData;

/// <summary>A box in a raided home.</summary>
// The rest is not built yet.
public sealed class NetHomeRobBox(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuildBox(srl, model, cellId, ori, 0)
{
    public bool IsOpened { get; set; }
}

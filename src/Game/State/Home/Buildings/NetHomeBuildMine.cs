using CSV;

namespace Zell.GameData;

/// <summary>A mine. Whoever sets it off takes it out of the home.</summary>
public sealed class NetHomeBuildMine : NetHomeBuild
{
    public NetHomeBuildMine(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori) =>
        Attack = ReadParam(1, "家园地雷").FirstOrDefault();

    public int Attack { get; }
}

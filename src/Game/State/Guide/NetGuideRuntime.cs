using CSV;

namespace Zell.GameData;

/// <summary>One step of the guide.</summary>
// The rest is not built yet.
public sealed class NetGuideRuntime(CSVGameGuide data)
{
    public CSVGameGuide Data { get; } = data;
}

using CSV;

namespace Zell.GameData;

/// <summary>A thing that brings copper, or that copper buys.</summary>
public sealed class NetConversionData(CSVCompound data) : LimitedOffer(data.iLimitedNum, data.sActDuration)
{
    public CSVCompound Data { get; } = data;
}

/// <summary>All things that go the same way over the counter.</summary>
public sealed record NetConversionTab(int SubType)
{
    public List<NetConversionData> lInfos { get; } = [];
}

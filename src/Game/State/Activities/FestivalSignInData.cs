/*
 * Pairs a festival table row with its parsed time range, built once, while the gift text is parsed
 * on each call.
 */
using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>One day of the festival.</summary>
public sealed class FestivalSignInData(CSVFestivalSignIn row)
{
    public CSVFestivalSignIn mData => row;

    public TimeLimitPeriod mDayTimePeriod { get; } = new(row.sTime);

    public List<ProtoBaseItem> GetFestivalGifts() => NetActivitySignInData.GetGifts(row.sPackItemUI);
}

using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>How much the clan's depot holds of one item, and what giving one earns.</summary>
public sealed class NetClanDepotItem(int itemId, int maxNum)
{
    readonly CSVClanDepot? mData = LocalData.Instance.ClanDepot.GetValueOrDefault(itemId);

    public int ItemId { get; } = itemId;

    public int MaxNum { get; private set; } = maxNum;

    public int DonatedNum { get; private set; }

    public int Contribution => (mData?.iContribution ?? 0) * Rate;

    /// <summary>The level of the depot from which it takes this item.</summary>
    public int UnlockDepotLv => mData?.iClanContributeLimit ?? int.MaxValue;

    static int Rate =>
        LocalData.Instance.TimeLimitActivities.GetActivity(TimeLimitActivity.ContributionDouble) is { IsOn: true } bonus
            ? bonus.ParamRate : 1;

    public void Refresh(ProtoGentesDepotItem proto, int maxNum)
    {
        MaxNum = maxNum;
        DonatedNum = proto.contributeNum;
    }

    public void UpdateItem(ProtoGentesDepotContributeResponse info) => DonatedNum += info.itemNum;

    public void Consume(int count) => DonatedNum = Math.Max(0, DonatedNum - count);
}

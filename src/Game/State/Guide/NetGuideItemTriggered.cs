using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A step that also waits until the player holds some items and knows a blueprint.</summary>
public sealed class NetGuideItemTriggered : NetGuideRuntime
{
    const int HeroChip = 22;

    readonly List<ProtoBaseItem> mNeedItems = [];
    bool mbIsItemSatisfied;
    bool mbIsDrawingStudied;

    public override bool IsOn => mbIsItemSatisfied && mbIsDrawingStudied && base.IsOn;

    /// <summary>Nobody needs to be shown where to spend letters whose writer has joined him.</summary>
    public override bool IsOutdated => base.IsOutdated || mNeedItems.Exists(static need => IsWriterHere(need.itemId));

    public override void Init(CSVGameGuide? data)
    {
        base.Init(data);
        mbIsDrawingStudied = Data.iNeedDrawing < 1;
        foreach (var entry in Data.sNeedItem.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (entry.Split(':') is not [var item, var number, ..] || !Numbers.TryInt(item, out var id)
                || !Numbers.TryInt(number, out var count))
            {
                MyLog.LogError($"NetItemGuide parse item failed : {Data.iGameGuideID}");
                break;
            }

            mNeedItems.Add(new ProtoBaseItem { itemId = id, itemCount = count });
        }

        OnInventoryUpdated();
        OnDrawingStudied();
    }

    public override void OnInventoryUpdated() => mbIsItemSatisfied = mNeedItems.TrueForAll(IsHeld);

    public override void OnDrawingStudied() =>
        mbIsDrawingStudied |= State.MainPlayerData?.Drawing?.GetDrawingInfo(Data.iNeedDrawing) is { IsStudy: true };

    static bool IsWriterHere(int letter) => LocalData.Instance.HeroInfos.Values
        .Any(hero => hero.iFragmentItemID == letter && State.HeroData?.GetHeroWithId(hero.iID) is not null);

    static bool IsHeld(ProtoBaseItem need) => LocalData.Instance.ItemAll.TryGetValue(need.itemId, out var row)
        && need.itemCount <= (row.iItemType == HeroChip
            ? State.HeroData?.GetHeroChipCount(need.itemId)
            : State.MainPlayerData?.Inventory?.GetUsableItemCount(need.itemId)
                + (row.iItemType == (int)ItemTypes.HomeBuild ? CountAtHome(need.itemId) : 0));

    /// <summary>A piano stands at home already, or waits in a crate or in the post, for which there may be no box yet.</summary>
    static int CountAtHome(int building) => Stores.CountOf(building) + (State.MyHomeData?.GetUniqueBuildCount(building) ?? 0)
        + (State.Mails?.MailInfoList.Where(static mail => mail.HoldsGoods).SelectMany(static mail => mail.MailAwards)
            .Where(item => item.itemId == building).Sum(static item => item.itemCount) ?? 0);
}

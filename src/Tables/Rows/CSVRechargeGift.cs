namespace CSV;

partial class CSVRechargeGift
{
    /// <summary>The blob holds the price in hundredths.</summary>
    public override void PrePostDeserialize(TableSet tables) => iNeedCost /= 100;

    /// <summary>What a role gets, what it is shown, and the pack's picture; empty for a role that the table doesn't know.</summary>
    public (string Given, string Shown, string Icon) PackOf(int roleType) => roleType switch
    {
        1 => (sPackItem1, sPackItemUI1, sIconPath1),
        2 => (sPackItem2, sPackItemUI2, sIconPath2),
        3 => (sPackItem3, sPackItemUI3, sIconPath3),
        _ => ("", "", ""),
    };
}

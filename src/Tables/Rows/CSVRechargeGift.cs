namespace CSV;

partial class CSVRechargeGift
{
    /// <summary>The blob holds the price in hundredths.</summary>
    public override void PrePostDeserialize(TableSet tables) => iNeedCost /= 100;
}

namespace CSV;

partial class CSVGift
{
    /// <summary>The blob holds the price in hundredths.</summary>
    public override void PrePostDeserialize(TableSet tables) => iGiftPrce /= 100;
}

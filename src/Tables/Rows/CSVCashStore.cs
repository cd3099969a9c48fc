namespace CSV;

partial class CSVCashStore
{
    /// <summary>The blob holds the price in hundredths.</summary>
    public override void PrePostDeserialize(TableSet tables) => iPrice /= 100;
}

namespace CSV;

partial class CSVMonthCard
{
    /// <summary>The blob holds the price in hundredths.</summary>
    public override void PrePostDeserialize(TableSet tables) => iPrice /= 100;
}

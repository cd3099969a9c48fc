/*
 * A zero or negative amount fails its check; one row can pass both.
 */
namespace CSV;

partial class CSVCompound
{
    public bool CheckConversion() => ivalue > 0;

    public bool CheckExchange() => iPrice > 0;
}

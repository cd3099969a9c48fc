/*
 * Hands an attribute row to the table set's Attributes.
 */
namespace CSV;

partial class CSVAttrDefine
{
    /// <summary>
    /// Fills the set passed in, not TableSet.Current.
    /// </summary>
    public override void PrePostDeserialize(TableSet tables) => tables.Attributes.AddItem(this);
}

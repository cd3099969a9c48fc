/*
 * Registers each row by iID for lookup through Get.
 */
namespace CSV;

partial class CSVMapResourceConfig
{
    public static CSVMapResourceConfig? Get(int id) => TableSet.Current.MapResources.GetValueOrDefault(id);

    /// <summary>
    /// A repeated iID replaces the earlier row.
    /// </summary>
    public override void PrePostDeserialize(TableSet tables) => tables.MapResources[iID] = this;
}

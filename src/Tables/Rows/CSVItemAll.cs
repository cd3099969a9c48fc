/*
 * Replaces an item's raw sDesc with what ConfigText.StringLF makes of it.
 */
using Zell.Character;

namespace CSV;

partial class CSVItemAll
{
    public override void PrePostDeserialize(TableSet tables) => sDesc = ConfigText.StringLF(sDesc);
}

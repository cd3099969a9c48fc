/*
 * Writes sample tables to a blob, damages or extends it, and loads it again through CSVData. A
 * blob that ends too early is reported to the error list and keeps its complete rows, whereas a
 * text cut short throws TableLoadException. The tests also cover when a load counts as whole, and
 * when the hooks for loaded rows run.
 */
using CSV;
using Testing;

namespace Tables.Tests;

public class BlobTests
{
    /// <summary>The empty table and the edition at the end.</summary>
    const int MarkLength = sizeof(int) + sizeof(long);

    /// <summary>
    /// Filled by the ReportError callback of the table sets. Each test case has its own list, so a
    /// test can demand exactly one report or none.
    /// </summary>
    readonly List<string> errors = [];

    [Fact]
    public void Every_column_survives_writing_and_reading()
    {
        var written = SampleTables.Create();
        written.CSVLevel.Add(new() { iLevel = 2, lExp = long.MinValue + 7, iPoint = -1 });
        written.CSVMapConfig[0].iArrMinimapBgSize = [1, -2, int.MaxValue];
        written.CSVMapConfig[0].fArrPosition = [1.5f, -0f];
        written.CSVWeapon[0].sListSkillID = ["1#2001", "", "2#\ud83d\ude00"];
        written.CSVCarInfo[0].fListDefense = [0.25f];
        // A null character and half a surrogate pair: an encoding that replaces invalid characters
        // would lose the latter.
        written.CSVstringtable[0].sValue = "a\0\ud800b";

        var blob = written.Write();
        var read = Read(blob);

        // Comparing the bytes covers the columns not named here. A value already lost in the first
        // writing would pass unnoticed, so the difficult ones are also compared directly.
        Assert.Equal(blob, read.Write());
        Assert.Equal("a\0\ud800b", read.CSVstringtable[0].sValue);
        Assert.Equal([1, -2, int.MaxValue], read.CSVMapConfig[0].iArrMinimapBgSize);
        Assert.Equal(["1#2001", "", "2#\ud83d\ude00"], read.CSVWeapon[0].sListSkillID);
        Assert.Equal(long.MinValue + 7, read.CSVLevel[1].lExp);
        Assert.Empty(errors);
    }

    [Fact]
    public void A_blob_with_all_tables_twice_gives_every_row_twice()
    {
        // Without its last twelve bytes the blob ends right after a table, so a second copy can
        // follow. The four zeros below are the empty table that ends the data, here without an
        // edition.
        var blob = SampleTables.Create().Write()[..^MarkLength];

        var tables = Read([.. blob, .. blob, 0, 0, 0, 0]);

        Assert.All(tables.All, rows => Assert.Equal(2, rows.Count));
        Assert.Empty(errors);
    }

    /// <summary>
    /// Numbers are little-endian, and each table starts with its row count. In the fourth case two
    /// rows are announced, but only two bytes of the second are there, so one row stays. In the
    /// last, FBFFFFFF is -5, which is no usable count, so the load ends before that table.
    /// </summary>
    [Theory]
    [InlineData("", 0, "before CSVAchievement")]
    [InlineData("00000000", 0, "before CSVAchievement")]
    [InlineData("01000000 01", 0, "inside row 1 of CSVAchievement")]
    [InlineData("02000000 0100000000000000 0000 00000000 0000 00000000 0000 00000000 0200", 1, "inside row 2 of CSVAchievement")]
    [InlineData("01000000 0100000000000000 0000 00000000 0000 00000000 0000 00000000 FBFFFFFF 01", 1, "before CSVActionEffect")]
    public void What_ends_too_early_keeps_the_rows_before_it_and_is_reported(string hex, int rows, string where)
    {
        var tables = Read(Bytes(hex));

        Assert.Equal(rows, tables.CSVAchievement.Count);
        Assert.Equal($"The configuration data ends {where}.", Assert.Single(errors));
    }

    [Theory]
    [InlineData("0300 4100 42")]
    [InlineData("0400 4100")]
    public void A_cut_text_fails_the_load_and_names_its_row(string text)
    {
        // One row is announced, and eight bytes of it precede its first text. That text claims a
        // length of 3 or 4, which the bytes after it can't fill with whole two-byte characters.
        var error = Assert.Throws<TableLoadException>(() => Read(Bytes("01000000 0100000000000000" + text)));

        // Row counts from 0 here, while the reports of an early end count from 1.
        Assert.Equal(("CSVAchievement", 0), (error.Table, error.Row));
    }

    /// <summary>
    /// Only the tables matter: the mark may be cut or missing altogether. One byte more is taken
    /// from the last table, and the load is no longer whole.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(MarkLength, true)]
    [InlineData(1, true)]
    [InlineData(MarkLength + 1, false)]
    [InlineData(1000, false)]
    public void Only_tables_that_are_all_there_are_whole(int missing, bool isWhole)
    {
        var loader = new CSVData(new TableSet { ReportError = errors.Add });
        // Depending on where the cut falls, the load reports or throws. Either way IsWhole must
        // give the right answer afterwards.
        try
        {
            loader.Load(SampleTables.Create().Write()[..^missing]);
        }
        catch (TableLoadException)
        {
        }

        Assert.Equal(isWhole, loader.IsWhole);
    }

    [Fact]
    public void Tables_of_another_edition_are_not_taken()
    {
        var blob = SampleTables.Create().Write();
        // The edition is the last thing in the blob, so this changes it and leaves the tables as
        // they were.
        blob[^1]++;
        var loader = new CSVData(new TableSet { ReportError = errors.Add });
        loader.Load(blob);
        Assert.False(loader.IsWhole);
        Assert.Contains("edition", Assert.Single(errors));
    }

    [Fact]
    public void Hooks_see_each_row_after_the_rows_before_it()
    {
        var tables = SampleTables.Create();
        // With two rows in the first table and one in the second, the counts show that a row is
        // already in its table when its hook runs, and that the next table is still empty until
        // then.
        tables.CSVAchievement.Add(new());
        var loader = new CountingLoader(new());

        loader.Load(tables.Write());

        Assert.Equal([(1, 0), (2, 0), (2, 1)], loader.Seen);
    }

    [Fact]
    public void An_empty_table_is_not_written()
    {
        var tables = SampleTables.Create();
        // A row count of zero ends the data, so an empty table in the middle would hide those
        // after it. Write refuses it instead.
        tables.CSVMount.Clear();

        Assert.StartsWith("CSVMount has no rows", Assert.Throws<InvalidOperationException>(tables.Write).Message);
    }

    /// <summary>
    /// Lets a TableLoadException through to the test; other problems go to the error list.
    /// </summary>
    TableSet Read(byte[] blob)
    {
        var tables = new TableSet { ReportError = errors.Add };
        new CSVData(tables).Load(blob);
        return tables;
    }

    /// <summary>
    /// The spaces only group the digits for the reader, and FromHexString would throw on them.
    /// </summary>
    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    sealed class CountingLoader(TableSet tables) : CSVData(tables)
    {
        /// <summary>
        /// The same set that the base class fills, kept so that Note can count its rows during the
        /// load.
        /// </summary>
        readonly TableSet tables = tables;

        public List<(int, int)> Seen { get; } = [];

        protected override void PostLoadCSVAchievement(CSVAchievement data) => Note();

        protected override void PostLoadCSVActionEffect(CSVActionEffect data) => Note();

        void Note() => Seen.Add((tables.CSVAchievement.Count, tables.CSVActionEffect.Count));
    }
}

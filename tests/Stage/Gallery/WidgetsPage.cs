using Engine;

namespace Stage.Gallery;

/// <summary>Fills the page that shows every widget.</summary>
static class WidgetsPage
{
    static readonly string[] Icons =
    [
        "canned-fish", "water-bottle", "bandage-roll", "machine-gun-magazine", "jerrycan", "machete", "brodie-helmet", "cog", "car-battery",
        "meat", "backpack",
    ];

    public static void Fill(SceneObject page, TemplateLibrary library)
    {
        var grid = page.Find<Grid>("Cells/View/Grid");
        for (var i = 0; i < 40; i++)
        {
            var cell = library.Find("Gallery/Cell")!.Instantiate(grid.Object);
            cell.Find<Sprite>("Icon").Image = i % 4 == 3 ? "" : Icons[i % Icons.Length];
            cell.Find<Label>("Number").Text = i % 4 == 3 ? "" : $"{i * 3 + 1}";
        }

        var table = page.Find<Table>("List/View/Table");
        for (var i = 0; i < 14; i++)
        {
            var row = library.Find("Gallery/Row")!.Instantiate(table.Object);
            row.Find<Sprite>("Icon").Image = Icons[i % Icons.Length];
            row.Find<Label>("Name").Text = $"Thing number {i + 1}";
            row.Find<Label>("About").Text = "Found in the valley";
            row.Find<Label>("Price").Text = $"{(i + 3) * 45}";
        }

        page.Find<InputField>("Fields/Note").Text = "Several lines of text,\nwritten by the player.";
        page.Find<Sprite>("Buttons/Gray").Material = new Material("Coder/Shader/Grayscale");
        page.Find<Label>("Money/GoldValue").Text = "12,480";
    }
}

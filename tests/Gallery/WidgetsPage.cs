/*
 * Fills the templates of the widgets page with sample content and plays a mouse selection on it.
 * Fill reaches the widgets by fixed paths and instantiates one template per cell or row, so
 * renaming an object in a template breaks it. Select works on the built page and steps the window
 * itself.
 */
using System.Numerics;
using Engine;
using Engine.Desktop;

namespace Gallery;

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
            // Cells 3, 7, 11 and so on stay blank, 10 of the 40. Cell 12 wraps round to the second
            // icon and shows 12 * 3 + 1 = 37.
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

    /// <summary>Selects a word in the larger text field, as a player would.</summary>
    public static void Select(GameWindow window)
    {
        var field = World.Current.Scenes.Find("UI Root")!.FindDeep("Note")!;
        var view = PixelView.Current;
        var start = view.ToPixels(field.Transform.ToWorld(new Vector3(-176, 25, 0)));
        // The two vertical axes run in opposite directions: at a height of 720, a point at 500 is
        // pressed at 220.
        Input.Current.Press(start with { Y = Screen.Current.Height - start.Y });
        window.RunFrame();
        // The distance is in interface units, so at a Scale of 2 the pointer moves 90 pixels.
        // Frames run between press, move and release so that each is seen on its own.
        Input.Current.Move(Input.Current.Pointer + new Vector2(45, 0) * view.Scale);
        window.RunFrame();
        window.RunFrame();
        Input.Current.Release();
        window.RunFrame();
    }
}

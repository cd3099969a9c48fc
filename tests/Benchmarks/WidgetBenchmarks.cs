/*
 * Times PanelList.Refresh on a page of icons and labels, and text layout by itself. Setup builds
 * the page from three small templates and refreshes once, so the benchmarks start from a page that
 * is already drawn up. The two benchmarks that change something share a counter, whose parity
 * makes each call differ from the one before.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>Draws 2,000 widgets in 20 panels: again without a change, with one changed label, and with all of them moved.</summary>
[MemoryDiagnoser]
public class WidgetBenchmarks
{
    readonly TextLayout layout = new();
    SceneObject page = null!;
    PanelList panels = null!;
    int count;

    [GlobalSetup]
    public void Setup()
    {
        var library = new TemplateLibrary(new NoAssets(), new ElementKinds());
        library.Add("widgets", """
            <templates>
              <Panel path="Box" at="240x160" clip="cut"/>
              <Sprite path="Icon" at="24x24" isPlain="1"/>
              <Label path="Text" at="80x20" text="Ammo box 弹药"/>
            </templates>
            """);
        page = new SceneObject("UI Root");
        page.Add<Widget>();
        page.Add<UIRoot>();
        for (var i = 0; i < 2000; i++)
        {
            // Each hundredth widget first opens a new panel, five to a row. For i = 700 that is
            // panel 7, in column 2 and row 1, at x = 0 and y = -80.
            if (i % 100 == 0)
                library.Find("Box")!.Instantiate(page).Transform.LocalPosition =
                    new Vector3(i / 100 % 5 * 250 - 500, i / 500 * 170 - 250, 0);
            // The last child of the page is the newest panel. Even numbers become icons and odd
            // ones labels.
            var widget = library.Find(i % 2 == 0 ? "Icon" : "Text")!.Instantiate(page[page.ChildCount - 1]);
            widget.Transform.LocalPosition = new Vector3(i % 10 * 24 - 110, i % 100 / 10 * 16 - 70, 0);
        }

        panels = World.Current.Get<PanelList>();
        panels.Refresh();
    }

    [Benchmark]
    public void NothingChanged() => panels.Refresh();

    [Benchmark]
    public void OneLabelChanged()
    {
        // Child 7 of panel 3 was made at i = 307, which is odd, so it has a Label.
        page[3][7].Get<Label>()!.Text = count++ % 2 == 0 ? "12" : "13";
        panels.Refresh();
    }

    [Benchmark]
    public void AllMoved()
    {
        page.Transform.LocalPosition = new Vector3(count++ % 2, 0, 0);
        panels.Refresh();
    }

    [Benchmark]
    public void MeasureText() =>
        layout.Arrange(Font.Text,
            "Buy [f2b441]Ammo box 弹药[-] for [f2b441]450[-] coins?\nYou carry [d0604a]38[-] of 40 slots in your bag.", 19, 300);

    sealed class NoAssets : ITemplateAssets
    {
        public Asset? Find(Type type, string path) => null;
    }
}

/*
 * Checks scroll views, the tables inside them and lists that show many entries with few objects.
 * Most tests start from the List templates and call Fill, which adds rows, lays them out and puts
 * the view at its start. A row is 90 high with a gap of 10, so n rows take 100n - 10 of the view's
 * 300. Scrolling on moves the content up, which makes the view's LocalPosition.Y grow, and many
 * expected numbers follow from these sizes.
 */
using System.Numerics;

namespace Engine.Tests.Widgets;

public sealed class ScrollTests
{
    const string List = """
        <Node path="Page">
          <ScrollView n="View" at="400x300"><Table n="Table" at="tl 0,0 400x300" gap="0,10"/></ScrollView>
        </Node>
        <Button path="Row" at="400x90"/>
        """;

    /// <summary>
    /// Six rows take 590, so scrolling may go from 0 to 290, and 350 is 60 too far. Two rows take
    /// 190 and leave 110 free: they may stand anywhere within that space, so -60 is left alone and
    /// -130 is 20 too far.
    /// </summary>
    [GameTheory]
    [InlineData(2, 0, 0)]
    [InlineData(2, 50, -50)]
    [InlineData(2, -60, 0)]
    [InlineData(2, -130, 20)]
    [InlineData(6, 0, 0)]
    [InlineData(6, 290, 0)]
    [InlineData(6, 350, -60)]
    [InlineData(6, -40, 40)]
    public void OffsetBringsContentBackInside(int rows, float scrolled, float offset)
    {
        using var ui = new TestInterface(List);
        var view = Fill(ui, rows);

        view.MoveRelative(new Vector2(0, scrolled));

        Assert.Equal(new Vector2(0, offset), view.ConstrainOffset);
        Assert.Equal(new Vector2(0, -scrolled), view.Panel.ClipOffset);
    }

    [GameFact]
    public void ListIsLaidOutInTheFrameInWhichItAppears()
    {
        using var ui = new TestInterface(List);
        SceneObject? table = null;
        // The rows are made in the middle of a frame and nothing calls Reposition. Only that one
        // frame runs, so the table has to be laid out before it ends.
        World.Current.AddStep(FrameStage.Frame, () =>
        {
            table = ui.Make("Page", ui.Root).Find("View/Table")!;
            ui.Make("Row", table);
            ui.Make("Row", table);
        });

        ui.Frames();

        Assert.Equal(100, table![0].Transform.LocalPosition.Y - table[1].Transform.LocalPosition.Y);
    }

    /// <summary>
    /// With two columns of 400 the third row stands alone in its line and leaves 400 free. A pivot
    /// of 0.5 moves it by half of that, 200.
    /// </summary>
    [GameTheory]
    [InlineData(0, 0)]
    [InlineData(0.5f, 200)]
    public void ShorterRowStandsWhereItIsToldTo(float pivot, float way)
    {
        using var ui = new TestInterface(List);
        var table = ui.Page.Find<Table>("View/Table");
        table.Columns = 2;
        table.RowPivot = pivot;

        Fill(ui, 3);

        var first = table.Object[0].Transform.LocalPosition;
        Assert.Equal(first with { X = first.X + way, Y = first.Y - 100 }, table.Object[2].Transform.LocalPosition);
    }

    [GameFact]
    public void ContentIsDraggedThrownAndComesBack()
    {
        using var ui = new TestInterface(List);
        var view = Fill(ui, 6);
        var finished = 0;
        view.DragFinished += () => finished++;

        ui.Press(ui.Root);
        ui.Move(0, 100);
        Assert.Equal(100, view.Transform.LocalPosition.Y, 1);
        ui.Release();
        ui.Frames(100);
        // Let go while moving, the content runs on well beyond the 100 it was dragged.
        Assert.True(view.Transform.LocalPosition.Y > 150);
        Assert.Equal(1, finished);

        ui.Press(ui.Root);
        ui.Move(0, -1000);
        // During the drag the content may leave its bounds. It comes back to 0 only after the
        // release.
        Assert.True(view.ConstrainOffset.Y > 1);
        ui.Release();
        ui.Frames(200);
        Assert.Equal(0, view.Transform.LocalPosition.Y, 1);

        // The drag has taken the mouse far off the view, and the wheel works on what lies under
        // it.
        Input.Current.Move(TestInterface.PixelOf(ui.Root));
        Input.Current.Scroll(-3);
        ui.Frames(200);
        // One notch of the wheel is worth 60 units.
        Assert.Equal(180, view.Transform.LocalPosition.Y, 1);
        view.ResetPosition();
        Assert.Equal(0, view.Transform.LocalPosition.Y, 3);
    }

    [GameFact]
    public void WheelTurnsTheListOverARowThatScrollsSideways()
    {
        // The text to replace has to match the row in List to the letter, or the test would
        // quietly run with plain rows.
        using var ui = new TestInterface(List.Replace(
            """<Button path="Row" at="400x90"/>""",
            """<Button path="Row" at="400x90"><ScrollView direction="horizontal"><Button at="900x90"/></ScrollView></Button>""",
            StringComparison.Ordinal));
        var view = Fill(ui, 6);
        ui.Frames();

        Input.Current.Move(TestInterface.PixelOf(ui.Root));
        Input.Current.Scroll(-1);
        ui.Frames(200);

        Assert.Equal(60, view.Transform.LocalPosition.Y, 1);
    }

    /// <summary>
    /// Three rows fit, so no mark is drawn and the default 0 stands for both numbers. Seven rows
    /// take 690: the mark is 300 * 300 / 690, about 130 long, and at the end of the way, 390, it
    /// touches the view's lower edge at 360 + 150 = 510.
    /// </summary>
    [GameTheory]
    [InlineData(3, 0, 0)]
    [InlineData(7, 130, 510)]
    public void MarkBesideALongListShowsWhereOneIs(int rows, float length, float lowerEnd)
    {
        using var ui = new TestInterface(List);
        var view = Fill(ui, rows);
        view.MoveRelative(new Vector2(0, 390));
        ui.Frames();
        ui.Panels.Refresh();

        // The view's right edge lies at 640 + 200 = 840, so only the mark has corners beyond it.
        var mark = ui.Panels.Corners.ToArray().Where(corner => corner.X > 840).Select(corner => corner.Y).DefaultIfEmpty().ToList();

        Assert.Equal(length, mark.Max() - mark.Min(), 1f);
        Assert.Equal(lowerEnd, mark.Max(), 1f);
    }

    [GameFact]
    public void WheelsRestWithAnEntryInTheMiddle()
    {
        using var ui = new TestInterface(List);
        var view = Fill(ui, 6);
        view.CentersEntries = true;

        ui.Press(ui.Root);
        ui.Move(0, -400);
        // Holding still before letting go keeps the list from being thrown.
        ui.Frames(20);
        ui.Release();
        ui.Frames(200);

        // The first row's middle lies 45 below the list's top and the view's middle 150 below its
        // own, so the content rests 105 further down than usual.
        Assert.Equal(-105, view.Transform.LocalPosition.Y, 1);
        Assert.Equal(0, ui.Page.Find("View/Table")![0].Transform.Position.Y, 1);
    }

    [GameTheory]
    [InlineData("wrapList itemSize=\"100\" minIndex=\"-19\"", 6, new[] { -19, -18, -17, -16, -15, -14 })]
    [InlineData("wrapGrid itemHeight=\"100\" itemWidth=\"130\" colNum=\"3\" minIndex=\"-19\"", 18, new[] { 42, 43, 44, 45, 46, 47 })]
    public void FewObjectsShowALongList(string element, int objects, int[] last)
    {
        using var ui = new TestInterface($"""
            <Node path="Page">
              <ScrollView n="View" at="400x300"><Node n="List" at="t 0,50 0x0"><{element}/></Node></ScrollView>
            </Node>
            <Button path="Row" at="120x90"/>
            """);
        var list = ui.Page.Find("View/List")!.Get<WrapList>()!;
        var shown = new Dictionary<SceneObject, int>();
        // Keyed by object, the dictionary holds what each one shows at present. The handler is set
        // before rows exist, so that their first entries are heard too.
        list.onInitializeItem += (item, _, real) => shown[item] = real;
        for (var i = 0; i < objects; i++)
            ui.Make("Row", list.Object);
        list.SortBasedOnScrollMovement();
        list.WrapContent();
        Assert.Equal(objects, shown.Count);
        Assert.Contains(0, shown.Values);

        var view = ui.Page.Find<ScrollView>("View");
        // No frame runs in this loop, so the objects must be given new entries by the moves
        // themselves. Steps of 17 add up to 1700, the end of 20 lines of 100.
        for (var i = 0; i < 100; i++)
            view.MoveRelative(new Vector2(0, 17));
        Assert.Equal(last, shown.Values.Order().Take(last.Length));

        view.RestrictWithinBounds(true);
        // The last line's middle lies 50 + 19 * 100 = 1950 below the top and its lower edge at
        // 1995, less the view's 300.
        Assert.Equal(1695, view.Transform.LocalPosition.Y, 1);
    }

    static ScrollView Fill(TestInterface ui, int rows)
    {
        var view = ui.Page.Find<ScrollView>("View");
        var table = ui.Page.Find<Table>("View/Table");
        for (var i = 0; i < rows; i++)
            ui.Make("Row", table.Object);
        // No frame runs in here, so the rows are laid out by hand, and before the view is set to
        // its start.
        table.Reposition();
        view.ResetPosition();
        return view;
    }
}

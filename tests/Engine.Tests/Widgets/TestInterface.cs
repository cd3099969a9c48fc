/*
 * Sets up a world with a root and one opened page, and turns what a test does with the mouse into
 * input followed by frames. Press, Move and Release run frames themselves, so their effect can be
 * checked at once, while input given directly to Input.Current needs a call of Frames. Disposing
 * ends the world, so a test holds it with using.
 */
using System.Numerics;

namespace Engine.Tests.Widgets;

/// <summary>A world with an interface root, built from templates, in which a test moves the pointer.</summary>
sealed class TestInterface : IDisposable
{
    readonly TestWorld test = new();
    readonly TemplateLibrary library = new(new NoAssets(), new ElementKinds());

    public TestInterface(string templates, string open = "Page")
    {
        library.Add("test.xml", $"<templates>{templates}</templates>");
        // A faulty template stops the test here, before it can fail in some less obvious way.
        Assert.Empty(library.Check());
        Root = new SceneObject("UI Root");
        Root.Add<Widget>();
        Root.Add<Panel>();
        Root.Add<UIRoot>();
        Page = Make(open, Root);
        Frames();
    }

    public SceneObject Root { get; }

    public SceneObject Page { get; }

    public PanelList Panels => World.Current.Get<PanelList>();

    /// <summary>
    /// Gives the pixel of an area's middle, or of the object's origin if it has no widget, shifted
    /// by x and y in interface units. The height is turned round because the pointer counts its
    /// pixels upwards.
    /// </summary>
    public static Vector2 PixelOf(SceneObject item, float x = 0, float y = 0)
    {
        var area = item.Get<Widget>();
        var middle = area is null ? Vector2.Zero : (area.Low + area.High) / 2;
        var pixel = PixelView.Current.ToPixels(item.Transform.ToWorld(new Vector3(middle + new Vector2(x, y), 0)));
        return new Vector2(pixel.X, Screen.Current.Height - pixel.Y);
    }

    public SceneObject Make(string path, SceneObject? parent) => library.Find(path)!.Instantiate(parent);

    public void Frames(int count = 1, float seconds = 0.01f) => test.Frames(count, seconds);

    public void Press(SceneObject item, float x = 0, float y = 0) => Press(PixelOf(item, x, y));

    public void Press(Vector2 pixel)
    {
        Input.Current.Press(pixel);
        Frames();
    }

    /// <summary>Moves the pointer by interface units, in a few steps.</summary>
    public void Move(float x, float y)
    {
        for (var i = 0; i < 4; i++)
        {
            // Scale turns units into pixels. Four steps with a frame after each let a drag pass
            // over what lies between.
            Input.Current.Move(Input.Current.Pointer + new Vector2(x, y) * PixelView.Current.Scale / 4);
            Frames();
        }
    }

    public void Release()
    {
        Input.Current.Release();
        Frames();
    }

    public void Click(SceneObject item)
    {
        Press(item);
        Release();
    }

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Finds nothing, so pictures have to come from the sheets that tests add to
    /// PictureBook.Current.
    /// </summary>
    sealed class NoAssets : ITemplateAssets
    {
        public Asset? Find(Type type, string path) => null;
    }
}

using ContentBuilder.Archives;
using Engine;

namespace ContentBuilder.Tests;

public sealed class PictureTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("pictures");
    readonly Mistakes mistakes = new();

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void PicturesStandOnOneSheetWithFramesThatRepeat()
    {
        var sheet = Draw("""
            frame  plate sunk paint=ff0000 border=10 middle=64
            sign   box ff8000 as=sign/box
            drawing pick 20 10 border=4
            fill 00ff00 "M0 0H20V10H0Z"
            """);

        Assert.Empty(mistakes.Lines());
        var plate = sheet.Find("plate")!;
        Assert.Equal((84f, true, new SpriteBorder(20)), (plate.Size.X, plate.IsTiled, plate.Border));
        Assert.Equal([255, 128, 0, 255], PixelOf(sheet.Find("sign/box")!));
        Assert.Equal([0, 255, 0, 255], PixelOf(sheet.Find("pick")!));
    }

    [Fact]
    public void ALikenessFillsItsPictureHoweverLargeTheThingIs()
    {
        var models = folder.CreateSubdirectory("models").FullName;
        File.WriteAllText(Path.Combine(models, "brick.txt"), "floating\nmat red #ff2010 var=0\nbox red 3 40 0 20 20 2 bevel=0");

        var image = Draw("likeness brick brick yaw=0 pitch=0").Find("brick")!;

        Assert.Empty(mistakes.Lines());
        var pixel = PixelOf(image);
        Assert.True(pixel[0] > 2 * pixel[1] && pixel[3] == 255);
        Assert.Equal([255, 255, 0],
            new[] { 8, 87, 0 }.Select(x => image.Texture.Pixels![((image.Y + 48) * image.Texture.Width + image.X + x) * 4 + 3]));
    }

    [Theory]
    [InlineData("thing bx ff8000", "there is no icon \"bx\"")]
    [InlineData("thing box orange", "a colour is written rrggbb")]
    [InlineData("likeness box crate", "there is no model \"crate\"")]
    [InlineData("sign box\nsign box", "there are two pictures \"box\"")]
    [InlineData("frame plate paint=red", "paint needs a colour such as 4a4640")]
    [InlineData("drawing a 4 4\nfill ffffff \"M?\"", "\"M?\" is no outline")]
    public void AMistakeInAPictureIsToldWithItsLine(string text, string expected)
    {
        Draw(text);
        Assert.Equal([$"{folder.Name}/pictures/a.txt({text.Split('\n').Length}): error: {expected}"], mistakes.Lines());
    }

    static byte[] PixelOf(SpriteImage image) =>
        image.Texture.Pixels!.AsSpan(((image.Y + image.Height / 2) * image.Texture.Width + image.X + image.Width / 2) * 4, 4).ToArray();

    SpriteSheet Draw(string text)
    {
        var pictures = folder.CreateSubdirectory("pictures").FullName;
        File.WriteAllText(Path.Combine(pictures, "a.icons"), "box M0 0H512V512H0Z");
        File.WriteAllText(Path.Combine(pictures, "a.txt"), text);
        return PictureArchive.Draw(new ContentFolder(folder.FullName), mistakes);
    }
}

/*
 * Turns the lines of picture lists into named drawings that are painted later. Read parses each
 * line at once, so a bad word is found at the line that holds it, and stores a name with a
 * delegate. Draw then runs the stored delegates in parallel and returns the pictures in the order
 * in which they were added. Names must be unique over everything read into one instance. Used is
 * complete only after Draw, because models and maps report their files while they are painted.
 */
using System.Collections.Concurrent;
using System.Numerics;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Pictures;

/// <summary>
/// Reads the files that say which pictures the interface has and how they look. Each line begins with the kind of picture.
/// </summary>
sealed class PictureText(Dictionary<string, Icon> icons, ContentFolder content, MistakeSink mistakes)
{
    readonly List<(string Name, Func<Picture> Draw)> pictures = [];
    readonly HashSet<string> names = [];
    /// <summary>
    /// The delegates add to this from several threads while Draw runs, so it must be a concurrent
    /// collection. It keeps duplicates and no order, which is why Used filters and sorts.
    /// </summary>
    readonly ConcurrentBag<string> used = [];
    /// <summary>
    /// What the latest "drawing" line began. Lines of other kinds leave it in place, so "fill" and
    /// "line" still reach it after them.
    /// </summary>
    Drawing? drawing;

    /// <summary>Further files that were read for what has been drawn.</summary>
    public IEnumerable<string> Used => used.Distinct().Order(StringComparer.Ordinal);

    /// <summary>Whether there is a picture for a path, under the whole path or its last part.</summary>
    public bool Has(string path) => names.Contains(path) || names.Contains(path[(path.LastIndexOf('/') + 1)..]);

    public void Read(string file) => TextLine.ReadAll(file, mistakes, line => Read(line.Word("the kind"), line));

    /// <summary>
    /// ToArray makes the painting happen here, and once; a lazy query would paint again each time
    /// somebody goes through it.
    /// </summary>
    public IEnumerable<Picture> Draw() => pictures.AsParallel().AsOrdered().Select(picture => picture.Draw()).ToArray();

    void Read(string kind, TextLine line)
    {
        switch (kind)
        {
            case "frame":
                Add(line, Frame.Read(line));
                break;
            case "tape":
                Add(line, Tape.Read(line));
                break;
            case "thing":
                AddIcon(line, (icon, name, color) => icon.DrawThing(name, color));
                break;
            case "sign":
                AddIcon(line, (icon, name, color) => icon.DrawSign(name, color));
                break;
            case "drawing":
                // The delegate holds this object but runs only in Draw, so the "fill" and "line"
                // lines that follow still add to it before it is painted.
                var begun = drawing = new Drawing(line);
                Add(line, begun.Draw);
                break;
            // Before the first "drawing" line the guard fails, and the line ends in the default
            // case as not understood.
            case "fill" when drawing is not null:
                drawing.Fill(line);
                break;
            case "line" when drawing is not null:
                drawing.Line(line);
                break;
            case "portrait":
                AddPortrait(new Portrait(line, Path.Combine(content.Path, "models")), Portrait.Part.All);
                break;
            case "face":
                var face = new Portrait(line, Path.Combine(content.Path, "models"));
                // "face edda" adds "edda", "edda/skin" and "edda/hair". The three share one
                // portrait, which may be drawn in parallel because drawing does not change its
                // fields.
                Array.ForEach(Enum.GetValues<Portrait.Part>(), part => AddPortrait(face, part));
                break;
            case "likeness":
                var likeness = new Likeness(line, Path.Combine(content.Path, "models"));
                Add(likeness.Name, () => likeness.Draw(mistakes, files => files.ToList().ForEach(used.Add)));
                break;
            case "plan":
                var plan = MapPicture.Read(line, content);
                Add(plan.Name, () => plan.Draw(mistakes, files => files.ToList().ForEach(used.Add)));
                break;
            case "postcard":
                var view = new Postcard(line);
                // The photograph is known as soon as the line is read, so it is noted now and not
                // during drawing.
                used.Add(view.Photo);
                Add(line, view.Draw);
                break;
            case "still":
                var still = new Still(line);
                used.Add(still.Photo);
                Add(line, still.Draw);
                break;
            default:
                throw new LineException($"\"{kind}\" is not understood");
        }
    }

    /// <summary>"thing wood-pile d0a66a as=Firewood": an icon in a colour, under its own or another name.</summary>
    void AddIcon(TextLine line, Func<Icon, string, Vector3, Picture> draw)
    {
        var outline = line.Word("the icon");
        if (!icons.TryGetValue(outline, out var icon))
            throw new LineException($"there is no icon \"{outline}\"");

        var color = Color.White;
        if (line.HasMore && !Color.TryParse(line.Word("the colour"), out color))
            throw new LineException("a colour is written rrggbb");

        // A second picture of the same icon needs "as", since its own name is already taken.
        var name = line.Option("as") ?? outline;
        Add(name, () => draw(icon, name, ((Vector4)color).AsVector3()));
    }

    void AddPortrait(Portrait face, Portrait.Part part) =>
        Add(face.NameOf(part), () => face.Draw(part, mistakes, files => files.ToList().ForEach(used.Add)));

    /// <summary>
    /// The name is the second word of the line's text: "tape title 300 40" gives "title".
    /// </summary>
    void Add(TextLine line, Func<Picture> draw) => Add(line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1], draw);

    void Add(string name, Func<Picture> draw)
    {
        // The check comes before the list is touched, so the first picture of that name stays.
        if (!names.Add(name))
            throw new LineException($"there are two pictures \"{name}\"");

        pictures.Add((name, draw));
    }
}

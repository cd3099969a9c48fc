using System.Numerics;

namespace ContentBuilder.Models;

/// <summary>
/// What a clip file and the files that it uses say: "clip SECONDS [loop]", then lines such as "Head rot 0:0,8,0 .5:0,-8,0". A later line
/// about the same bone replaces the earlier one.
/// </summary>
sealed class ClipText(MistakeSink mistakes)
{
    /// <summary>Where bones are named.</summary>
    readonly List<(string Bone, TextLine Line)> named = [];

    public Dictionary<string, ClipTrack> Turns { get; } = [];

    public Dictionary<string, ClipTrack> Shifts { get; } = [];

    /// <summary>Turns in the model instead of within the parent.</summary>
    public Dictionary<string, ClipTrack> Aims { get; } = [];

    /// <summary>The point of the thing in the right hand that the left hand holds too.</summary>
    public Vector3? Grip { get; private set; }

    /// <summary>Seconds from start to end; 0 until a line says it.</summary>
    public float Length { get; private set; }

    public bool Loops { get; private set; }

    public bool IsBackwards { get; private set; }

    /// <summary>By what part of the clip the right limbs follow the left ones; null when both have keys of their own.</summary>
    public float? TwinDelay { get; private set; }

    /// <summary>The bones that must stay on the ground; null when the clip's own heights hold.</summary>
    public BoneList? Walker { get; private set; }

    public List<string> Files { get; } = [];

    public void Read(string file)
    {
        Files.Add(file);
        TextLine.ReadAll(file, mistakes, line => Read(line.Word("what the line is about"), line));
    }

    /// <summary>Tells of every bone that the walker doesn't have; it would move nothing.</summary>
    public void CheckBones()
    {
        foreach (var (bone, line) in named.Where(entry => Walker?.Contains(entry.Bone) == false))
            mistakes(line.File, line.Number, $"there is no bone \"{bone}\"");
    }

    void Read(string topic, TextLine line)
    {
        switch (topic)
        {
            case "use":
                Read(TextLine.FindFile(line.File, line.Word("the file")));
                break;
            case "clip":
                ReadLength(line);
                break;
            case "backwards":
                IsBackwards = true;
                break;
            case "grip":
                Grip = line.Vector("the point");
                break;
            case "mirror":
                TwinDelay = line.Float("the delay");
                break;
            case "walker":
                Walker = ReadWalker(TextLine.FindFile(line.File, line.Word("the file of the bones")));
                break;
            default:
                ReadTrack(topic, line);
                break;
        }
    }

    /// <summary>The length that a file gives holds, whatever the files say that it uses afterwards.</summary>
    void ReadLength(TextLine line)
    {
        var length = line.Float("the length in seconds");
        var loops = line.Flag("loop");
        if (length <= 0)
            throw new LineException("a clip needs a length");
        if (Length == 0)
        {
            Length = length;
            Loops = loops;
        }
    }

    void ReadTrack(string bone, TextLine line)
    {
        var tracks = line.Word("rot, pos or aim") switch
        {
            "rot" => Turns,
            "pos" => Shifts,
            "aim" => Aims,
            var other => throw new LineException($"\"{other}\" is neither rot nor pos nor aim"),
        };
        tracks[bone] = ClipTrack.Read(line);
        named.Add((bone, line));
    }

    BoneList ReadWalker(string file)
    {
        var model = new ModelText(mistakes);
        model.Read(file);
        Files.Add(file);
        return model.Bones;
    }
}

namespace Tables.Generator;

/// <summary>A column of a table and the kind of its values.</summary>
public sealed record Column(string Name, string Kind)
{
    static readonly Dictionary<string, (string Type, string Empty, string Method)> kinds = new()
    {
        ["int32"] = ("int", "", "Int"),
        ["int64"] = ("long", "", "Long"),
        ["float32"] = ("float", "", "Float"),
        ["string"] = ("string", " = \"\"", "String"),
        ["int32 array"] = ("int[]", " = []", "IntArray"),
        ["float32 array"] = ("float[]", " = []", "FloatArray"),
        ["int32 list"] = ("List<int>", " = []", "IntList"),
        ["float32 list"] = ("List<float>", " = []", "FloatList"),
        ["string list"] = ("List<string>", " = []", "StringList"),
    };

    public string Declaration => $"public {kinds[Kind].Type} {Name}{kinds[Kind].Empty};";

    public string Read => $"{Name} = reader.Read{kinds[Kind].Method}();";

    public string Write => $"writer.Write{kinds[Kind].Method}({Name});";
}

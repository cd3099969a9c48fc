/*
 * Keeps one player's saved state as a JSON object with an id, an account and a part for each
 * class, stored under the class's name. Get turns a part into an object once and hands out that
 * same instance from then on, so callers change it in place. Save puts those objects back into the
 * JSON and writes it out. Parts that nobody has asked for stay as the JSON that was read and are
 * written back with the rest.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Zell.Network;

namespace Server;

/// <summary>Everything that is kept about one player: a part for each feature, all in one file.</summary>
public sealed class PlayerFile
{
    const string IdKey = "id";
    const string AccountKey = "account";
    const string PartsKey = "parts";

    static readonly JsonSerializerOptions Options = new()
    {
        WriteIndented = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { FillListsOfMessages } },
    };

    /// <summary>
    /// A lookup allows two classes of the same name in different namespaces, and gives an empty
    /// sequence for a name that no class has.
    /// </summary>
    static readonly ILookup<string, Type> PartTypes =
        typeof(PlayerFile).Assembly.GetTypes().Where(type => type is { IsClass: true, IsNested: false }).ToLookup(type => type.Name);

    readonly string path;
    readonly JsonObject content;
    readonly Dictionary<Type, object> parts = [];
    /// <summary>
    /// Empty until the first save, so that one writes the file even if it has only just been read.
    /// </summary>
    byte[] written = [];

    public PlayerFile(string path, long id, string account)
    {
        this.path = path;
        content = new JsonObject { [IdKey] = id, [AccountKey] = account, [PartsKey] = new JsonObject() };
    }

    PlayerFile(string path, JsonObject content)
    {
        this.path = path;
        this.content = content;
    }

    public long Id => (long)content[IdKey]!;

    public string Account => (string)content[AccountKey]!;

    JsonObject Parts => content[PartsKey]!.AsObject();

    /// <summary>Throws when the file holds no player.</summary>
    public static PlayerFile Read(string path)
    {
        var file = new PlayerFile(path, JsonNode.Parse(File.ReadAllBytes(path))!.AsObject());
        if (file.Id <= 0 || file.Account is null)
            throw new JsonException("No player");

        // The results are dropped: this is a trial, so that a broken part throws here, where
        // PlayerStore can set the file aside, and not later in Get. A part without a class is
        // tried as a plain object.
        foreach (var (name, part) in file.Parts)
            part.Deserialize(PartTypes[name].FirstOrDefault() ?? typeof(object), Options);
        return file;
    }

    public T Get<T>() where T : class, new()
    {
        if (parts.TryGetValue(typeof(T), out var part))
            return (T)part;

        var made = Parts[typeof(T).Name]?.Deserialize<T>(Options) ?? new T();
        parts.Add(typeof(T), made);
        return made;
    }

    /// <summary>Writes the file, if anything has changed, so that a reader finds either the old state or the new.</summary>
    public void Save()
    {
        foreach (var (type, part) in parts)
            Parts[type.Name] = JsonSerializer.SerializeToNode(part, type, Options);

        var bytes = JsonSerializer.SerializeToUtf8Bytes(content, Options);
        if (bytes.AsSpan().SequenceEqual(written))
            return;

        // The draft is flushed to the disk before it takes the old file's place. If a step throws,
        // written stays as it was and the next save tries again. A draft left behind doesn't end
        // in .json, so PlayerStore doesn't read it as a player.
        var draft = path + ".new";
        using (var file = new FileStream(draft, FileMode.Create, FileAccess.Write))
        {
            file.Write(bytes);
            file.Flush(true);
        }

        File.Move(draft, path, true);
        written = bytes;
    }

    /// <summary>Messages make their lists themselves, so a reader has to fill these.</summary>
    static void FillListsOfMessages(JsonTypeInfo type)
    {
        if (type.Type.IsAssignableTo(typeof(ProtoMessage)))
            type.PreferredPropertyObjectCreationHandling = JsonObjectCreationHandling.Populate;
    }
}

using System.Buffers;
using System.Collections;
using System.Collections.Frozen;
using System.Reflection;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Zell.Network;

namespace Server;

/// <summary>Everything that is kept about one player, or about what all share: a part for each feature, all in one file.</summary>
/// <param name="name">Of the file.</param>
/// <param name="id">Of the player; 0 for what is shared.</param>
/// <param name="account">Opens the player.</param>
sealed class SaveFile(string name, long id, string account)
{
    /// <summary>Grows when an older program could no longer read what is written.</summary>
    const int Version = 1;

    const string VersionKey = "version";
    const string IdKey = "id";
    const string AccountKey = "account";
    const string PartsKey = "parts";
    const string SumKey = "sum";

    static readonly JsonSerializerOptions Options = new()
    {
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { GuardLists } },
    };

    static readonly FrozenDictionary<string, Type> PartTypes = typeof(SaveFile).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(SavedAttribute)))
        .ToFrozenDictionary(KeyOf, StringComparer.OrdinalIgnoreCase);

    readonly Dictionary<Type, (string Key, object Value)> parts = [];

    /// <summary>Parts that no class of this program claims are kept as they are.</summary>
    readonly Dictionary<string, JsonElement> foreign = [];
    readonly ArrayBufferWriter<byte> buffer = new();
    byte[] written = [];

    public string Name { get; } = name;

    public long Id { get; } = id;

    public string Account { get; } = account;

    /// <summary>Somebody has asked for a part since the last look for changes.</summary>
    public bool IsTouched { get; private set; }

    /// <summary>Throws a <see cref="JsonException"/> when the bytes hold no saved game.</summary>
    /// <exception cref="NewerSaveException">A newer program has written them.</exception>
    public static SaveFile Read(string name, byte[] bytes)
    {
        var edition = JsonSerializer.Deserialize<Edition>(bytes);
        if (edition is { Sum: { } sum } && sum != SumOf(bytes.AsSpan(..bytes.AsSpan().LastIndexOf((byte)','))))
            throw new JsonException($"The \"{SumKey}\" at its end doesn't fit. Whoever changes a save by hand has to take that out");
        if (edition is { Version: > Version })
            throw new NewerSaveException(name);

        var content = JsonSerializer.Deserialize<Content>(bytes);
        if (content is not { Account: not null, Parts: not null })
            throw new JsonException("No saved game");

        var file = new SaveFile(name, content.Id, content.Account) { written = bytes };
        foreach (var (key, part) in content.Parts)
        {
            if (PartTypes.TryGetValue(key, out var type))
                file.parts[type] = (KeyOf(type), part.Deserialize(type, Options) ?? throw new JsonException($"{key} is missing"));
            else
                file.foreign[key] = part;
        }

        return file;
    }

    public T Get<T>() where T : class, new()
    {
        IsTouched = true;
        if (parts.TryGetValue(typeof(T), out var part))
            return (T)part.Value;

        var key = KeyOf(typeof(T));
        var made = foreign.Remove(key, out var kept) ? kept.Deserialize<T>(Options) ?? new T() : new T();
        parts.Add(typeof(T), (key, made));
        return made;
    }

    /// <summary>The whole file; null when it is the same as the last time.</summary>
    public byte[]? TakeChange()
    {
        IsTouched = false;
        buffer.ResetWrittenCount();
        using var writer = new Utf8JsonWriter(buffer);
        Write(writer);
        if (written.AsSpan().StartsWith(buffer.WrittenSpan))
            return null;

        writer.WriteString(SumKey, SumOf(buffer.WrittenSpan));
        writer.WriteEndObject();
        writer.Flush();
        written = buffer.WrittenSpan.ToArray();
        return written;
    }

    static string KeyOf(Type type) =>
        type.GetCustomAttribute<SavedAttribute>()?.Key ?? throw new InvalidOperationException($"{type.Name} lacks [Saved(\"key\")]");

    static string SumOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(MD5.HashData(content));

    /// <summary>
    /// Messages make their lists themselves, so a reader has to fill these. A list of our own that has vanished is damage.
    /// </summary>
    static void GuardLists(JsonTypeInfo type)
    {
        if (type.Type.IsAssignableTo(typeof(ProtoMessage)))
        {
            type.PreferredPropertyObjectCreationHandling = JsonObjectCreationHandling.Populate;
            return;
        }

        foreach (var list in type.Properties.Where(property => property.PropertyType.IsAssignableTo(typeof(ICollection))))
        {
            if (list is { IsSetNullable: false, Set: { } set })
                list.Set = (owner, value) => set(owner, value ?? throw new JsonException($"{list.Name} is missing"));
        }
    }

    /// <summary>All but the sum, which comes last.</summary>
    void Write(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        writer.WriteNumber(VersionKey, Version);
        writer.WriteNumber(IdKey, Id);
        writer.WriteString(AccountKey, Account);
        writer.WriteStartObject(PartsKey);
        foreach (var (type, (key, value)) in parts)
        {
            writer.WritePropertyName(key);
            JsonSerializer.Serialize(writer, value, type, Options);
        }

        foreach (var (key, part) in foreign)
        {
            writer.WritePropertyName(key);
            part.WriteTo(writer);
        }

        writer.WriteEndObject();
        writer.Flush();
    }

    /// <summary>What every version can read of a file. The oldest have no sum.</summary>
    sealed record Edition([property: JsonPropertyName(VersionKey)] int Version, [property: JsonPropertyName(SumKey)] string? Sum);

    sealed record Content(
        [property: JsonPropertyName(IdKey)] long Id,
        [property: JsonPropertyName(AccountKey)] string? Account,
        [property: JsonPropertyName(PartsKey)] Dictionary<string, JsonElement>? Parts);
}

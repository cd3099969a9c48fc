using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Engine;
using Game.ServerCore.pb;
using Zell.Network;
using Zell.Utils;

/// <summary>One message in words.</summary>
public readonly record struct PBInfo(string Name, string Info);

/// <summary>Keeps the last messages as text, for views that developers look at. Tokens, tickets and payment fields are blanked.</summary>
public static class CacheProtoMessage
{
    public const int COUNT = 100;

    const string Blank = "***";

    static readonly JsonSerializerOptions Options = new()
    {
        WriteIndented = true,
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { BlankSecrets } },
    };

    /// <summary>The oldest first.</summary>
    [field: ThreadStatic] public static LinkedList<PBInfo> MESSAGE_LIST { get => field ??= []; private set; }

    /// <summary>The names of messages that aren't recorded.</summary>
    [field: ThreadStatic]
    public static List<string> UNSHOW_LIST =>
        field ??= [.. Settings.Current.GetText("ProtoUnShow").Split(',', StringSplitOptions.RemoveEmptyEntries)];

    public static void Add(ProtoMessage message)
    {
        var name = message.GetType().Name;
        if (message is ProtoLobbyPingRequest or ProtoLobbyPingResponse || UNSHOW_LIST.Contains(name))
            return;

        MESSAGE_LIST.AddLast(new PBInfo(name, JsonSerializer.Serialize(message, message.GetType(), Options)));
        if (MESSAGE_LIST.Count > COUNT)
            MESSAGE_LIST.RemoveFirst();
    }

    public static void Add(int id, MemoryStream? stream, bool isUdp = false)
    {
        if (stream is null)
            return;

        try
        {
            Add(MessageCatalog.Decode(id, stream.ToArray()) ?? throw new KeyNotFoundException($"No message has the id {id}"));
        }
        catch (Exception error) when (error is ProtocolException or KeyNotFoundException)
        {
            MyLog.LogError(error);
        }
    }

    public static void ClearAll() => MESSAGE_LIST.Clear();

    public static void ClearMessage(string name) => MESSAGE_LIST = new(MESSAGE_LIST.Where(entry => entry.Name != name));

    public static void AddUnShow(string name)
    {
        if (!UNSHOW_LIST.Contains(name))
            UNSHOW_LIST.Add(name);
        ClearMessage(name);
    }

    public static void RemoveUnShow(string name) => UNSHOW_LIST.Remove(name);

    static void BlankSecrets(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;

        foreach (var (index, secret) in type.Properties.Index().Where(property => IsSecret(type.Type, property.Item.Name)).ToArray())
        {
            type.Properties[index] = type.CreateJsonPropertyInfo(typeof(string), secret.Name);
            type.Properties[index].Get = _ => Blank;
        }
    }

    static bool IsSecret(Type message, string name) =>
        message == typeof(ProtoRechargeOrder) || message == typeof(ProtoSDKLoginRequest)
        || name is "token" or "battleToken" or "ticket" or "accName" or "migrateCode";
}

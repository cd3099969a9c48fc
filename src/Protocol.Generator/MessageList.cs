/*
 * Turns the text of the message list into families of enums and messages, or throws a
 * FormatException. Parse feeds one line at a time to ReadLine, which sends it on as a family
 * header, a command line or a type line, and each type joins the family opened last. Ids of
 * commands and messages share one dictionary, so none can be given twice. Only when all lines are
 * read does Check test field types, field numbers and nesting, because a field may name a type
 * that stands further down.
 */
using System.Globalization;

namespace ProtocolGenerator;

/// <summary>Reads the list of all messages and refuses what the generated classes could not carry.</summary>
public sealed class MessageList
{
    /// <summary>The reader of a message tells known fields by one bit each.</summary>
    const int HighestFieldNumber = 63;

    public List<MessageFamily> Families { get; } = [];
    public List<KeyValuePair<string, int>> Commands { get; } = [];

    readonly Dictionary<string, MessageType> messages = [];
    /// <summary>
    /// Holds only enums without an outer type, so a field can't name a nested one as its type.
    /// </summary>
    readonly Dictionary<string, EnumType> enums = [];

    /// <summary>Where each id was given for the first time.</summary>
    readonly Dictionary<int, int> lines = [];

    /// <summary>All numbers of the whole list, among which a free id is looked for.</summary>
    HashSet<string> words = [];
    /// <summary>
    /// The line being read, counted from 1, for error messages and for the lines dictionary.
    /// </summary>
    int number;

    public IEnumerable<MessageType> Messages => Families.SelectMany(family => family.Messages);

    public static MessageList Parse(string text)
    {
        var list = new MessageList();
        list.words = [.. text.Split([' ', '=', ':', '\n'])];
        foreach (string line in text.Split('\n'))
        {
            list.number++;
            try
            {
                // Besides the explicit checks, a missing colon, a missing value, a type before the
                // first family or a repeated name ends in one of the exceptions caught below,
                // which adds the line number.
                list.ReadLine(line.Trim());
            }
            catch (Exception error) when (error is FormatException or IndexOutOfRangeException or ArgumentException)
            {
                throw new FormatException($"messages.txt({list.number}): {error.Message}", error);
            }
        }
        list.Check();
        return list;
    }

    public bool IsEnum(string type) => enums.ContainsKey(type);

    public MessageType Find(string name) => messages[name];

    /// <summary>The message and every record that it can hold.</summary>
    public IReadOnlyCollection<MessageType> Closure(MessageType message)
    {
        var found = new HashSet<MessageType>();
        Collect(message, found);
        return found;
    }

    void ReadLine(string line)
    {
        if (line.Length == 0 || line[0] == '#')
            return;

        if (line[0] == '[')
            Families.Add(new MessageFamily(line[1..^1]));
        else if (line.StartsWith("command ", StringComparison.Ordinal))
            ReadCommands(line["command ".Length..]);
        else
            ReadType(line);
    }

    void ReadCommands(string line)
    {
        foreach (var command in ReadValues(line))
        {
            // Message ids are in the same dictionary, so a command can't take the id of a message
            // either.
            if (!lines.TryAdd(command.Value, number))
                throw new FormatException($"{command.Key} has the id {command.Value} of line {lines[command.Value]}");

            Commands.Add(command);
        }
    }

    int FreeAfter(int id)
    {
        // Any word of the text counts, field numbers and enum values included, so the answer may
        // skip an unused id. With 7 and 8 in the text, 7 leads to 9.
        while (words.Contains(id.ToString(CultureInfo.InvariantCulture)))
            id++;
        return id;
    }

    void ReadType(string line)
    {
        int colon = line.IndexOf(':');
        string[] head = line[..colon].Split(' ');
        string body = line[(colon + 1)..].Trim();

        if (head[0] == "enum")
        {
            // "Shop.Kind" gives the outer type Shop and the name Kind; a plain "Kind" has no outer
            // type.
            string[] names = head[1].Split('.');
            var type = new EnumType(names.Length > 1 ? names[0] : null, names[^1], ReadValues(body));
            Families[^1].Enums.Add(type);
            if (type.Outer is null)
                enums.Add(type.Name, type);
            return;
        }

        // The head is split at spaces: the first word is the name, the third the id, and those
        // after it the carriers. A shorter head makes a record with the id 0, which is not entered
        // in lines, so that many records can share it.
        int id = head.Length > 2 ? ReadInt(head[2]) : 0;
        if (id != 0 && !lines.TryAdd(id, number))
            throw new FormatException($"{head[0]} has the id {id} of line {lines[id]}; {FreeAfter(id)} is free");

        // Sorted by number, so users of Fields get ascending numbers whatever order the line has.
        var fields = body.Length == 0 ? [] : body.Split("; ").Select(ReadField).OrderBy(field => field.Number).ToList();
        var message = new MessageType(head[0], id, head.Skip(3).ToList(), fields);
        messages.Add(message.Name, message);
        Families[^1].Messages.Add(message);
    }

    static MessageField ReadField(string text)
    {
        // At most three parts, so a default value may contain spaces.
        string[] words = text.Split(' ', 3);
        if (words.Length < 3)
            throw new FormatException($"\"{text}\" is not a field such as \"1 count int32!\"");

        string type = words[2];
        string? value = null;
        // "2 rate float?=1.5" first loses "=1.5" as its default; then the last character of
        // "float?" becomes the label and "float" the type.
        int equals = type.IndexOf('=');
        if (equals > 0)
        {
            value = type[(equals + 1)..];
            type = type[..equals];
        }
        return new MessageField(ReadInt(words[0]), words[1], type[..^1], type[^1], value);
    }

    static List<KeyValuePair<string, int>> ReadValues(string text) =>
        text.Split(' ').Select(word => word.Split('=')).Select(pair => KeyValuePair.Create(pair[0], ReadInt(pair[1]))).ToList();

    static int ReadInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    void Check()
    {
        foreach (var message in messages.Values)
        {
            foreach (var field in message.Fields)
            {
                if (!field.IsPlainNumber && !field.IsText && !IsEnum(field.Type) && !messages.ContainsKey(field.Type))
                    throw new FormatException($"{message.Name}.{field.Name} has the unknown type {field.Type}");
                // The reader's bits are those of a ulong, and number 0 is no valid field number.
                if (field.Number is < 1 or > HighestFieldNumber)
                    throw new FormatException($"{message.Name}.{field.Name} has the number {field.Number}");
            }
            if (message.Fields.Select(field => field.Number).Distinct().Count() != message.Fields.Count)
                throw new FormatException($"{message.Name} uses a field number twice");
            // If A holds B and B holds A, the closure of B contains A, so A is refused. A message
            // that names itself is caught the same way.
            if (message.Fields.Any(field => messages.TryGetValue(field.Type, out var record) && Closure(record).Contains(message)))
                throw new FormatException($"{message.Name} can hold itself, so that a packet could nest without end");
        }
    }

    void Collect(MessageType message, HashSet<MessageType> found)
    {
        // Stopping at a message already found is what ends the recursion when types form a circle;
        // Check relies on this, as it looks for circles with this very method.
        if (!found.Add(message))
            return;
        foreach (var field in message.Fields)
            if (messages.TryGetValue(field.Type, out var record))
                Collect(record, found);
    }
}

/*
 * Builds one proto2 text from the top-level enums of the whole list and the chosen messages.
 * Records held by a chosen message are not added, so the caller must pass them too, as
 * MessageList.Closure collects them.
 */
using System.Globalization;
using System.Text;

namespace ProtocolGenerator;

/// <summary>Writes messages in the schema language of Protocol Buffers, for tools that check our encoding.</summary>
public static class SchemaWriter
{
    public static string Write(MessageList list, IEnumerable<MessageType> messages)
    {
        // Only a filter: the loop below follows the order of the list, so the output doesn't
        // depend on the order of the argument.
        var chosen = messages.ToHashSet();
        var text = new StringBuilder("syntax = \"proto2\";\npackage valley;\n");
        foreach (var type in list.Families.SelectMany(family => family.Enums).Where(type => type.Outer is null))
        {
            text.Append($"\nenum {type.Name} {{\n");
            foreach (var (name, value) in type.Values)
                text.Append(CultureInfo.InvariantCulture, $"  {name} = {value};\n");
            text.Append("}\n");
        }
        foreach (var message in list.Messages.Where(chosen.Contains))
        {
            text.Append($"\nmessage {message.Name} {{\n");
            foreach (var field in message.Fields)
            {
                string type = $"{Label(field)} {field.Type}";
                // A field "2 rate float?=1.5" becomes "optional float rate = 2 [default = 1.5];".
                text.Append(CultureInfo.InvariantCulture, $"  {type} {field.Name} = {field.Number}{Default(field)};\n");
            }
            text.Append("}\n");
        }
        return text.ToString();
    }

    static string Label(MessageField field) => field.IsList ? "repeated" : field.IsOptional ? "optional" : "required";

    static string Default(MessageField field) => field.Default is null ? "" : $" [default = {field.Default}]";
}

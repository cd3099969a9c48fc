/*
 * Compares our encoder with protoc byte for byte. All sample messages become fields m1, m2 and so
 * on of one wrapper message, so that two runs of the tool cover them all. The same values go to
 * protoc as text and into our own bytes, and afterwards protoc reads our bytes back. The schema
 * comes from the message list, so a mismatch between list and classes shows here too.
 */
using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using ProtocolGenerator;
using Zell.Network;

namespace Protocol.Tests;

/// <summary>Holds our encoding against the reference tool, which gets the same values as text.</summary>
public class ProtocTests
{
    [Fact]
    public void TheReferenceToolReadsAndWritesTheSameBytes()
    {
        var messages = Samples.MessageTypes.Select(Samples.Make).ToArray();
        var schema = new StringBuilder(SchemaWriter.Write(Workplace.List, Workplace.List.Messages)).Append("message All {\n");
        var text = new StringBuilder();
        var ours = new MemoryStream();
        for (int i = 0; i < messages.Length; i++)
        {
            string name = messages[i].GetType().Name;
            schema.Append(CultureInfo.InvariantCulture, $"  optional {name} m{i + 1} = {i + 1};\n");
            text.Append(CultureInfo.InvariantCulture, $"m{i + 1} ");
            WriteRecord(text, messages[i]);
            // A wrapper field is its key with type 2, then the length, then the body. Numbering
            // starts at 1 because 0 is not a valid field number.
            WriteNumber(ours, (i + 1) << 3 | 2);
            byte[] body = MessageCodec.Encode(messages[i]);
            WriteNumber(ours, body.Length);
            ours.Write(body);
        }

        // This Append closes the wrapper message in the builder itself, so the decoding run below
        // reuses the finished schema and must not add the brace again.
        byte[] theirs = Run("--encode=valley.All", schema.Append("}\n").ToString(), Encoding.UTF8.GetBytes(text.ToString()));
        Assert.True(ours.ToArray().AsSpan().SequenceEqual(theirs), "The bytes differ");
        string read = Encoding.UTF8.GetString(Run("--decode=valley.All", schema.ToString(), ours.ToArray()));
        // protoc prints fields that it doesn't know by number instead of name, so a line that
        // begins with a digit means the schema and our bytes disagree.
        Assert.DoesNotContain(read.Split('\n'), line => char.IsAsciiDigit(line.TrimStart().FirstOrDefault()));
    }

    static byte[] Run(string task, string schema, byte[] input)
    {
        string folder = Directory.CreateTempSubdirectory("protocol").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "messages.proto"), schema);
            var start = new ProcessStartInfo(Tool(), [task, "-I" + folder, "messages.proto"])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            };
            using var process = Process.Start(start)!;
            // Both outputs are read from before the input is written. Otherwise a full pipe could
            // leave the tool waiting for us while we wait for it.
            var errors = process.StandardError.ReadToEndAsync();
            var output = new MemoryStream();
            var reading = process.StandardOutput.BaseStream.CopyToAsync(output);
            process.StandardInput.BaseStream.Write(input);
            // Closing the input tells the tool that the message is complete; without that it would
            // go on waiting.
            process.StandardInput.Close();
            process.WaitForExit();
            // The process may have ended before its last output was copied.
            reading.GetAwaiter().GetResult();
            Assert.True(process.ExitCode == 0, errors.GetAwaiter().GetResult());
            return output.ToArray();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static string Tool()
    {
        string system = OperatingSystem.IsWindows() ? "windows_x64" : OperatingSystem.IsMacOS() ? "macosx_x64"
            : RuntimeInformation.OSArchitecture == Architecture.Arm64 ? "linux_aarch64" : "linux_x64";
        return Path.Combine(Workplace.Setting("Protoc"), system, OperatingSystem.IsWindows() ? "protoc.exe" : "protoc");
    }

    static void WriteRecord(StringBuilder text, object record)
    {
        text.Append("{ ");
        foreach (var field in Samples.Fields(record.GetType()))
        {
            object value = field.GetValue(record)!;
            // A list repeats its field name for each element, which is how the text format writes
            // lists. A string is no IList and stays one value.
            foreach (object one in value is IList list ? list : new[] { value })
            {
                text.Append(field.Name);
                if (one is ProtoMessage inner)
                    WriteRecord(text, inner);
                else
                    text.Append(CultureInfo.InvariantCulture, $": {Value(one)} ");
            }
        }
        text.Append("} ");
    }

    /// <summary>
    /// Works for the values Samples makes: bools are true, texts need no escaping, and enumerations
    /// come out by name.
    /// </summary>
    static string Value(object value) => value switch
    {
        string text => $"\"{text}\"",
        bool => "true",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    /// <summary>
    /// Writes seven bits at a time, lowest first, with the top bit set while more follow: 300
    /// becomes AC 02. The value must not be negative.
    /// </summary>
    static void WriteNumber(Stream stream, int value)
    {
        for (; value >= 0x80; value >>= 7)
            stream.WriteByte((byte)(value | 0x80));
        stream.WriteByte((byte)value);
    }
}

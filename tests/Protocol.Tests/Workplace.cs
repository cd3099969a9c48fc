using System.Reflection;
using ProtocolGenerator;

namespace Protocol.Tests;

/// <summary>The project's own files that these tests read.</summary>
static class Workplace
{
    public static string Source => Path.Combine(Setting("Root"), "src", "Protocol");

    public static MessageList List { get; } = MessageList.Parse(File.ReadAllText(Path.Combine(Source, "messages.txt")));

    public static string Setting(string name) =>
        typeof(Workplace).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(setting => setting.Key == name).Value!;
}

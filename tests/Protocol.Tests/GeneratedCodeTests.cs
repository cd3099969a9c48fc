/*
 * Keeps the checked-in message classes in step with the message list, and checks that the parser
 * refuses a faulty list with a telling reason.
 */
using ProtocolGenerator;

namespace Protocol.Tests;

public class GeneratedCodeTests
{
    [Fact]
    public void CheckedInClassesComeFromTheList()
    {
        string folder = Path.Combine(Workplace.Source, GeneratedFiles.Folder);
        var expected = GeneratedFiles.From(Workplace.List);
        var present = Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'));

        // Comparing whole lists of names finds leftover files as well as missing ones.
        Assert.Equal(expected.Keys, present.Order(StringComparer.Ordinal));
        foreach (var (path, text) in expected)
            Assert.True(text == File.ReadAllText(Path.Combine(folder, path)), $"{path} is stale: run src/Protocol.Generator");
    }

    [Theory]
    [InlineData("A: 1 b Missing!", "unknown type")]
    [InlineData("A: 1 b int32!; 1 c int32!", "twice")]
    [InlineData("A: 64 b int32!", "number 64")]
    [InlineData("A: 1 b B?\nB: 1 a A*", "hold itself")]
    [InlineData("A = 7 >node: \nB = 7 >node: ", "id 7")]
    [InlineData("A: 1 b", "not a field")]
    [InlineData("A: x b int32!", "messages.txt(2)")]
    public void MistakesInTheListAreRefused(string lines, string reason)
    {
        var error = Assert.Throws<FormatException>(() => MessageList.Parse("[Family]\n" + lines));
        Assert.Contains(reason, error.Message);
    }
}

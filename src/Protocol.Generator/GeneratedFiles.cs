namespace ProtocolGenerator;

/// <summary>Everything that is made from the list of messages, by path below the protocol's project.</summary>
public static class GeneratedFiles
{
    public const string Folder = "Generated";

    /// <summary>The largest message; benchmarks compare it with another library, which needs its schema.</summary>
    const string LargestMessage = "ProtoEnterMapResponse";

    public static SortedDictionary<string, string> From(MessageList list)
    {
        var files = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["Ids.g.cs"] = IdWriter.WriteIds(list),
            ["MessageCatalog.g.cs"] = IdWriter.WriteCatalog(list),
            ["LoginModuleProxy.g.cs"] = LinkWriter.WriteProxy(list, "LoginModuleProxy", ">lobby"),
            ["LoginModuleStub.g.cs"] = LinkWriter.WriteStub(list, "LoginModuleStub", "<lobby"),
            ["NodeModuleProxy.g.cs"] = LinkWriter.WriteProxy(list, "NodeModuleProxy", ">node"),
            ["NodeModuleStub.g.cs"] = LinkWriter.WriteStub(list, "NodeModuleStub", "<node"),
            ["UDPModuleProxy.g.cs"] = LinkWriter.WriteUdpProxy(list),
            ["UDPModuleStub.g.cs"] = LinkWriter.WriteUdpStub(list),
            [LargestMessage + ".proto"] = SchemaWriter.Write(list, list.Closure(list.Find(LargestMessage))),
        };
        foreach (var family in list.Families.Where(family => family.Messages.Count > 0))
            files[$"Messages/{family.Name}.g.cs"] = ClassWriter.Write(list, family);
        return files;
    }
}

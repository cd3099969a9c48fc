using System.Collections.Frozen;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using CSV;

namespace ContentBuilder.Tables;

/// <summary>Finds in the game's assemblies which columns of the tables its code reads.</summary>
static class ReadColumns
{
    /// <summary>All opcodes by value; those of two bytes begin with 0xFE.</summary>
    static readonly FrozenDictionary<int, OpCode> codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToFrozenDictionary(code => (int)(ushort)code.Value);

    /// <summary>The names of the columns, such as "ItemAll.iMaxCount".</summary>
    public static HashSet<string> In(IEnumerable<string> assemblies) => [.. assemblies.AsParallel().SelectMany(Find)];

    static List<string> Find(string assembly)
    {
        using var image = new PEReader(File.OpenRead(assembly));
        var data = image.GetMetadataReader();
        List<string> found = [];
        foreach (var method in data.MethodDefinitions.Select(data.GetMethodDefinition))
        {
            // Each row writes itself, which nobody has to read.
            if (method.RelativeVirtualAddress != 0 && data.GetString(method.Name) != nameof(ICSVTable.Serialize))
                Read(image.GetMethodBody(method.RelativeVirtualAddress).GetILReader(), data, found);
        }

        return found;
    }

    static void Read(BlobReader body, MetadataReader data, List<string> found)
    {
        while (body.RemainingBytes > 0)
        {
            int value = body.ReadByte();
            if (value == 0xFE)
                value = value << 8 | body.ReadByte();
            var code = codes[value];
            if (code == OpCodes.Ldfld || code == OpCodes.Ldflda)
                Add(MetadataTokens.EntityHandle(body.ReadInt32()), data, found);
            else if (code.OperandType == OperandType.InlineSwitch)
                Skip(ref body, body.ReadInt32() * sizeof(int));
            else
                Skip(ref body, SizeOf(code.OperandType));
        }
    }

    static void Skip(ref BlobReader body, int bytes) => body.Offset += bytes;

    static int SizeOf(OperandType operand) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        _ => 4,
    };

    static void Add(EntityHandle field, MetadataReader data, List<string> found)
    {
        var (owner, name) = field.Kind == HandleKind.FieldDefinition
            ? Describe(data.GetFieldDefinition((FieldDefinitionHandle)field), data)
            : Describe(data.GetMemberReference((MemberReferenceHandle)field), data);
        if (owner.StartsWith("CSV", StringComparison.Ordinal))
            found.Add($"{owner[3..]}.{name}");
    }

    static (string Owner, string Name) Describe(FieldDefinition field, MetadataReader data) =>
        (data.GetString(data.GetTypeDefinition(field.GetDeclaringType()).Name), data.GetString(field.Name));

    static (string Owner, string Name) Describe(MemberReference field, MetadataReader data) => field.Parent.Kind == HandleKind.TypeReference
        ? (data.GetString(data.GetTypeReference((TypeReferenceHandle)field.Parent).Name), data.GetString(field.Name))
        : ("", "");
}

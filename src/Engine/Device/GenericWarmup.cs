using System.Collections;
using System.Collections.Frozen;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Compiles lists, queries and other generic code for the structs with which the game uses them. Each such use is code of its own, which belongs to
/// no assembly, so it is found by reading which methods others call.
/// </summary>
sealed class GenericWarmup
{
    /// <summary>How many calls of generic code inside each other are followed: a type may grow with each.</summary>
    const int MostSteps = 10;

    const BindingFlags Members = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance;

    static readonly FrozenDictionary<short, OpCode> codes = typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(static field => (OpCode)field.GetValue(null)!).ToFrozenDictionary(static code => code.Value);

    readonly HashSet<RuntimeMethodHandle> known = [];

    /// <summary>Compiles the generic code that a method calls.</summary>
    public void Follow(MethodBase method, int steps = 0)
    {
        foreach (var called in FindCalled(method))
        {
            Compile(called, steps);

            // The steps of a query are only ever called through its interface.
            if (called is ConstructorInfo { DeclaringType: { IsGenericType: true } type } && type.IsAssignableTo(typeof(IEnumerator)))
                Array.ForEach(type.GetMethods(Members), step => Compile(step, steps));
        }
    }

    void Compile(MethodBase method, int steps)
    {
        Type[] arguments =
        [
            .. method.DeclaringType?.GetGenericArguments() ?? [],
            .. method.IsGenericMethod ? method.GetGenericArguments() : [],
        ];
        if (steps == MostSteps || method.ContainsGenericParameters || !arguments.Any(static argument => argument.IsValueType)
            || method.GetMethodBody() is null || !known.Add(method.MethodHandle))
            return;

        Warmup.Compile(method, arguments);
        Follow(method, steps + 1);
    }

    static IEnumerable<MethodBase> FindCalled(MethodBase method)
    {
        var bytes = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        var typeArguments = method.DeclaringType?.GetGenericArguments();
        var arguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var i = 0; i < bytes.Length;)
        {
            var code = codes[bytes[i] == 0xfe ? (short)(0xfe00 | bytes[i + 1]) : bytes[i]];
            i += code.Size;
            if (code.OperandType == OperandType.InlineMethod
                && method.Module.ResolveMethod(BitConverter.ToInt32(bytes, i), typeArguments, arguments) is { } called)
                yield return called;
            i += SizeOf(code.OperandType, bytes.AsSpan(i));
        }
    }

    /// <summary>How many bytes follow an instruction.</summary>
    static int SizeOf(OperandType operand, ReadOnlySpan<byte> bytes) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes),
        _ => 4,
    };
}

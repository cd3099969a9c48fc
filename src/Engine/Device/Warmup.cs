using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Compiles the game while the player still looks at the first screens. Else every method is compiled when it is first called, and the
/// first blow of a fight holds its frame up for hundreds of them.
/// </summary>
public static class Warmup
{
    const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>Works through the assemblies of these types on a thread of its own, which doesn't keep the program from ending.</summary>
    public static Thread Start(params Type[] members)
    {
        var thread = new Thread(() => Compile(members)) { IsBackground = true, Name = "Warmup" };
        thread.Start();
        return thread;
    }

    /// <summary>Compiles a method, which may be generic with all its types known.</summary>
    internal static void Compile(MethodBase method, params Type[] arguments)
    {
        // What only carries out an interface isn't compiled before it has an address.
        if (method.IsVirtual)
            method.MethodHandle.GetFunctionPointer();
        RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. arguments.Select(static argument => argument.TypeHandle)]);
    }

    static void Compile(Type[] members)
    {
        MethodBase[] methods = [.. members.SelectMany(static member => FindMethods(member.Assembly))];
        foreach (var method in methods)
            Compile(method);

        var generic = new GenericWarmup();
        foreach (var method in methods)
        {
            try
            {
                generic.Follow(method);
            }
            catch (Exception)
            {
                // Whatever can't be found or compiled here is compiled when it is first called.
            }
        }
    }

    static IEnumerable<MethodBase> FindMethods(Assembly assembly) =>
        assembly.GetTypes().Where(static type => !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            .Where(static method => !method.ContainsGenericParameters && method.GetMethodBody() is not null);
}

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
        var thread = new Thread(() => Array.ForEach(members, member => Compile(member.Assembly))) { IsBackground = true, Name = "Warmup" };
        thread.Start();
        return thread;
    }

    static void Compile(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes().Where(type => !type.ContainsGenericParameters))
        {
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            {
                if (!method.ContainsGenericParameters && method.GetMethodBody() is not null)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }
}

using System.CodeDom.Compiler;
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Game.Tests;

public sealed class StaticStateTests
{
    static readonly string[] Projects = ["Engine", "Engine.Desktop", "Game", "Panels", "Protocol", "Rules", "Server", "Tables"];

    /// <summary>Games run side by side on threads of their own, so none may change what another one reads.</summary>
    [Fact]
    public void WhatCanChangeBelongsToAThread()
    {
        var shared = Projects
            .SelectMany(project => Assembly.Load(project).GetTypes())
            .Where(type => !type.IsEnum && !type.IsDefined(typeof(CompilerGeneratedAttribute))
                && !type.IsDefined(typeof(GeneratedCodeAttribute)))
            .SelectMany(type =>
                type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(field => CanChange(field) && !field.IsDefined(typeof(ThreadStaticAttribute)))
            .Select(field => $"{field.DeclaringType}.{field.Name}");

        Assert.Empty(shared);
    }

    static bool CanChange(FieldInfo field) => !field.IsLiteral && (!field.IsInitOnly || IsOpenCollection(field.FieldType));

    /// <summary>Arrays are left out: they serve as tables that nobody writes to.</summary>
    static bool IsOpenCollection(Type type) =>
        !type.IsArray && type.IsClass && type.IsAssignableTo(typeof(IEnumerable)) && type.Namespace == typeof(List<>).Namespace;
}

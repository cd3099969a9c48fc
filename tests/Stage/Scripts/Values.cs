/*
 * Turns a short text into a value: a literal, something about the nodes on screen, or the end of a
 * dotted path. For a path, the first name picks a starting object, and each further name is looked
 * up by reflection on the result so far, with indexes and call arguments converted from text.
 * Starting points such as World.Current depend on the calling thread, so a read belongs on the
 * thread of the game it asks about. Null along the way gives null, while an unknown name throws.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Engine;
using Server;
using Stage.Driving;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Scripts;

/// <summary>
/// Reads values of the running game and its server by dotted names, such as state.MainPlayerData.GGold or bags.CountOf(1000).
/// </summary>
public sealed class Values(Play play)
{
    /// <summary>
    /// Private members count too. FlattenHierarchy adds inherited public and protected statics, but
    /// no private members of base classes.
    /// </summary>
    const BindingFlags Any =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy;

    /// <summary>
    /// Keyed by bare class name without namespace, so several types can share a key and the first
    /// one is taken. An unknown key gives an empty sequence instead of throwing.
    /// </summary>
    static readonly ILookup<string, Type> GameTypes =
        new[] { typeof(NetData), typeof(Zell.UI.SignBoard) }.SelectMany(type => type.Assembly.GetTypes()).ToLookup(type => type.Name);
    static readonly ILookup<string, Type> ServerTypes = typeof(Player).Assembly.GetTypes().ToLookup(type => type.Name);

    /// <summary>Null as soon as something on the way is missing.</summary>
    public object? Read(string text)
    {
        // Numbers go first because a dot in 2.5 would otherwise split it as a path.
        if (double.TryParse(text, CultureInfo.InvariantCulture, out var number))
            return number;
        if (text.StartsWith('"'))
            return text.Trim('"');
        // The prefixed forms must be tested before the split, so that dots in what follows the
        // colon stay whole.
        if (text.StartsWith("count:", StringComparison.Ordinal))
            return NodePath.Find(text["count:".Length..]).Count();
        if (text.StartsWith("text:", StringComparison.Ordinal))
            return play.Game.TextOf(text["text:".Length..]);
        if (text.StartsWith("fill:", StringComparison.Ordinal))
            return play.Game.Seen(text["fill:".Length..])?.Get<Engine.Sprite>()?.Fill;
        if (text.StartsWith("across:", StringComparison.Ordinal))
            return play.Game.Seen(text["across:".Length..]) is { } item ? Hands.PixelOf(item).X : null;
        if (text.StartsWith("up:", StringComparison.Ordinal))
            return play.Game.Seen(text["up:".Length..]) is { } item ? Hands.PixelOf(item).Y : null;

        // Splits at every dot, even within brackets, so an argument or key can't hold one.
        var names = text.Split('.');
        // These two words take the next name as a type: saved.HomeState.Buildings fetches
        // HomeState from the player, skips two names and goes on with Buildings.
        var isPart = names is ["saved" or "shared", _, ..];
        var first = isPart ? Part(names[0] == "saved" ? play.Game.Player : play.Host.Local, names[1]) : Root(names[0]);
        // Once the owner is null the remaining names are passed over unchecked, so a misspelt one
        // goes unnoticed there.
        return names.Skip(isPart ? 2 : 1).Aggregate(first, (owner, name) => owner is null ? null : Member(owner, name));
    }

    /// <summary>
    /// Calls the keeper's generic Get without arguments, with the named server type as type
    /// argument.
    /// </summary>
    static object? Part(object keeper, string name) => keeper.GetType().GetMethod("Get")!
        .MakeGenericMethod(ServerTypes[name].FirstOrDefault() ?? throw new StageException($"The server keeps no {name}"))
        .Invoke(keeper, null);

    static object? Member(object owner, string name)
    {
        // Items[0] first reads Items by this same method, then takes element 0 of it.
        if (name.EndsWith(']'))
            return Element(Member(owner, name[..name.IndexOf('[')]), name[(name.IndexOf('[') + 1)..^1]);

        // CountOf(1000) becomes CountOf and 1000; empty parentheses leave just the name, which
        // means no parameters.
        var words = name.Split(['(', ',', ')'], StringSplitOptions.RemoveEmptyEntries);
        // Climbs the base classes because reflection doesn't show their private members on a
        // derived type. When the owner is itself a Type, that class is searched for its statics.
        for (var type = owner as Type ?? owner.GetType(); type is not null; type = type.BaseType)
        {
            // Methods must match in number of arguments; among overloads with equally many, the
            // first is taken.
            switch (type.GetMember(words[0], Any)
                .FirstOrDefault(member => member is not MethodInfo call || call.GetParameters().Length == words.Length - 1))
            {
                case PropertyInfo property:
                    return property.GetValue(owner);
                case FieldInfo field:
                    return field.GetValue(owner);
                case MethodInfo method:
                    return method.Invoke(
                        owner, [.. method.GetParameters().Select((parameter, i) => As(parameter.ParameterType, words[i + 1]))]);
            }
        }

        // Serves sequences without a Count member of their own, such as arrays.
        return owner is IEnumerable items && name == "Count"
            ? items.Cast<object>().Count()
            : throw new StageException($"{owner} has no {name}, but {string.Join(", ", MembersOf(owner))}");
    }

    /// <summary>What a script can ask for, without what everything has.</summary>
    static IEnumerable<string> MembersOf(object owner) => (owner as Type ?? owner.GetType()).GetMembers(Any)
        .Where(member => member is PropertyInfo or FieldInfo && member.DeclaringType != typeof(Component) && !member.Name.Contains('<'))
        .Select(member => member.Name).Distinct().Order(StringComparer.Ordinal);

    /// <summary>
    /// Dictionaries come first since they are enumerable as well. In a list of three, ^1 gives the
    /// third element and 5 gives null.
    /// </summary>
    static object? Element(object? list, string key) => list switch
    {
        IDictionary map => map[As(map.GetType().GenericTypeArguments[0], key)],
        IEnumerable items when key == "^1" => items.Cast<object>().LastOrDefault(),
        IEnumerable items => items.Cast<object>().ElementAtOrDefault(int.Parse(key, CultureInfo.InvariantCulture)),
        _ => null,
    };

    /// <summary>
    /// Enum values go by name, case included; for other types surrounding quotes are dropped.
    /// </summary>
    static object As(Type type, string word) =>
        type.IsEnum ? Enum.Parse(type, word) : Convert.ChangeType(word.Trim('"'), type, CultureInfo.InvariantCulture);

    /// <summary>
    /// These fixed words win over a game class of the same name. With $gold, the value remembered
    /// as gold is looked up.
    /// </summary>
    object? Root(string name) => name switch
    {
        "true" or "false" => bool.Parse(name),
        "null" => null,
        "state" => NetData.Instance,
        "player" => SceneUnitContainer.MainPlayer,
        "scene" => play.Game.Scene,
        "settings" => Settings.Current,
        "heard" => World.Current.Get<SoundList>().Voices.Where(voice => voice.IsPlaying).Select(voice => voice.Clip.Name).ToList(),
        "census" => Census.Take(play.Host.Local),
        "server" => play.Host.Local,
        "copy" => play.Host.Local.Feature<SharedMaps>().Of(play.Game.Player),
        "bags" => new Bags(play.Host.Local, play.Game.Player),
        ['$', .. var key] => play.Remembered.TryGetValue(key, out var value) ? value : throw new StageException($"{key} wasn't remembered"),
        _ => OneOf(GameTypes[name].FirstOrDefault() ?? throw new StageException($"{name} is neither a value nor a class of the game")),
    };

    /// <summary>The class of a component stands for the first one in the scene.</summary>
    static object OneOf(Type type) => !type.IsAssignableTo(typeof(Component))
        ? type
        : World.Current.Scenes.Current.Roots.SelectMany(root => root.GetAllBelow<Component>()).FirstOrDefault(type.IsInstanceOfType)
            ?? (object)type;
}

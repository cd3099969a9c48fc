/*
 * Binds fields to scene objects by reflection. InitUIWidgets goes through the parser's fields and
 * asks Find for each marked one; a failed search is logged and leaves that field as it was, while
 * the others are still filled.
 */
using System.Reflection;
using Engine;
using Zell.UI;

namespace Zell.Character;

partial class Utility
{
    public static partial class UI
    {
        /// <summary>
        /// Even with these flags GetFields leaves out private fields of base classes, so a marked
        /// field there must be protected or public to be filled.
        /// </summary>
        const BindingFlags OwnAndInherited = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

        /// <summary>Fills the marked fields of a panel with the objects and components at their paths below the root.</summary>
        public static void InitUIWidgets(IWidgetParser parser, SceneObject root_obj)
        {
            foreach (var field in parser.GetType().GetFields(OwnAndInherited))
            {
                if (field.GetCustomAttribute<UIWidgetAttribute>() is { } mark
                    && Find(root_obj, mark.StrWidgetName ?? "", field.FieldType) is { } widget)
                    field.SetValue(parser, widget);
            }
        }

        static object? Find(SceneObject root, string path, Type type)
        {
            var item = path.Length == 0 ? root : root.Find(path);
            if (item is null)
            {
                Log.Error($"Can't find {path} in UI {root.Name}");
                return null;
            }

            // The object itself is wanted, not a component on it.
            if (type == typeof(SceneObject))
                return item;

            var component = item.Get(type);
            if (component is null)
                Log.Error($"Can't find component with type {type.Name} in widget {path} in UI {root.Name}");
            return component;
        }
    }
}

using Engine;
using Zell.Character;

namespace Zell.UI;

/// <summary>The three portraits of which a panel shows one.</summary>
static class RoleLogos
{
    const int Count = 3;

    /// <param name="parent">What holds the portraits.</param>
    /// <param name="name">Their name without the number.</param>
    /// <param name="role">1 to 3; any other shows none.</param>
    public static void Show(SceneObject parent, string name, int role)
    {
        for (var i = 1; i <= Count; i++)
            parent.Find<Sprite>($"{name}{i}").Object.SetActive(i == role);
    }

    /// <summary>Shows one of the player's own people as he looks.</summary>
    public static void Show(SceneObject parent, string name, PlayerProperty person)
    {
        var role = person.RoleType is 1 or 2 ? person.RoleType : Count;
        Show(parent, name, role);
        Paint(parent.Find<Sprite>($"{name}{role}"), person);
    }

    /// <summary>Shows somebody's own face.</summary>
    public static void Paint(Sprite portrait, PlayerProperty person) => new FaceLook(person).PutOn(portrait);
}

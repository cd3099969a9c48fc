using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>How the teams' panels show a player.</summary>
static class TeamLooks
{
    const int Roles = 3;

    /// <summary>A name that somebody else has typed, for a label with markup: it colours nothing, and is no key of a text.</summary>
    public static string Plain(string name) => Markup.Escape(TextFormat.CutName(name));

    public static void ShowName(Label label, string name) => label.Plain = TextFormat.CutName(name);

    /// <summary>Shows the one of the numbered faces that is the role's.</summary>
    public static void ShowFace(SceneObject root, string name, int roleId)
    {
        for (var role = 1; role <= Roles; role++)
            root.Find($"{name}{role}")!.SetActive(role == roleId);
    }

    /// <summary>Shows somebody as he looks. What is 0 or unknown is the role's own.</summary>
    public static void ShowFace(SceneObject root, string name, int roleId, int hairStyle, int hairColor, int bodyColor, int hat)
    {
        ShowFace(root, name, roleId);
        if (roleId is < 1 or > Roles)
            return;

        var person = new NetDisplayInfo(roleId);
        person.SetHairStyle(hairStyle);
        person.SetHairColor(hairColor);
        person.SetBodyColor(bodyColor);
        person.FillItemData(hat);
        RoleLogos.Paint(root.Find<Sprite>($"{name}{roleId}"), person);
    }
}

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

    /// <summary>Shows the face of somebody whose hair and skin are known. An unknown colour is the role's own.</summary>
    public static void ShowFace(SceneObject root, string name, int roleId, int hairColor, int bodyColor)
    {
        ShowFace(root, name, roleId);
        if (roleId is < 1 or > Roles)
            return;

        var person = new NetDisplayInfo(roleId);
        person.SetHairColor(hairColor);
        person.SetBodyColor(bodyColor);
        RoleLogos.Paint(root.Find<Sprite>($"{name}{roleId}"), person);
    }
}

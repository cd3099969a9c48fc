/*
 * Works out in the constructor which images and colours make up a person's portrait, and holds
 * them as fixed values. PutOn copies them to a portrait sprite and its Skin, Hair and Hat
 * children, so one look can serve several portraits. The person is read only in the constructor: a
 * change of hat or hair shows only once a new look has been made and put on.
 */
using Engine;
using Zell.Character;

namespace Zell.UI;

/// <summary>Somebody's own face as portraits show it: his hair or his hat, and the colours of hair and skin.</summary>
sealed class FaceLook
{
    readonly string face;
    readonly string skin;
    readonly string hair;
    readonly string? hat;
    readonly Color skinColor;
    readonly Color hairColor;

    public FaceLook(PlayerProperty person)
    {
        var isHatted = person.HeadPath != person.HairPath;
        // A head path that differs from the hair path means a hat. Under it the face follows the
        // beard, or the role if the beard path is null or empty.
        face = !isHatted ? $"face/{LastPart(person.HairPath)}"
            : person.BeardPath is { Length: > 0 } beard ? $"hatted/{LastPart(beard)}"
            : $"hatted/{person.RoleType}";
        skin = $"{face}/skin";
        hair = $"{face}/hair";
        hat = isHatted ? $"hat/{LastPart(person.HeadPath)}" : null;
        skinColor = person.BodyColor;
        hairColor = person.HairColor;
    }

    public void PutOn(Sprite portrait)
    {
        var skinPart = portrait.Object.Find<Sprite>("Skin");
        var hairPart = portrait.Object.Find<Sprite>("Hair");
        var hatPart = portrait.Object.Find<Sprite>("Hat");
        portrait.Image = face;
        skinPart.Image = skin;
        skinPart.Color = skinColor;
        hairPart.Image = hair;
        hairPart.Color = hairColor;
        hatPart.Object.SetActive(hat is not null);
        if (hat is not null)
            hatPart.Image = hat;
    }

    /// <summary>
    /// "a/b/c" gives "c". Without a slash LastIndexOf gives -1, so the slice starts at 0 and the
    /// whole path comes back.
    /// </summary>
    static string LastPart(string path) => path[(path.LastIndexOf('/') + 1)..];
}

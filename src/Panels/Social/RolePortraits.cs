using CSV;
using Engine;
using Rules;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The three portraits of a row that is filled again and again. One of them is shown.</summary>
/// <param name="parent">What holds the portraits.</param>
/// <param name="name">Their name without the number.</param>
sealed class RolePortraits(SceneObject parent, string name)
{
    readonly Sprite[] faces = [parent.Find<Sprite>($"{name}1"), parent.Find<Sprite>($"{name}2"), parent.Find<Sprite>($"{name}3")];

    /// <param name="role">Any but the first two has the third face.</param>
    /// <param name="playerId">Whose own hair and skin it gets.</param>
    public void Show(int role, long playerId)
    {
        var shown = role is 1 or 2 ? role : faces.Length;
        Choose(shown - 1);
        RoleLogos.Paint(faces[shown - 1], NetData.Instance.MainPlayerData is { } self && self.PlayerId == playerId ? self : LooksOf(playerId, shown));
    }

    public void Hide() => Choose(-1);

    /// <param name="material">Null for the usual one.</param>
    public void DrawWith(Material? material)
    {
        foreach (var part in faces.SelectMany(static face => face.Object.GetAllBelow<Sprite>()))
            part.Material = material;
    }

    static NetDisplayInfo LooksOf(long playerId, int role)
    {
        var likeness = Likeness.Of(TableSet.Current, playerId, role);
        var looks = new NetDisplayInfo(role);
        looks.SetHairStyle(likeness.HairStyle);
        looks.SetHairColor(likeness.HairColor);
        looks.SetBodyColor(likeness.BodyColor);
        return looks;
    }

    void Choose(int index)
    {
        for (var i = 0; i < faces.Length; i++)
            faces[i].Object.SetActive(i == index);
    }
}

using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>The three portraits of a row that is filled again and again. One of them is shown.</summary>
/// <param name="parent">What holds the portraits.</param>
/// <param name="name">Their name without the number.</param>
sealed class RolePortraits(SceneObject parent, string name)
{
    static readonly string[] parts = ["", "Skin", "Hair", "Hat"];

    readonly Sprite[] faces = [parent.Find<Sprite>($"{name}1"), parent.Find<Sprite>($"{name}2"), parent.Find<Sprite>($"{name}3")];

    /// <summary>0 while none is shown.</summary>
    public long PlayerId { get; private set; }

    /// <param name="role">Any but the first two has the third face.</param>
    /// <param name="playerId">Whose own hair and skin it gets.</param>
    public void Show(int role, long playerId)
    {
        var shown = role is 1 or 2 ? role : faces.Length;
        Choose(shown - 1);
        PlayerId = playerId;
        if (NetData.Instance.MainPlayerData is { } self && self.PlayerId == playerId)
            RoleLogos.Paint(faces[shown - 1], self);
        else
            KnownFaces.Current.Find(playerId, shown, this).PutOn(faces[shown - 1]);
    }

    /// <summary>Shows the same player as he is known by now. The row may have gone with its panel.</summary>
    public void Refresh()
    {
        var shown = Array.FindIndex(faces, static face => !face.Missing() && face.Object.ActiveSelf);
        if (shown >= 0)
            Show(shown + 1, PlayerId);
    }

    public void Hide()
    {
        PlayerId = 0;
        Choose(-1);
    }

    /// <param name="material">Null for the usual one.</param>
    public void DrawWith(Material? material)
    {
        foreach (var face in faces)
        {
            foreach (var part in parts)
                face.Object.Find<Sprite>(part).Material = material;
        }
    }

    void Choose(int index)
    {
        for (var i = 0; i < faces.Length; i++)
            faces[i].Object.SetActive(i == index);
    }
}

using CSV;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The three portraits of a row that is filled again and again. One of them is shown.</summary>
/// <param name="parent">What holds the portraits.</param>
/// <param name="name">Their name without the number.</param>
sealed class RolePortraits(SceneObject parent, string name)
{
    static readonly string[] parts = ["", "Skin", "Hair", "Hat"];

    readonly Sprite[] faces = [parent.Find<Sprite>($"{name}1"), parent.Find<Sprite>($"{name}2"), parent.Find<Sprite>($"{name}3")];

    /// <summary>Those of others are kept: long lists show them again and again.</summary>
    static Dictionary<(long PlayerId, int Role), FaceLook> Known => World.Current.Get<Dictionary<(long PlayerId, int Role), FaceLook>>();

    /// <param name="role">Any but the first two has the third face.</param>
    /// <param name="playerId">Whose own hair and skin it gets.</param>
    public void Show(int role, long playerId)
    {
        var shown = role is 1 or 2 ? role : faces.Length;
        Choose(shown - 1);
        if (NetData.Instance.MainPlayerData is { } self && self.PlayerId == playerId)
            RoleLogos.Paint(faces[shown - 1], self);
        else
            LookOf(playerId, shown).PutOn(faces[shown - 1]);
    }

    public void Hide() => Choose(-1);

    /// <param name="material">Null for the usual one.</param>
    public void DrawWith(Material? material)
    {
        foreach (var face in faces)
        {
            foreach (var part in parts)
                face.Object.Find<Sprite>(part).Material = material;
        }
    }

    /// <summary>Whoever is there has the face, and the hat, with which he walks about. So he is remembered.</summary>
    static FaceLook LookOf(long playerId, int role)
    {
        // Lists call this for each row that scrolls in, so nothing is made for it.
        var players = SceneUnitContainer.Players;
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i] is NetPawn { NetInfo: { } seen } && seen.PlayerId == playerId)
                return Known[(playerId, role)] = new FaceLook(seen);
        }

        if (Known.TryGetValue((playerId, role), out var known))
            return known;

        var likeness = Likeness.Of(TableSet.Current, playerId, role);
        var person = new NetDisplayInfo(role);
        person.SetHairStyle(likeness.HairStyle);
        person.SetHairColor(likeness.HairColor);
        person.SetBodyColor(likeness.BodyColor);
        return Known[(playerId, role)] = new FaceLook(person);
    }

    void Choose(int index)
    {
        for (var i = 0; i < faces.Length; i++)
            faces[i].Object.SetActive(i == index);
    }
}

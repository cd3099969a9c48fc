using Engine;

namespace Zell.UI;

/// <summary>The three portraits of a row that is filled again and again. One of them is shown.</summary>
/// <param name="parent">What holds the portraits.</param>
/// <param name="name">Their name without the number.</param>
sealed class RolePortraits(SceneObject parent, string name)
{
    readonly Sprite[] faces = [parent.Find<Sprite>($"{name}1"), parent.Find<Sprite>($"{name}2"), parent.Find<Sprite>($"{name}3")];

    /// <summary>Any role but the first two has the third face.</summary>
    public void Show(int role) => Choose(role is 1 or 2 ? role - 1 : 2);

    public void Hide() => Choose(-1);

    /// <param name="material">Null for the usual one.</param>
    public void DrawWith(Material? material)
    {
        foreach (var face in faces)
            face.Material = material;
    }

    void Choose(int index)
    {
        for (var i = 0; i < faces.Length; i++)
            faces[i].Object.SetActive(i == index);
    }
}

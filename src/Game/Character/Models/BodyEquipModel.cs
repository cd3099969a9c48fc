using Engine;

namespace Zell.Character;

/// <summary>A character's body, or a piece of clothing on it.</summary>
public class BodyEquipModel : CharacterSubItem
{
    const string ColorName = "_Color";
    protected const string MainTexture = "_MainTex";

    public BodyEquipModel(SceneObject go, string path, int quality, int itemId)
        : base(go, path, itemId, go.GetAllBelow<SkinnedRenderer>()) => Refresh(quality);

    public virtual void AttachSubModel(SceneObject go, int subId, string path, int itemId)
    {
    }

    /// <summary>Whether everything that the character wears is there.</summary>
    public virtual bool IsFullyLoaded(ICProperty property) => ResPath == property.ModelPath;

    /// <summary>Dyes what can be dyed.</summary>
    public void SetColor(Color color)
    {
        foreach (var renderer in Renderers)
        {
            if (renderer.Materials is [var main, ..] && main.Has(ColorName))
                renderer.Tint = color;
        }
    }

    public void ResetColor() => SetColor(Color.White);

    /// <summary>Gives this body alone another picture.</summary>
    public void SetMatTexture(Texture texture)
    {
        if (Go.Missing() || Renderers is not [{ Materials: [var main, .. var others] } first, ..]
            || main.GetTexture(MainTexture) == texture)
            return;

        var own = new Material(main);
        own.Set(MainTexture, texture);
        first.Materials = [own, .. others];
    }
}

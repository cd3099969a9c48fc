using Engine;

namespace Zell.Character;

/// <summary>A bag on somebody's back.</summary>
public sealed class BagpackModel : CharacterSubItem
{
    public BagpackModel(SceneObject go, string path, int quality)
        : base(go, path, 0, go.GetAllBelow<MeshRenderer>()) => Refresh(quality);

    public bool IsShow { get; private set; } = true;

    public override void Show(bool bShow)
    {
        IsShow = bShow;
        base.Show(bShow);
    }
}

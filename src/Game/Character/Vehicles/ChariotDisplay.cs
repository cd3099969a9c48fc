using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A vehicle in a panel. One that isn't built shows the parts that it would come with.</summary>
public sealed class ChariotDisplay : FittedChariot
{
    readonly Dictionary<int, ChariotPartDisplay> Parts = [];

    public override void RegisterToSceneMgr()
    {
        mnSceneSrl = SceneUnitContainer.RegisterModel(this);
        Property.LinkUnit(mnSceneSrl);
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        RefreshParts();
    }

    /// <summary>Shows what is fitted now.</summary>
    public void RefreshParts()
    {
        if (SlotRoot is null)
            return;

        Property.PartsLst.ForEach(LoadPart);
        if (Property.PartsLst.Count > 0)
            return;

        foreach (var (position, partId) in Property.Data.GetDefaultPart())
            LoadPart(position, partId);
    }

    public override void UnLoadPart(int slot)
    {
        base.UnLoadPart(slot);
        if (!Parts.Remove(slot, out var part))
            return;

        part.DestroySelf();
        ReferencePool.Release(part);
    }

    protected override void BindBone(PartsLoadParam param, SceneObject model) =>
        (Parts[param.ReqSlot] = ReferencePool.Acquire<ChariotPartDisplay>()).Init(param, model, SlotRoot);
}

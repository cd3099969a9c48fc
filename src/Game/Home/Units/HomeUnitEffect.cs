using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A bench that shows its work or its goods; a postbox or a board that shows that there is something to read.</summary>
public sealed class HomeUnitEffect : HomeUnit
{
    const int MostSlots = 20;

    /// <summary>The part of a model that shows its fire while there is no work.</summary>
    const string Embers = "Embers";

    readonly SceneObject?[] mPlantSlots = new SceneObject?[MostSlots];
    SceneObject? mProductingEffect;
    SceneObject? embers;

    public override void UpdateState()
    {
        var isOwn = NetData.Instance.HomeData is { IsMyHome: true };
        if (Building is NetHomeBuildProduction bench)
            UpdateProduction(bench);
        else if (Building is NetHomeBuildMail && isOwn && NetData.Instance.Mails is { } mails)
            mProductingEffect?.SetActive(mails.UnreadCount > 0);
        else if (Building is NetHomeBuildBoard board && isOwn)
            mProductingEffect?.SetActive(board.HasNewMsg);
    }

    /// <summary>Goods come with the number of their slot.</summary>
    public override void OnEffectLoaded(SceneObject? template, object? param)
    {
        base.OnEffectLoaded(template, param);
        if (param is not int number || template.Missing())
            return;

        if (mPlantSlots.ElementAtOrDefault(number) is { } slot)
        {
            Empty(slot);
            Tools.LinkToParent(template, slot, true);
        }
        else
        {
            template.DestroyNow();
        }
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        mProductingEffect = model.Children.FirstOrDefault(part => NameHas(part, ProductingEffectPrefix));
        embers = model.Find(Embers);
        foreach (var part in model.Children)
        {
            if (NameHas(part, "plant") && SlotNumber(part.Name) is >= 0 and < MostSlots and var number)
                mPlantSlots[number] = part;
        }
    }

    static void Empty(SceneObject? slot)
    {
        while (slot?.ChildCount > 0)
            slot[0].DestroyNow();
    }

    void UpdateProduction(NetHomeBuildProduction bench)
    {
        PlayStopSound(bench.Producting);
        embers?.SetActive(!bench.Producting && bench.IsLit);
        if (mProductingEffect is not null)
        {
            mProductingEffect.SetActive(bench.Producting && !bench.IsPutOut);
            return;
        }

        Array.ForEach(mPlantSlots, Empty);
        var next = Lay(bench.DoneItemModelPath, bench.DoneItems.FirstOrDefault()?.ItemCount ?? 0, 0);
        if (bench is { NeedItemBox: { } box, CurRecipe: { Raw: var row } recipe })
            Lay(row.sProductingModel, (row.iShowItem == 0 ? recipe.lNeedItem : [row.iShowItem]).Sum(box.GetUsableItemCount), next);
    }

    /// <summary>Asks for goods for the slots from one on, and tells the first that stays free.</summary>
    int Lay(string path, int count, int slot)
    {
        for (var i = 0; path != "" && i < count && mPlantSlots.ElementAtOrDefault(slot) is not null; i++)
            ResourceManager.Instance.LoadInstance(new EffectLoadReq(path, Srl, slot++));
        return slot;
    }
}

/*
 * Joins a body with the pieces worn on it, keyed by slot, and keeps their detail, visibility,
 * colours and skin masks in step. AttachSubModel puts a piece in its slot and makes it follow the
 * body's animator; RemoveSubItem takes it off. Both have the masks worked out anew when the slot
 * covers skin. The hair colour is kept here, so a head piece or beard that comes later is dyed on
 * arrival. DestroySelf undoes this before the model goes back to the pool.
 */
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A human body with the pieces that it wears, which follow its bones.</summary>
public sealed partial class PlayerBodyEquipModel : BodyEquipModel
{
    /// <summary>Where the beard is worn that shows under a hat, beside the places for things.</summary>
    public const int Beard = 100;

    /// <summary>Colours nearer than this are the same.</summary>
    const float SameColor = 1e-10f;

    readonly Dictionary<int, BodyEquipModel> mSubItems = [];
    readonly bool mbDrawObstacle;
    readonly int mRoleType;

    public PlayerBodyEquipModel(
        SceneObject go, string path, bool drawObstacle, int quality, int itemId, int roleType = LocalData.RoleType_Boy)
        : base(go, path, quality, itemId)
    {
        mbDrawObstacle = drawObstacle;
        mRoleType = roleType;
        if (drawObstacle)
            AttachObstacleMat(PathDef.CharacterObstacleMat);
    }

    public Color HairColor { get; private set; } = Color.White;

    public Color BodyColor { get; private set; } = Color.White;

    public void SetHairColor(Color color)
    {
        if (IsSame(HairColor, color))
            return;

        HairColor = color;
        // A boy's body may have its own hair as a material, which is then dyed instead of the head
        // piece. In all other cases the head piece takes the colour.
        if (mRoleType != LocalData.RoleType_Boy || !ColorOwnHair(color))
            mSubItems.GetValueOrDefault(NetEquipmentSlot.head)?.SetColor(color);
        mSubItems.GetValueOrDefault(Beard)?.SetColor(color);
    }

    public void SetBodyColor(Color color)
    {
        if (IsSame(BodyColor, color))
            return;

        BodyColor = color;
        SetColor(color);
    }

    /// <summary>Takes the dye off skin and hair.</summary>
    public void ResetColors()
    {
        ResetColor();
        if (mRoleType == LocalData.RoleType_Boy && !IsSame(HairColor, Color.White))
            ColorOwnHair(Color.White);
        mSubItems.GetValueOrDefault(NetEquipmentSlot.head)?.ResetColor();
        mSubItems.GetValueOrDefault(Beard)?.ResetColor();
    }

    /// <summary>The path of what is shown at a place: the body's own where nothing is worn.</summary>
    public string GetPath(int slot) => mSubItems.TryGetValue(slot, out var part) ? part.ResPath : ResPath;

    public bool Wears(int slot) => mSubItems.ContainsKey(slot);

    public void RemoveSubItem(int slot)
    {
        if (mSubItems.Remove(slot, out var part))
            part.DestroySelf();
        // The masks of the pieces still worn are cut from the whole texture again, so skin under
        // the removed piece comes back.
        if (CoversSkin(slot))
            ApplyModelMasks();
    }

    public override void AttachSubModel(SceneObject go, int subId, string path, int itemId)
    {
        mSubItems.GetValueOrDefault(subId)?.DestroySelf();
        Tools.LinkToParent(go, Go);
        var part = mSubItems[subId] = new BodyEquipModel(go, path, mQuality, itemId);
        var body = Go?.GetBelow<Animator>();
        foreach (var renderer in part.Renderers)
            ((SkinnedRenderer)renderer).Follow(body);
        // The piece noted its materials when it was built, so the obstacle material isn't among
        // those it gets back on recycling.
        if (mbDrawObstacle)
            part.AttachObstacleMat(PathDef.CharacterObstacleMat);
        if (subId is NetEquipmentSlot.head or Beard)
            part.SetColor(HairColor);
        if (CoversSkin(subId))
            ApplyModelMasks();
    }

    public override bool IsFullyLoaded(ICProperty property)
    {
        if (!base.IsFullyLoaded(property))
            return false;

        // An empty path asks for nothing in that slot, and a property that isn't a player's needs
        // only the body. The beard isn't waited for.
        return property is not PlayerProperty player
            || Wears(NetEquipmentSlot.head, player.HeadPath)
            && Wears(NetEquipmentSlot.leg, player.LegPath)
            && Wears(NetEquipmentSlot.torso, player.ClothePath)
            && Wears(NetEquipmentSlot.feet, player.FeetPath);
    }

    public override void Refresh(int quality)
    {
        base.Refresh(quality);
        foreach (var part in mSubItems.Values)
            part.Refresh(quality);
    }

    public override void Show(bool bShow)
    {
        base.Show(bShow);
        foreach (var part in mSubItems.Values)
            part.Show(bShow);
    }

    public override void DestroySelf()
    {
        // The whole texture can only be put back while the model is held, so the base class, which
        // lets go of it, comes last.
        ResetMasks();
        ResetColors();
        foreach (var part in mSubItems.Values)
            part.DestroySelf();
        mSubItems.Clear();
        base.DestroySelf();
    }

    /// <summary>
    /// The distance is squared: a step of 1/255 in one channel gives about 0.000015, far above the
    /// limit, and counts as another colour.
    /// </summary>
    static bool IsSame(Color a, Color b) => Vector4.DistanceSquared((Vector4)a, (Vector4)b) < SameColor;

    /// <summary>Colours the hair of a body that has it as its second material; false when it has none and wears its hair.</summary>
    bool ColorOwnHair(Color color)
    {
        // The obstacle material is added at the end, so on a body with a single material it comes
        // second and must not be taken for hair.
        if (Renderers is not [{ Materials: [var skin, var hair, .. var others] } body, ..] || hair == Obstacle)
            return false;

        body.Materials = [skin, new Material(hair) { Color = color }, .. others];
        return true;
    }

    bool Wears(int slot, string path) => path == "" || mSubItems.GetValueOrDefault(slot)?.ResPath == path;
}

using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class SunLightSwitcher
{
    const string Tint = "_TintColor";

    [ThreadStatic] static Transform? _TCharacterLight;
    [ThreadStatic] static Vector3 _characterLightOffset;

    MeshRenderer? mFakeCookie;
    Color mFakeCookieColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>The lamp that hangs over the player at night.</summary>
    public Light? CharacterLight { get; set; }

    public Vector3 CharacterLightOffset { get; set; } = new(0, 1.5f, 1.5f);

    /// <summary>A plane on the ground that shows the pattern of the lamp's light.</summary>
    public SceneObject? CookiePlane { get; set; }

    /// <summary>Hangs the lamp over a character.</summary>
    public static void LinkCharacterLight(Transform parent)
    {
        if (_TCharacterLight.Missing())
            return;

        _TCharacterLight.Object.SetParent(parent.Object);
        _TCharacterLight.Reset();
        _TCharacterLight.LocalPosition = _characterLightOffset;
    }

    /// <summary>Takes the lamp off its character before that one goes.</summary>
    public static void DettachCharacterLight() => _TCharacterLight.OrNull()?.Object.SetParent(null, true);

    void TakeLamp()
    {
        if (CharacterLight.Missing())
            return;

        _TCharacterLight = CharacterLight.Transform;
        _characterLightOffset = CharacterLightOffset;
        // Where a plane shows the light on the ground, the lamp itself leaves the ground out.
        if (CookiePlane.Exists())
            CharacterLight.Mask &= ~(1 << Layers.Terrain);
    }

    void TakeCookie()
    {
        if (CookiePlane.Missing())
            return;

        mFakeCookie = CookiePlane.Get<MeshRenderer>();
        if (mFakeCookie?.Materials is [{ } material, ..])
            mFakeCookieColor = material.GetColor(Tint);
        if (CookiePlane.Get<MeshCollider>() is { } collider)
            collider.IsTrigger = true;
    }

    void TintCookie(float strength)
    {
        if (mFakeCookie.OrNull()?.Materials is [{ } material, ..])
            material.Set(Tint, (Vector4)mFakeCookieColor * strength);
    }
}

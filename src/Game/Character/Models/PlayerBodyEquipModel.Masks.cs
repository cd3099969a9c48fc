using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Cuts the skin that clothes cover out of the body's texture, so that it doesn't show through them.</summary>
partial class PlayerBodyEquipModel
{
    Texture? mBodyTexture;

    /// <summary>This body's own copy of its texture, with the holes.</summary>
    Texture? mBodyRenderTexture;

    static bool CoversSkin(int slot) => slot is NetEquipmentSlot.torso or NetEquipmentSlot.leg;

    static Texture? MaskOf(BodyEquipModel part) =>
        part.ItemId != 0 && LocalData.Instance.Equipment.GetValueOrDefault(part.ItemId) is { sBodyMaskPath: { Length: > 0 } path }
            ? ResourceManager.Instance.UIAsset?.GetMatTexture(path)
            : null;

    /// <summary>Where a mask is black, nothing is left of the skin.</summary>
    static void Cut(byte[] skin, int width, int height, Texture mask)
    {
        for (var i = 0; mask.Pixels is { } pixels && i < width * height; i++)
        {
            var at = i / width * mask.Height / height * mask.Width + i % width * mask.Width / width;
            skin[i * 4 + 3] = (byte)(skin[i * 4 + 3] * pixels[at * 4] / byte.MaxValue);
        }
    }

    void ApplyModelMasks()
    {
        Texture[] masks = [.. mSubItems.Values.Select(MaskOf).OfType<Texture>()];
        // Most bodies are coloured corner by corner, and need no texture as long as they wear no mask.
        if (masks.Length == 0 && mBodyRenderTexture is null)
            return;

        InitializeBodyMask();
        if (mBodyTexture?.Pixels?.ToArray() is not { } skin)
        {
            MyLog.LogError("mainTexture null");
            return;
        }

        foreach (var mask in masks)
            Cut(skin, mBodyTexture.Width, mBodyTexture.Height, mask);
        mBodyRenderTexture!.Replace(skin);
        SetMatTexture(mBodyRenderTexture);
    }

    void InitializeBodyMask()
    {
        mBodyTexture ??= Renderers is [{ Materials: [var main, ..] }, ..] ? main.GetTexture(MainTexture) : null;
        if (mBodyTexture is { } whole)
            mBodyRenderTexture ??= new Texture(whole.Width, whole.Height, null) { Name = whole.Name };
    }

    void ResetMasks()
    {
        if (mBodyTexture is { } whole)
            SetMatTexture(whole);
        mBodyRenderTexture?.Unload();
        mBodyRenderTexture = null;
    }
}

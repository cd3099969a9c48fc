using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Brings textures to the drawing device when they are first drawn and whenever their pixels change.</summary>
public sealed class TextureStore : IDisposable
{
    readonly Texture white = new(1, 1, [255, 255, 255, 255]);

    /// <summary>Puts a texture into one of the device's slots; white stands in for one that is missing.</summary>
    public void Use(Texture? texture, int slot = 0)
    {
        // The slot comes first: sending new pixels empties whichever slot is active.
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(Find(texture.Missing() ? white : texture));
    }

    /// <summary>The device's number for a texture, whose pixels it then has.</summary>
    public uint Find(Texture texture)
    {
        if (texture.DeviceData is DeviceTexture known)
        {
            if (known.Version != texture.Version)
                Update(texture, known);
            return known.Id;
        }

        var made = new DeviceTexture(Load(texture)) { Version = texture.Version };
        texture.DeviceData = made;
        return made.Id;
    }

    public void Dispose() => white.Unload();

    internal static unsafe uint Load(Texture texture)
    {
        uint id;
        fixed (byte* pixels = texture.Pixels)
            id = Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        if (texture.Packed is { } packed)
            Send(packed, id, texture.Width, texture.Height);
        var wrap = texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return id;
    }

    static unsafe void Send(PackedPixels packed, uint id, int width, int height)
    {
        var buffer = new byte[packed.BandSize];
        for (var row = 0; row < height; row += PackedPixels.BandHeight)
        {
            var count = Math.Min(PackedPixels.BandHeight, height - row);
            fixed (byte* band = packed.Unpack(row, buffer))
                Rlgl.UpdateTexture(id, 0, row, width, count, PixelFormat.UncompressedR8G8B8A8, band);
        }
    }

    static unsafe void Update(Texture texture, DeviceTexture known)
    {
        fixed (byte* pixels = texture.Pixels)
        {
            if (pixels != null)
                Rlgl.UpdateTexture(known.Id, 0, 0, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, pixels);
        }

        known.Version = texture.Version;
    }
}

using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A number in the world that faces the camera, rises and fades. It is free again when it has switched itself off.</summary>
public sealed class FloatingGUI : Component
{
    public const float FontSize = 3;
    public const float NumGapPixel = -2;
    public const float MoveupDistance = 0.7f;
    public const float MoveupTime = 1;

    const string Glyphs = "Coder/FloatText/damage_number";
    const int GlyphsSize = 512;
    const string Alpha = "_Alpha";

    /// <summary>Over all smoke and water.</summary>
    const int mnDefaultRenderQueue = 4000;

    MeshRenderer? mMeshRenderer;
    Material? mMat;
    bool mFading;
    double mFadingStartTime;
    float mFadingSpeed;
    float mCurAlpha;
    bool mEasing;
    float mEaseDistance;
    float mEaseTime;
    float mEaseDuration;
    float mEaseStartPosition;
    ICharacterUnit? mOwner;
    Vector3 mOwnerPosition;

    public enum FontStyle
    {
        White = 0,
        Red = 1,
        Yellow = 2,
        Green = 3,
        Bio = 4,
    }

    public FontStyle textStyle { get; set; }

    /// <summary>The pictures that a number is made of, from left to right. Those that the sheet lacks are left out.</summary>
    public static List<SpriteImage> SpritesOf(string text, string prefix, FontStyle style)
    {
        string[] signs = prefix switch
        {
            "exp+" => ["exp", "plus"],
            "+" => ["plus"],
            "bio-" => ["minus"],
            _ => [],
        };
        var names = signs.Concat(text.Select(digit => $"{style}{digit}".ToLowerInvariant()));
        return [.. names.Select(name => ResourceManager.Instance.UIAsset?.GetSpriteRes(Glyphs, $"number_{name}")).OfType<SpriteImage>()];
    }

    /// <summary>A row of pictures around the origin, as large as the part of their sheet that they take.</summary>
    public static Mesh _GenFontMesh(List<SpriteImage> sprites, float texSize, float pixelGap, string meshName)
    {
        List<Vertex> corners = [];
        var pen = -sprites.Sum(sprite => sprite.Width) / 2f;
        foreach (var sprite in sprites)
        {
            pen += pixelGap;
            Vertex a = Corner(0, 0), b = Corner(0, 1), c = Corner(1, 1), d = Corner(1, 0);
            corners.AddRange(a, b, c, a, c, d);
            pen += sprite.Width;

            Vertex Corner(int right, int up) => Vertex.Textured(
                new Vector3(pen + right * sprite.Width, (up - 0.5f) * sprite.Height, 0) / texSize,
                (sprite.X + right * sprite.Width) / texSize,
                (sprite.Y + (1 - up) * sprite.Height) / texSize,
                Color.White);
        }

        return new Mesh([.. corners]) { Name = meshName };
    }

    /// <summary>Shows a number. Those over friends lie above the others.</summary>
    public void AddString(string text, string prefix, float pixelGap, bool friendly)
    {
        if (mMeshRenderer is null)
        {
            mMeshRenderer = Object.Add<MeshRenderer>();
            mMeshRenderer.CastsShadow = false;
            mMat = BuiltIn.Load<Material>(PathDef.CoderGroup.damage_float_mat) is { } template ? new Material(template) : null;
            mMeshRenderer.Materials = mMat is null ? [] : [mMat];
        }

        if (mMat is null)
            return;

        (mMeshRenderer.Mesh, var sheet) = World.Current.Get<Shapes>().Of(text, prefix, textStyle, pixelGap);
        mMat.Queue = mnDefaultRenderQueue + (friendly ? 1 : 0);
        mMat.Set("_MainTex", sheet);
        UpdateAlpha(1);
    }

    public void EaseOutSineUp(float distance, float duration)
    {
        mEasing = true;
        mEaseTime = 0;
        mEaseDistance = distance;
        mEaseDuration = duration;
        mEaseStartPosition = Transform.LocalPosition.Y;
    }

    public void Fade(float startDelay, float duration)
    {
        mFading = true;
        mCurAlpha = 1;
        mFadingStartTime = Time.Now + startDelay;
        mFadingSpeed = 1 / duration;
    }

    /// <summary>Keeps the number beside somebody who is thrown back, or walks.</summary>
    public void GoWith(ICharacterUnit? owner)
    {
        mOwner = owner;
        mOwnerPosition = owner?.Position ?? default;
    }

    public void UpdateAlpha(float alpha) => mMat?.Set(Alpha, alpha);

    public void ShowDamageComplete()
    {
        Object.SetActive(false);
        mOwner = null;
        UpdateAlpha(1);
    }

    /// <summary>Runs late, so that a number faces the camera in the very frame in which it appears.</summary>
    protected override void OnLateFrame()
    {
        if (Camera.Main is { } camera)
            Transform.Rotation = camera.Transform.Rotation;
        if (mFading && Time.Now > mFadingStartTime)
        {
            mCurAlpha = MathF.Max(mCurAlpha - mFadingSpeed * Time.Delta, 0);
            UpdateAlpha(mCurAlpha);
            mFading = mCurAlpha > 0;
        }

        FollowOwner();
        if (!mEasing)
            return;

        Transform.LocalPosition =
            Transform.LocalPosition with { Y = Tools.EaseOutSine(mEaseTime, mEaseStartPosition, mEaseDistance, mEaseDuration) };
        mEaseTime += Time.Delta;
        mEasing = mEaseTime < mEaseDuration;
        if (!mEasing)
            ShowDamageComplete();
    }

    void FollowOwner()
    {
        if (mOwner is null)
            return;

        var way = mOwner.Position - mOwnerPosition;
        Transform.Position += way with { Y = 0 };
        mOwnerPosition = mOwner.Position;
    }

    /// <summary>
    /// The meshes of the numbers shown lately. A fight shows the same few over and over, so each is built and uploaded once.
    /// </summary>
    sealed class Shapes
    {
        const int Most = 256;

        readonly Dictionary<(string, string, FontStyle, float), (Mesh, Texture)> known = [];

        public (Mesh? Mesh, Texture? Sheet) Of(string text, string prefix, FontStyle style, float gap)
        {
            if (known.TryGetValue((text, prefix, style, gap), out var shape))
                return shape;
            if (SpritesOf(text, prefix, style) is not [var first, ..] sprites)
                return default;

            if (known.Count == Most)
                known.Clear();
            return known[(text, prefix, style, gap)] = (_GenFontMesh(sprites, GlyphsSize, gap, "fontMesh"), first.Texture);
        }
    }
}

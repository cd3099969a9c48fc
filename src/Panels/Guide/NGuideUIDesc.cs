using System.Numerics;
using System.Text.RegularExpressions;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// A text of the guide over the screen, which is darkened while the player stands, and in which one place can stay bright. A key that it teaches closes it and does its work.
/// </summary>
public sealed partial class NGuideUIDesc : NGuideUIPrefab
{
    /// <summary>The text that points at the player's home on the world map.</summary>
    const int PlaceDesc = 103;

    /// <summary>What the player may go on with as soon as he could have read it all: the thing at hand, and every panel.</summary>
    static readonly Key[] goOn = [Key.E, Key.B, Key.N, Key.J, Key.V, Key.M, Key.H, Key.Tab];

    static readonly Vector3 StaminaOffset = new(208, -60, 0);
    static readonly Vector3 ArrowOffset = new(0, -150, 0);

    /// <summary>How much of the shade comes or goes in a second.</summary>
    const float Shading = 4;

    /// <summary>Seconds for which a key or the button is held by somebody who has read the whole text.</summary>
    const double Patience = 0.7;

    /// <summary>Seconds in which a click was still meant for what the text has just covered.</summary>
    const double Reaction = 1.5;

    /// <summary>Letters that a quick reader takes in within a second.</summary>
    const int ReadingSpeed = 30;

    readonly CSVUIGuideDesc mData;
    readonly HashSet<Key> taught;
    readonly double shownAt = Time.Now;
    readonly SceneObject root;
    readonly Typewriter mTyping;
    readonly Sprite mArrow;
    readonly Sprite mFocus;
    readonly Picture mMask;
    readonly Color darkness;
    readonly TweenAlpha mCompleteTween;

    /// <summary>The player holds the key or the button that turns the page.</summary>
    bool isPressed;

    /// <summary>When he last didn't, or the text was still being written.</summary>
    double heldSince = Time.Now;

    public NGuideUIDesc(SceneObject uiroot, string path, CSVUIGuideDesc uiDesc) : base(uiroot, path)
    {
        mData = uiDesc;
        root = myRoot ?? new SceneObject(path, uiroot);
        mCompleteTween = root.Find<TweenAlpha>("");
        mCompleteTween.Enabled = false;
        mCompleteTween.Finished.Add(OnCompelte);
        root.Find<Sprite>("Container/icon").Picture = ResourceManager.Instance.UIAsset?.GetSprite(uiDesc.sIconPath);
        root.Find<Label>("Container/Label").Text = uiDesc.sGuideDesc;
        mTyping = root.Find<Typewriter>("Container/Label");
        mTyping.Restart();
        root.Find<Label>("Label").Text = LocalData.Instance.GetString("txt_GuideDesc_Label");
        mMask = root.Find<Picture>("Texture");
        darkness = mMask.Color;
        var mask = root.Find<Button>("mask");
        mask.Clicked = OnBgClicked;
        mask.Pressed = state => isPressed = state;
        var way = mask.Object.Add<GivesWay>();
        taught = KeysIn(uiDesc.sGuideDesc);
        var keys = new HashSet<Key>(taught);
        way.Keys = keys;
        mTyping.Finished = () => keys.UnionWith(goOn);
        way.LetsWalk = true;
        way.Leave = GoOn;
        mArrow = root.Find<Sprite>("arrow");
        mFocus = root.Find<Sprite>("focus");
        mMask.Material = new Material("Hole");
        SetHole(new Vector2(0.5f), Vector2.Zero);

        var anchor = uiDesc is { iShowFocus: <= 0, iShowArrow: <= 0 } ? null
            : uiDesc.iDescID == PlaceDesc ? ShowGuideWithWorldPos(uiroot)
            : ShowGuideWithUIPos(uiroot);
        mArrow.Object.SetActive(anchor is not null && uiDesc.iShowArrow > 0);
        mFocus.Object.SetActive(anchor is not null && uiDesc.iShowFocus > 0);
        if (anchor is { } place)
            PointAt(place);
    }

    public bool IsCompelte { get; private set; }

    /// <summary>The player has gone on with something else before he can have read it.</summary>
    public bool IsUnread { get; private set; }

    /// <summary>The box fades, and then removes itself.</summary>
    public override void Destroy()
    {
        if (IsCompelte)
            return;

        IsCompelte = true;
        mCompleteTween.PlayForward();
    }

    /// <summary>Whoever walks on under the text sees where he goes.</summary>
    public void Shade(bool isDark)
    {
        var step = darkness.A * Shading * Time.Delta;
        mMask.Color = mMask.Color with { A = Math.Clamp(mMask.Color.A + (isDark ? step : -step), 0, darkness.A) };
    }

    /// <summary>
    /// Whoever holds on means what he is told to hold it for, or has been at it when the text came. It goes, and from then on he is heeded.
    /// </summary>
    public void HeedHeld()
    {
        if (mTyping.IsWriting || !(isPressed || Input.Current.IsHeld(Key.Space)))
            heldSince = Time.Now;
        else if (Time.Now - heldSince > Patience)
            MakeWay();
    }

    /// <summary>Keys stand out by their colour, as some other words do. The space bar turns the pages themselves.</summary>
    static HashSet<Key> KeysIn(string text)
    {
        var keys = new HashSet<Key>();
        foreach (Match word in ColouredWord().Matches(text))
        {
            if (Enum.TryParse<Key>(word.Groups[1].ValueSpan, out var key) && key != Key.Space)
                keys.Add(key);
        }

        return keys;
    }

    [GeneratedRegex(@"\[\w{6}\]([A-Za-z]+)\[-\]")]
    private static partial Regex ColouredWord();

    static Vector3? ShowGuideWithUIPos(SceneObject uiroot) =>
        uiroot.Find("MapPanel(Clone)/LeftTop")?.Transform.LocalPosition + StaminaOffset;

    Vector3? ShowGuideWithWorldPos(SceneObject uiroot) =>
        MainMapSceneContainer.UnitOf(KnownIds.MapConfig.Home) is { } place && uiroot.GetBelow<Camera>() is { } camera
            ? root.Transform.ToLocal(camera.FromScreen(place.ScreenPos with { Z = 0 })) with { Z = 0 }
            : null;

    void PointAt(Vector3 anchor)
    {
        var size = mData.fArrFocusSize;
        var window = mData.fArrWindowSize;
        mArrow.Transform.LocalPosition = anchor + ArrowOffset;
        mArrow.Transform.LocalRotation =
            Quaternion.CreateFromAxisAngle(Vector3.UnitZ, mData.fArrArrowPos.ElementAtOrDefault(2) * Rotation.ToRadians);
        mFocus.Transform.LocalPosition = anchor;
        mFocus.Size = new Vector2(MathF.Ceiling(size.ElementAtOrDefault(2)), MathF.Ceiling(size.ElementAtOrDefault(3)));
        if (window is [var left, var right, var up, var down, ..])
            SetHole(anchor.AsVector2() / mMask.Size + new Vector2(0.5f), new Vector2(right - left, up - down) / 2);
    }

    /// <summary>In parts of the mask, from its lower left corner.</summary>
    void SetHole(Vector2 middle, Vector2 half)
    {
        var material = mMask.Material!;
        material.Set("_Hole_left", middle.X - half.X);
        material.Set("_Hole_right", middle.X + half.X);
        material.Set("_Hole_up", middle.Y + half.Y);
        material.Set("_Hole_down", middle.Y - half.Y);
    }

    void OnBgClicked()
    {
        if (mTyping.IsWriting)
            mTyping.Finish();
        else if (Time.Now - shownAt > Reaction)
            Finish();
    }

    void Finish()
    {
        if (IsCompelte)
            return;

        NetData.Instance.GuideInfo?.OnUIDescDone();
        Destroy();
    }

    /// <summary>Whoever was about to open something when the text came reads it later. What the story says belongs to its moment.</summary>
    void GoOn()
    {
        IsUnread = !IsCompelte && Time.Now - shownAt < (double)mData.sGuideDesc.Length / ReadingSpeed
            && !taught.Any(static key => Input.Current.WentDown(key))
            && NetData.Instance.GuideInfo?.GuideType != NetGuideInfo.EGuideType.Narrate;
        if (IsUnread)
            Destroy();
        MakeWay();
    }

    /// <summary>What fades no longer lies in the way.</summary>
    void MakeWay()
    {
        Finish();
        root.Find("mask")!.SetActive(false);
    }

    void OnCompelte() => root.Destroy();
}

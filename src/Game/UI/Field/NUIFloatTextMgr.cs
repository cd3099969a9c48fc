using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Scene;
using static Zell.Messages.UIFloatTextMsg;

namespace Zell.UI;

/// <summary>Lets numbers rise over who is hurt or healed. A burst is spread over frames, and what exceeds the pool is dropped.</summary>
public sealed class NUIFloatTextMgr : INUICtrlMsg
{
    const int MadeAhead = 8;
    const int _max_obj_count = 50;
    const float _base_font_scale = 32;
    const int MillisecondsPerFrame = 2;
    const float FadeDelay = 0.5f;
    const float FadeTime = 0.3f;

    /// <summary>
    /// How far a number keeps beside the middle of its unit, in widths of the body and in metres, so that it doesn't touch a body that tips
    /// over.
    /// </summary>
    const float Widths = 1.1f, Aside = 0.3f;

    /// <summary>Metres by which it keeps below the name and the bar, which would cover it.</summary>
    const float Below = 1.15f;

    /// <summary>The width of the thinnest body.</summary>
    const float LeastWidth = 0.6f;

    const float SneakScale = 1.4f;

    [ThreadStatic] static Queue<FloatingGUI>? pool;
    [ThreadStatic] static SceneObject? mGroupRoot;

    readonly Queue<UIFloatTextMsg?> mRequests = [];
    readonly Stopwatch mWatch = new();

    public NUIFloatTextMgr()
    {
        if (mGroupRoot.Missing())
            InitPool();
    }

    /// <summary>The one that was handed out longest ago comes first.</summary>
    static Queue<FloatingGUI> mlObjPool => pool ??= [];

    public static void InitPool()
    {
        ClearPool();
        mGroupRoot = new SceneObject("TextGroup");
        while (mlObjPool.Count < MadeAhead)
        {
            var text = MakeText();
            text.AddString("0", "", 0, false);
            text.Object.SetActive(false);
        }
    }

    public static void ClearPool()
    {
        while (mlObjPool.TryDequeue(out var text))
            text.OrNull()?.Object.Destroy();
    }

    /// <summary>A number that is free; null when all are in use.</summary>
    public static FloatingGUI? GetNextUnusedText()
    {
        if (!mlObjPool.TryPeek(out var oldest) || oldest.Object.ActiveSelf)
            return mlObjPool.Count < _max_obj_count ? MakeText() : null;

        mlObjPool.Enqueue(mlObjPool.Dequeue());
        return oldest;
    }

    public static void ShowFloatingText(UIFloatTextMsg? request)
    {
        if (request is null || GetNextUnusedText() is not { } text)
            return;

        text.Object.SetActive(true);
        text.Transform.LocalScale = new(request.scaleFactor * FloatingGUI.FontSize * (request.isSneak ? SneakScale : 1));
        (text.textStyle, var prefix) = request.Code switch
        {
            EUITextMsgCode.Healing => (FloatingGUI.FontStyle.Green, "+"),
            EUITextMsgCode.AddExp => (FloatingGUI.FontStyle.Green, "exp+"),
            EUITextMsgCode.Infect => (FloatingGUI.FontStyle.Bio, request.number < 0 ? "bio-" : ""),
            _ when request.isFriendlyDamage => (FloatingGUI.FontStyle.Red, ""),
            _ => (request.isSneak ? FloatingGUI.FontStyle.Yellow : FloatingGUI.FontStyle.White, ""),
        };
        var digits = request.number.ToString(CultureInfo.InvariantCulture).TrimStart('-');
        text.Transform.Position = StartOf(request, digits.Length + Math.Min(1, prefix.Length));
        text.AddString(digits, prefix, FloatingGUI.NumGapPixel, request.isFriendlyDamage);
        text.GoWith(request.owner);
        text.EaseOutSineUp(FloatingGUI.MoveupDistance, FloatingGUI.MoveupTime);
        text.Fade(FadeDelay, FadeTime);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.FloatingText)
            AppendRequest(msg.Data as UIFloatTextMsg);
    }

    public void AppendRequest(UIFloatTextMsg? request) => mRequests.Enqueue(request);

    public void OnUpdate()
    {
        mWatch.Restart();
        while (mRequests.TryDequeue(out var request))
        {
            ShowFloatingText(request);
            if (mWatch.ElapsedMilliseconds > Background.Budget(MillisecondsPerFrame))
                return;
        }
    }

    /// <summary>A number stands on the side of its unit that is away from the fight, so that it is plain whose it is.</summary>
    static Vector3 StartOf(UIFloatTextMsg request, int digits)
    {
        var camera = Camera.Main?.Transform;
        var right = camera?.Right ?? Vector3.UnitX;
        var player = SceneUnitContainer.MainPlayer?.Position ?? default;
        var away = request.isPlayer ? player - NearestFoe(player) : request.position - player;
        var outwards = Vector3.Dot(away, right) > 0 ? right : -right;
        var width = MathF.Max(request.owner?.CProperty?.ColliderSize.X ?? 0, LeastWidth);
        var wanted = request.position + outwards * (width * Widths + Aside) - Vector3.UnitY * Below;
        return NumberRoom.Current.Take(wanted, outwards, camera?.Up ?? Vector3.UnitY, digits);
    }

    /// <summary>Where the nearest living monster stands; the place itself without one.</summary>
    static Vector3 NearestFoe(Vector3 place)
    {
        var nearest = place;
        var least = float.MaxValue;
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is { IsAlive: true, Position: var at } && Vector3.DistanceSquared(at, place) is var distance && distance < least)
            {
                nearest = at;
                least = distance;
            }
        }

        return nearest;
    }

    static FloatingGUI MakeText()
    {
        var text = new SceneObject("damage_number", mGroupRoot).Add<FloatingGUI>();
        text.Transform.LocalScale = new(_base_font_scale);
        mlObjPool.Enqueue(text);
        return text;
    }
}

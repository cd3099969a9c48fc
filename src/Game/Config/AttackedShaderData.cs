using System.Numerics;
using CSV;
using Engine;

namespace Zell.GameData;

/// <summary>The colours of a unit that flashes because it was hit, over the time since the hit.</summary>
public sealed class AttackedShaderData(CSVEvtLightEffect data, Color defaultColor, Color defaultOutLineColor)
{
    readonly ColorKeyFrame[] mNormalAnim = Frames(
        new(defaultColor, defaultOutLineColor, 0),
        data.fArrNormalColor,
        data.fArrNormalOutlineColor,
        data.fNormalFadeTime,
        data.fNormalDuration);

    readonly ColorKeyFrame[] mCriAnim = Frames(
        new(defaultColor, defaultOutLineColor, 0),
        data.fArrCriticalColor,
        data.fArrCriticallOutlineColor,
        data.fCriticalFadeTime,
        data.fCriticalDuration);

    public void GetNormalAnim(float timePast, out Color bodyColor, out Color outline) =>
        Sample(mNormalAnim, timePast, out bodyColor, out outline);

    public void GetCriAnim(float timePast, out Color bodyColor, out Color outline) =>
        Sample(mCriAnim, timePast, out bodyColor, out outline);

    /// <summary>From the unit's own colours to those of the flash, and back at the end.</summary>
    static ColorKeyFrame[] Frames(ColorKeyFrame own, float[] color, float[] outline, float fade, float duration)
    {
        var flash = new ColorKeyFrame(ToColor(color, own.color), ToColor(outline, own.outlineColor), fade);
        return [own, flash, flash with { activeTime = Math.Max(fade, duration - fade) }, own with { activeTime = duration }];
    }

    /// <summary>A colour that the table leaves out doesn't change.</summary>
    static Color ToColor(float[] values, Color own) => values is [var r, var g, var b, ..] ? new(r, g, b) : own;

    /// <summary>The part of the next frame's colour is the seconds since the frame, however long it lasts.</summary>
    static void Sample(ColorKeyFrame[] frames, float time, out Color bodyColor, out Color outline)
    {
        bodyColor = frames[^1].color;
        outline = frames[^1].outlineColor;
        for (var i = 0; i < frames.Length - 1; i++)
        {
            var from = frames[i];
            var to = frames[i + 1];
            if (from.activeTime > time || time >= to.activeTime)
                continue;

            bodyColor = Mix(from.color, to.color, time - from.activeTime);
            outline = Mix(from.outlineColor, to.outlineColor, time - from.activeTime);
            return;
        }
    }

    static Color Mix(Vector4 from, Vector4 to, float part) => (Color)(from * (1 - part) + to * part);

    readonly record struct ColorKeyFrame(Color color, Color outlineColor, float activeTime);
}

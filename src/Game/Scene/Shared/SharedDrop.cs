using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>An item that a server has dropped for everybody. It hops to where it lies.</summary>
public abstract class SharedDrop : SharedThing
{
    /// <summary>Seconds. The curve is read at the share of the hop, so the item is down after four fifths and slides the rest.</summary>
    const float mfDuration = 0.8f;

    const float Rise = 1;

    [NotCopied] Curve? mPopUpCurve;
    double mfPopUpStartTime;
    Vector3 mSrcPos;
    Vector3 mDestPos;

    public List<int> Items { get; } = [];

    /// <summary>Where it fell from.</summary>
    public Vector3 Source => mSrcPos;

    public override float Radius => 2;

    public override Vector3 Place => mDestPos;

    public override bool CanInteract => true;

    public override string ShowUIName() => title;

    /// <summary>What stands over it.</summary>
    protected string title { get; set; } = "";

    protected void Hold(int itemId, Vector3 src, Vector3 dest)
    {
        mSrcPos = src;
        mDestPos = dest;
        Items.Add(itemId);
        title = LocalData.Instance.ItemAll.GetValueOrDefault(itemId)?.sItemName ?? "";
    }

    protected void Hop()
    {
        mPopUpCurve = new Curve(
            new CurveKey(0, mSrcPos.Y, Tools.curve_in_tangent, Tools.curve_in_tangent),
            new CurveKey(mfDuration / 2, mSrcPos.Y + Rise),
            new CurveKey(mfDuration, mDestPos.Y, Tools.curve_out_tangent, Tools.curve_out_tangent));
        mfPopUpStartTime = Time.Now;
    }

    protected virtual void OnLanded()
    {
    }

    protected override void OnFrame()
    {
        if (mPopUpCurve is not { } height)
            return;

        var share = (float)(Time.Now - mfPopUpStartTime) / mfDuration;
        if (share < 1)
        {
            Transform.Position = Vector3.Lerp(mSrcPos, mDestPos, share) with { Y = height.At(share) };
            return;
        }

        Transform.Position = mDestPos;
        mPopUpCurve = null;
        OnLanded();
    }
}

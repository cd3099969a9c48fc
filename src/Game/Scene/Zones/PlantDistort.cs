using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Bends a plant away from the main player who walks into it or out of it.</summary>
[Element("PlantDistort")]
public sealed class PlantDistort : Component, ITriggerListener
{
    const float PeakTime = 0.2f;

    [NotCopied] double mfStartTime;
    [NotCopied] Vector3 mForceDir = Vector3.UnitZ;
    [NotCopied] Material? mMat;
    [NotCopied] bool mbActivate;
    [NotCopied] Curve? mForceCurve;
    [NotCopied] Material[] shared = [];

    /// <summary>The push for each unit of the player's speed.</summary>
    public float DistrotPower { get; set; } = 0.5f;

    /// <summary>The seconds that one bend lasts.</summary>
    public float DampingTime { get; set; } = 2;

    public void OnEntered(Collider other)
    {
        if (other.Object.Tag == "Player")
            AcivateDistort();
    }

    public void OnLeft(Collider other) => OnEntered(other);

    protected override void OnFrame()
    {
        if (!mbActivate || mMat.Missing())
            return;

        var time = (float)(Time.Now - mfStartTime);
        if (time < DampingTime)
            mMat.Set("_Force", new Vector4(mForceDir * mForceCurve!.At(time), 1));
        else
            Rest();
    }

    protected override void OnHidden() => Rest();

    void AcivateDistort()
    {
        if (SceneUnitContainer.MainPlayer is not IMovingObject player)
            return;

        mfStartTime = Time.Now;
        mForceDir = player.Velocity.Normalized();
        var peak = new CurveKey(PeakTime, player.Velocity.Length() * DistrotPower);
        mForceCurve = new Curve(new CurveKey(0, 0), peak, new CurveKey(DampingTime, 0));
        if (!mbActivate)
            TakeOwnMaterial();
        mbActivate = true;
    }

    /// <summary>Only a bent plant has a material of its own, so that all others are drawn together.</summary>
    void TakeOwnMaterial()
    {
        if (Object.Get<MeshRenderer>() is not { Materials: [{ } first, ..] } renderer)
            return;

        shared = renderer.Materials;
        mMat ??= new Material(first);
        renderer.Materials = [mMat, .. shared[1..]];
    }

    void Rest()
    {
        if (!mbActivate)
            return;

        mbActivate = false;
        mMat?.Set("_Force", Vector4.Zero);
        if (Object.Get<MeshRenderer>() is { } renderer && shared.Length > 0)
            renderer.Materials = shared;
    }
}

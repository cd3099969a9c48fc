using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Tips a body away from a hit and lets it swing back, whatever else it does meanwhile.</summary>
public sealed class CharacterLeanPhase : ICharacterPhase
{
    const float Seconds = 0.3f;

    /// <summary>Metres. Broader bodies are heavier, and tip less.</summary>
    const float UsualWidth = 0.8f;

    static readonly Curve degrees = new(new CurveKey(0, 12), new CurveKey(0.05f, 20), new CurveKey(Seconds, 0));

    double startTime = double.MinValue;
    SceneObject? body;
    SceneObject? character;
    Vector3 axis;
    float weight = 1;

    public float Life => (float)Math.Max(0, startTime + Seconds - Time.Now);

    /// <param name="model">What tips; it stands upright otherwise.</param>
    /// <param name="away">Where it tips, as the character sees it.</param>
    /// <param name="width">How broad it is, in metres.</param>
    public void Start(SceneObject model, Vector3 away, float width)
    {
        Tip(0);
        startTime = Time.Now;
        body = model;
        character = model.Parent;
        weight = MathF.Max(width / UsualWidth, 1);
        axis = Vector3.Cross(Vector3.UnitY, away).Normalized();
    }

    public void Update() => Tip(degrees.At(Seconds - Life) / weight);

    public void PhaseEnd() => Tip(0);

    public void DestroyPhase() => Tip(0);

    public void OnDead()
    {
    }

    public void OnAnimEnd()
    {
    }

    /// <summary>The model may have gone to somebody else meanwhile.</summary>
    void Tip(float angle)
    {
        if (body.Exists() && body.Parent == character && axis != Vector3.Zero)
            body.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(axis, angle * Rotation.ToRadians);
    }
}

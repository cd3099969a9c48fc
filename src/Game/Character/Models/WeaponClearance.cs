using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Somebody who stands close to a wall holds his weapon upright, lest it stick out on the other side.</summary>
[StepOrder(900)]
public sealed class WeaponClearance : Component
{
    /// <summary>How often a second a weapon could be raised.</summary>
    const float Pace = 7;

    /// <summary>A weapon that is held up still leans forward a little.</summary>
    const float Lean = 0.15f;

    float length;

    /// <summary>How far it is raised, from 0 to 1.</summary>
    float raised;

    public CharacterCombat? Owner { get; set; }

    protected override void OnStarted()
    {
        foreach (var part in Object.GetAllBelow<MeshRenderer>())
            length = MathF.Max(length, part.Mesh?.Bounds.Max.Z ?? 0);
    }

    protected override void OnLateFrame()
    {
        if (Object.Parent?.Transform is not { } hand || Owner.Missing() || Object.Parent != Owner.WeaponTR?.Object)
            return;

        var isInTheWay = Owner is { IsAlive: true, SkillMgr: not { RunningSkill: not null } } && MeetsWall(hand);
        var before = raised;
        raised = Math.Clamp(raised + (isInTheWay ? Pace : -Pace) * Time.Delta, 0, 1);
        if (raised > 0)
            Transform.Rotation = Quaternion.Slerp(Quaternion.Identity, Rise(hand.Forward), raised) * hand.Rotation;
        else if (before > 0)
            Transform.LocalRotation = Quaternion.Identity;
    }

    static Quaternion Rise(Vector3 forward) => Rotation.Between(forward, Vector3.Normalize(Vector3.UnitY + forward with { Y = 0 } * Lean));

    /// <summary>Looks from the middle of the body to where the tip would be.</summary>
    bool MeetsWall(Transform hand)
    {
        var body = Owner!.Position with { Y = hand.Position.Y };
        var way = (hand.Position + hand.Forward * length - body).HorizonDirection();
        return Physics.Current.Cast(new Ray(body, Vector3.Normalize(way)), out _, way.Length(), GeometryExtensions.Walls);
    }
}

using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Reddens the edge of the picture for a moment where somebody comes from or strikes, as long as the player doesn't strike himself. Whoever fights
/// has him before his eyes.
/// </summary>
sealed class EdgeGlow
{
    const string Template = "UI/MainCity/EdgeGlow";

    /// <summary>Seconds after a blow of his own for which the player fights.</summary>
    const double Engaged = 4;

    readonly Camera? uiCamera;
    readonly SceneObject myRoot;
    readonly Tween fade;
    double shown = Latest;

    public EdgeGlow(SceneObject uiRoot, Camera? uiCamera)
    {
        this.uiCamera = uiCamera;
        myRoot = UIUtiliy.Make(Template, uiRoot);
        fade = myRoot.GetAllBelow<Tween>()[0];
    }

    static double Latest => Math.Max(Danger.Current.LastStart, Danger.Current.LastBlow);

    public void Update(MainPlayerComponent player)
    {
        if (shown == Latest)
            return;

        shown = Latest;
        if (Time.Now - player.LastStroke > Engaged && Danger.FindPursuer(Danger.Reach) is { } mob)
            ShowAt(mob.Position - player.Position);
    }

    /// <param name="way">The way to him over the ground.</param>
    void ShowAt(Vector3 way)
    {
        if (Camera.Main is not { Transform: var eye } || uiCamera.Missing())
            return;

        var ahead = (eye.Forward with { Y = 0 }).Normalized();
        var side = new Vector2(Vector3.Dot(way, eye.Right), Vector3.Dot(way, ahead)).Normalized();
        var edge = side / MathF.Max(Rotation.Smallest, MathF.Max(MathF.Abs(side.X), MathF.Abs(side.Y)));
        myRoot.Transform.Position = uiCamera.FromViewport(new Vector3((edge + Vector2.One) / 2, 0)) with { Z = 0 };
        myRoot.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-side.X, side.Y));
        myRoot.SetActive(true);
        fade.ResetToBeginning();
        fade.PlayForward();
    }
}

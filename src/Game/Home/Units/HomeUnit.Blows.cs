using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class HomeUnit
{
    /// <summary>The part of its hit points up to which a building is about to fall.</summary>
    const float GivingPart = 0.34f;

    /// <summary>Degrees by which a building leans then.</summary>
    const float CrackedLean = 2;
    const float GivingLean = 6;

    const float ShakeTime = 0.4f;

    /// <summary>Metres to each side.</summary>
    const float ShakeWidth = 0.07f;

    const float ShakeSpeed = 50;

    /// <summary>What a building looks like before it falls.</summary>
    static readonly Color battered = new(0.62f, 0.5f, 0.47f);

    /// <summary>What an oil lamp looks like that is out.</summary>
    static readonly Color dark = new(0.3f, 0.28f, 0.3f);

    double shakeEnd;

    /// <summary>When somebody last struck at the building.</summary>
    public double LastBlow { get; private set; } = double.MinValue;

    /// <summary>The building shakes under a blow, which is heard all over the yard.</summary>
    public void ShowBlow()
    {
        LastBlow = Time.Now;
        shakeEnd = Time.Now + ShakeTime;
        PlaceSound.Play(PlaceSound.Pound, Position);
    }

    /// <summary>A building stands whole, cracked or about to fall: it darkens and leans, and a wall shows its cracks and holes.</summary>
    public void ShowDamage()
    {
        if (mLoadedGo.Missing())
            return;

        var left = Building?.Intact ?? 1;
        var tint = left > NetHomeBuild.CrackedPart ? Color.White : Color.Lerp(battered, Color.White, left);
        foreach (var renderer in mLoadedGo!.GetAllBelow<MeshRenderer>())
            renderer.Tint = tint;
        ShowWounds("Cracked", left <= NetHomeBuild.CrackedPart);
        ShowWounds("Giving", left <= GivingPart);
        if (Building is not NetHomeBuildProduction)
            SwitchLamps(left > NetHomeBuild.CrackedPart && Building is not { IsPutOut: true });
        Lean(left > NetHomeBuild.CrackedPart ? 0 : left > GivingPart ? CrackedLean : GivingLean);
    }

    protected virtual void Lean(float degrees) => mLoadedGo!.Transform.LocalRotation = Rotation.Euler(0, 0, degrees);

    /// <summary>A lamp that has been beaten is dark until somebody mends it.</summary>
    void SwitchLamps(bool areLit)
    {
        foreach (var lamp in mLoadedGo!.GetAllBelow<Light>())
            lamp.Enabled = areLit;
        if (areLit || Model.iBuildID != KnownIds.HomeBuildModel.OilLamp)
            return;

        foreach (var renderer in mLoadedGo!.GetAllBelow<MeshRenderer>())
            renderer.Tint = dark;
    }

    /// <summary>Wounds keep their own colour, or nobody would see them at night.</summary>
    void ShowWounds(string name, bool isShown)
    {
        if (Tools.FindTransformContainName(mLoadedGo, name) is not { } wounds)
            return;

        wounds.SetActive(isShown);
        foreach (var renderer in wounds.GetAllBelow<MeshRenderer>())
            renderer.Tint = Color.White;
    }

    void UpdateShake()
    {
        if (shakeEnd == 0 || mLoadedGo.Missing())
            return;

        var left = (float)(shakeEnd - Time.Now);
        if (left <= 0)
            shakeEnd = 0;
        var way = MathF.Sin(left * ShakeSpeed) * MathF.Max(left, 0) / ShakeTime * ShakeWidth;
        mLoadedGo!.Transform.LocalPosition = new Vector3(way, 0, way);
    }
}

using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Sways a tree in the wind while it is seen, in finer steps the nearer it stands.</summary>
[Element("Script_Tree")]
public sealed class Script_Tree : Component
{
    const float CheckInterval = 3;

    static readonly float[] stepOfLevel = [0.025f, 0.05f, 0.1f];

    float updateTreeRotationTimer;
    float checkLODTimer;
    float time;
    int currentLod;
    bool isVisible;
    [NotCopied] LodGroup? lodGroup;

    public float windMultiplier { get; set; } = 1;

    /// <summary>How far the tree leans, in degrees.</summary>
    public float rotationIntensity { get; private set; }

    /// <summary>Radians a second.</summary>
    public float rotationFrequency { get; private set; }

    public float currentTreeRotation { get; private set; }

    /// <summary>Seconds between two steps of the sway.</summary>
    public float updateTreeRotationFrequency { get; private set; } = 0.1f;

    /// <summary>Whether the trunk of a tree stands within so many metres of a place, to each side.</summary>
    public static bool StandsAt(Vector3 place, float reach)
    {
        var touched = new List<Collider>();
        Physics.Current.FindTouching(new Bounds(place, new Vector3(reach)), touched);
        return touched.Exists(static trunk => trunk.Object.GetBelow<Script_Tree>() is not null);
    }

    public void UpdateLOD()
    {
        isVisible = false;
        for (var level = 0; level < LodGroup.Levels; level++)
        {
            if (lodGroup?.IsVisible(level) == true)
            {
                currentLod = level;
                isVisible = true;
            }
        }

        updateTreeRotationFrequency = stepOfLevel[currentLod];
    }

    public void UpdateTree()
    {
        currentTreeRotation = rotationIntensity * MathF.Sin(time * rotationFrequency);
        Transform.LocalRotation = Rotation.Euler(currentTreeRotation, Transform.LocalAngles.Y, currentTreeRotation);
    }

    protected override void OnStarted()
    {
        var random = World.Current.Random;
        rotationIntensity = random.Range(1f, 3f) * windMultiplier;
        rotationFrequency = random.Range(0.5f, 1f) * windMultiplier;
        lodGroup = Object.Get<LodGroup>();
        UpdateLOD();
    }

    protected override void OnFrame()
    {
        var passed = Time.Delta;
        if (isVisible)
            Sway(passed);
        checkLODTimer -= passed;
        if (checkLODTimer > 0)
            return;

        checkLODTimer = CheckInterval;
        UpdateLOD();
    }

    void Sway(float passed)
    {
        time += passed;
        updateTreeRotationTimer -= passed;
        if (updateTreeRotationTimer > 0)
            return;

        updateTreeRotationTimer = updateTreeRotationFrequency;
        UpdateTree();
    }
}

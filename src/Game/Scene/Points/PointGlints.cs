/*
 * Each quarter second starts a new beat, on which the units whose serials fall on it flash.
 * OnStarted fills a ring of hidden effects. OnFrame then takes the units of the shown cells from
 * FarmResUtil, and Flash moves the next effect to each marked one near the player.
 */
using Engine;
using Zell.AssetLoad;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Lets what can be gathered or opened glint now and then while the player is near, each thing at its own moment.</summary>
[Element("PointGlints")]
public sealed class PointGlints : Component
{
    const string Effect = "Effect/E_point_glint";
    const string Marker = "Glint";
    const float Reach = 6;
    const double BeatSeconds = 0.25;

    /// <summary>Each thing glints on one of so many beats.</summary>
    const int Beats = 12;
    const int MostAtOnce = 8;

    [NotCopied] readonly List<FarmResUnit> shown = [];
    [NotCopied] readonly List<ParticleEffect> glints = [];
    int beat;
    int next;

    protected override void OnStarted()
    {
        var template = ResourceManager.Instance.UIAsset?.GetPrefab(Effect);
        while (glints.Count < MostAtOnce && template?.Instantiate(Object).Get<ParticleEffect>() is { } glint)
        {
            glint.Object.SetActive(false);
            glints.Add(glint);
        }
    }

    protected override void OnFrame()
    {
        var now = (int)(Time.Now / BeatSeconds % Beats);
        // Without a player the beat isn't stored, so it is tried again next frame.
        if (now == beat || glints.Count == 0 || SceneUnitContainer.MainPlayer is not { } player)
            return;

        beat = now;
        shown.Clear();
        FarmResUtil.GetShownUnits(shown);
        foreach (var unit in shown)
        {
            // Five and twelve share no factor, so successive serials spread out: 1, 2 and 3 fall
            // on beats 5, 10 and 3.
            if (unit.Srl * 5 % Beats == beat && unit.IsAlive && unit.Position.HorizonDistance(player.Position) < Reach
                && unit.Model?.Find(Marker) is { } place)
                Flash(place);
        }
    }

    void Flash(SceneObject place)
    {
        // With eight effects, a ninth flash on one beat takes over the first one's.
        var glint = glints[next = (next + 1) % glints.Count];
        glint.Transform.Position = place.Transform.Position;
        glint.Object.SetActive(true);
        glint.Play();
    }
}

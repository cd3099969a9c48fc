using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>
/// Lays a sack where a monster has left something: it drops when the body is down. The corpse soon sinks; the sack stays until it is empty. Of
/// somebody great it is a trunk with a lamp on it.
/// </summary>
[Element("LootSacks")]
public sealed class LootSacks : Component
{
    const string Sack = "Model/Drop/sack", Trunk = "Model/Drop/trunk";
    const int FramesBetweenLooks = 10;
    const float Wait = 0.5f;
    const float FallHeight = 0.7f;
    const float FallTime = 0.2f;

    [NotCopied] readonly Dictionary<ResBag, SceneObject> sacks = [];
    [NotCopied] bool hasLooked;

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetweenLooks != 0 || NetData.Instance.FarmMapResource is not { FieldInstanceId: not 0 } map)
            return;

        foreach (var (bag, sack) in sacks)
        {
            if (bag.IsReady && map.GetFarmInMapBox(bag.ResSrl) == bag)
                continue;

            sacks.Remove(bag);
            sack.Destroy();
        }

        foreach (var box in map.mCollectableRes.Values)
        {
            if (box is not ResBag { IsReady: true } bag || sacks.ContainsKey(bag)
                || ResourceManager.Instance.UIAsset?.GetPrefab(bag.IsGreat ? Trunk : Sack)?.Instantiate(Object) is not { } sack)
                continue;

            sack.Transform.Position = GeometryExtensions.OnGround(bag.Center);
            sacks.Add(bag, sack);

            // What lay there when the player came doesn't fall.
            if (hasLooked)
                Drop(sack);
        }

        hasLooked = true;
    }

    static void Drop(SceneObject sack)
    {
        var ground = sack.Transform.LocalPosition;
        var fall = sack.GetOrAdd<TweenPosition>();
        fall.From = ground + Vector3.UnitY * FallHeight;
        fall.To = ground;
        fall.Curve = Curve.EaseIn;
        Begin(fall, FallTime);

        // Until it drops there is nothing to see.
        var growth = sack.GetOrAdd<TweenScale>();
        growth.From = Vector3.Zero;
        growth.To = sack.Transform.LocalScale;
        Begin(growth, FallTime / 2);
    }

    static void Begin(Tween tween, float duration)
    {
        tween.Delay = Wait;
        tween.Duration = duration;
        tween.Sample(0);
        tween.PlayForward();
    }
}

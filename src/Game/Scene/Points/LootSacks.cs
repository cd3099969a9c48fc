using Engine;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Lays a sack where a monster has left something. The corpse soon sinks; the sack stays until it is empty.</summary>
[Element("LootSacks")]
public sealed class LootSacks : Component
{
    const string Model = "Model/Drop/sack";
    const int FramesBetweenLooks = 10;

    [NotCopied] readonly Dictionary<ResBag, SceneObject> sacks = [];

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetweenLooks != 0 || NetData.Instance.FarmMapResource is not { FieldInstanceId: not 0 } map)
            return;

        foreach (var (bag, sack) in sacks)
        {
            if ((!bag.IsReady || map.GetFarmInMapBox(bag.ResSrl) != bag) && sacks.Remove(bag))
                sack.Destroy();
        }

        foreach (var box in map.mCollectableRes.Values)
        {
            if (box is not ResBag { IsReady: true } bag || sacks.ContainsKey(bag)
                || ResourceManager.Instance.UIAsset?.GetPrefab(Model)?.Instantiate(Object) is not { } sack)
                continue;

            sack.Transform.Position = GeometryExtensions.OnGround(bag.Center);
            sacks.Add(bag, sack);
        }
    }
}

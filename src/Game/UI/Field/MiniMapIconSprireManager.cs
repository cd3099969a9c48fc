using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Knows the pictures of the small map's marks by their names, and how large each is shown.</summary>
public sealed class MiniMapIconSprireManager
{
    static readonly Vector3 offScreen = new(2000, 2000, 0);

    readonly List<(string Name, SpriteImage? Picture, Vector2 Size)> IconSpriteList = [];

    public MiniMapIconSprireManager(SceneObject uiRoot)
    {
        var myRoot = UIUtiliy.Make(PathDef.MiniMapIconPre, uiRoot);
        myRoot.Transform.LocalPosition = offScreen;
        foreach (var sprite in myRoot.GetAllBelow<Sprite>())
        {
            if (sprite.Picture is null)
                MyLog.Log($"MiniMapIconPre的子物体的sprite为null ： {sprite.Name}");
            if (IconSpriteList.Exists(known => known.Picture == sprite.Picture))
                MyLog.Log("MiniMapIconPre的子物体有重复的sprite");
            else
                IconSpriteList.Add((sprite.Image[(sprite.Image.LastIndexOf('/') + 1)..], sprite.Picture, sprite.Size));
        }
    }

    public SpriteImage? GetSpriteFromName(string tarName) => GetSpriteFromName(tarName, out _);

    public SpriteImage? GetSpriteFromName(string tarName, out Vector2 size)
    {
        foreach (var known in IconSpriteList)
        {
            size = known.Size;
            if (known.Picture is not null && known.Name == tarName)
                return known.Picture;
        }

        MyLog.Log($"找不到这个sprite ：{tarName}");
        size = default;
        return null;
    }
}

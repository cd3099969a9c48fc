using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows a member of a team in a small square picture.</summary>
public sealed class Camera_Common3DUICtrl : ModelView
{
    static readonly Vector3 Place = new(0, -1, 5);

    public void OpenSelf(int size, int index)
    {
        Open(PathDef.CommonGroup.Camera_Common3DUI, "ObjTrans", size, size, index * -Distance);
        SwitchLightOff();
    }

    public void ResetPlayer(NetCharacterInfo? info)
    {
        ClearStage();
        if (info is null)
            return;

        Put(CharacterSpawner.SpawnUIDisplayPlayer(info, default, Quaternion.Identity, Layer));
        _ObjTrans?.LocalPosition = Place;
    }
}

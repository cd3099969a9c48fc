using System.Numerics;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows a player, a hero or a vehicle in a panel. A drag turns the figure round.</summary>
public sealed class Camera_3DUICtrl : ModelView, INUICtrlMsg
{
    /// <summary>Half the height of a vehicle's picture, and the length at which every vehicle is shown in it, also with a plough before it.</summary>
    const float ChariotView = 2.2f, ChariotLength = 3.25f, PloughedLength = 2.7f;

    ChariotDisplay? _ChariotModel;

    /// <param name="offSet">Keeps views apart that are open together.</param>
    public void OpenSelf(int offSet, int width, int height) =>
        Open(PathDef.CommonGroup.Camera3DModel, "CharacterInBag", width, height, offSet - Distance);

    /// <summary>Shows somebody else; nobody for null.</summary>
    public void ResetPlayer(PlayerProperty? info)
    {
        ClearStage();
        if (_ObjTrans is null)
            return;

        if (info is HeroProperty hero)
            Put(CharacterSpawner.SpawnDisplayHeroCharacter(hero, default, Quaternion.Identity, Layer));
        else if (info is not null)
            Put(CharacterSpawner.SpawnDisplayCharacter(info, default, Quaternion.Identity, Layer));
    }

    /// <summary>Shows a vehicle from the side; none for null.</summary>
    public void ResetChariot(ChariotProperty? info)
    {
        ClearStage();
        if (info is null || _ObjTrans is null)
            return;

        _SelfCamera?.OrthographicSize = ChariotView;
        _ObjTrans.LocalAngles = new Vector3(0, -90, 0);
        _ChariotModel = CharacterSpawner.SpawnDisplayChariot(info, default, Quaternion.Identity, Layer);
        Put(_ChariotModel);
        FitIn(_ChariotModel.Property);
    }

    public void RefreshChariotParts()
    {
        if (!_ChariotModel.Exists())
            return;

        _ChariotModel.RefreshParts();
        FitIn(_ChariotModel.Property);
    }

    /// <param name="delta">The way of a drag in pixels.</param>
    public void ModelRotate(Vector2 delta)
    {
        if (_ObjTrans.Exists())
            _ObjTrans.LocalRotation *= Rotation.Euler(0, -delta.X, 0);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.OnCharacterModelRotate)
            ModelRotate((Vector2)msg.Data!);
    }

    public void OnUpdate()
    {
    }

    void FitIn(ChariotProperty vehicle)
    {
        var length = VehicleRules.HasPlough(vehicle.Parts) ? PloughedLength : ChariotLength;
        _ObjTrans?.LocalScale = new Vector3(length / MathF.Max(length, vehicle.ColliderSize.Z));
    }
}

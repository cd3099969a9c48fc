using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows a dog of the house in a panel.</summary>
public sealed class CameraDog3DUICtrl : ModelView
{
    const int Size = 512;

    HomePetDisplay? _DogModel;

    public void OpenSelf() => Open(PathDef.CommonGroup.Camera_Common3DUI, "ObjTrans", Size, Size, -Distance);

    /// <param name="dogData">The kennel of the dog; null shows none.</param>
    /// <param name="buildSrl">That building.</param>
    /// <param name="isFollow">The dog is up; else it sleeps.</param>
    /// <param name="checkBag">The dog carries the player's bag.</param>
    public void ResetDog(CSVDogHouse? dogData, long buildSrl, bool isFollow, bool checkBag)
    {
        ClearStage();
        _DogModel = null;
        if (dogData is null)
            return;

        if (dogData is { fArrUiOffset: [var x, var y, var z], fArrUiRotation: [var pitch, var yaw, var roll] } && _ObjTrans.Exists())
        {
            _ObjTrans.LocalPosition = new Vector3(x, y, z);
            _ObjTrans.LocalAngles = new Vector3(pitch, yaw, roll);
        }
        if (!LocalData.Instance.MonsterGenerator.ContainsKey(dogData.iMonsterID))
            return;

        var dog = new HomePetProperty(buildSrl, dogData.iMonsterID, null, MotionOf(isFollow));
        _DogModel = CharacterSpawner.SpawnDisplayHomePet(dog, default, Quaternion.Identity, Layer, checkBag);
        Put(_DogModel);
    }

    public void RefreshMotion(bool isFollow)
    {
        if (_DogModel.OrNull() is not { myProperty: { } dog } model)
            return;

        dog.MotionState = MotionOf(isFollow);
        model.AnimController?.ResumeIdle(0);
    }

    static int MotionOf(bool isFollow) => isFollow ? PlayerMotionState.Stand : PlayerMotionState.Sleeping;
}

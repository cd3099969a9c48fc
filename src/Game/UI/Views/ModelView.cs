using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// A stage far away from the world, whose camera draws into a picture that a panel shows. Each view has a place of its own, so
/// that none sees another's model.
/// </summary>
public abstract class ModelView
{
    protected const string Layer = "3D";

    /// <summary>How far the stages are from the world.</summary>
    private protected const float Distance = 10000;

    SceneObject? modelCameraObj;
    CharacterComponent? _PlayerModel;

    /// <summary>What the camera sees; null while the view is closed.</summary>
    public RenderTexture? RenderResult { get; private set; }

    protected Camera? _SelfCamera { get; private set; }

    /// <summary>Where the model stands.</summary>
    protected Transform? _ObjTrans { get; private set; }

    /// <summary>Whether the figure is on the stage with its body.</summary>
    public bool CheckModelLoad() => _PlayerModel is { BodyEquip: not null, Object.ActiveInHierarchy: true };

    /// <summary>Takes everything down and gives the picture back.</summary>
    public void DestroyCamera()
    {
        ClearStage();
        modelCameraObj?.DestroyNow();
        RenderResult?.Unload();
        modelCameraObj = null;
        _SelfCamera = null;
        _ObjTrans = null;
        RenderResult = null;
    }

    private protected void Open(string template, string anchor, int width, int height, float x)
    {
        modelCameraObj = UIUtiliy.Open(template, null);
        if (modelCameraObj?.GetBelow<Camera>() is not { } camera)
            return;

        RenderResult = new RenderTexture(width, height);
        camera.Target = RenderResult;
        _SelfCamera = camera;
        modelCameraObj.Transform.Position = new Vector3(x, 0, 0);
        _ObjTrans = modelCameraObj.Find(anchor)?.Transform;
        _ObjTrans?.LocalAngles = new Vector3(0, 180, 0);
    }

    private protected void Put(CharacterComponent figure)
    {
        _PlayerModel = figure;
        Tools.LinkToParent(figure.Object, _ObjTrans?.Object);
    }

    private protected virtual void ClearStage()
    {
        if (_PlayerModel.Exists())
            _PlayerModel.DestroySelf();
        _PlayerModel = null;
    }

    private protected void SwitchLightOff() => modelCameraObj?.GetBelow<Light>()?.Object.SetActive(false);
}

/*
 * Renders the main camera's view again, with only the chosen layers, into a texture for the
 * surface's material. SurfaceView calls Draw right before the surface is drawn; the second camera
 * is made at the first such call and goes when the component is hidden.
 */
using Engine;

namespace Zell.Scene;

/// <summary>Shows in an opening, such as the mouth of a tunnel, layers that the main camera doesn't see.</summary>
[Element("PortalCam")]
public sealed class PortalCam : SurfaceView
{
    const int Size = 256;

    [NotCopied] Camera? mCamera;

    public override void UpdateCameraModes(Camera source, Camera destination)
    {
        base.UpdateCameraModes(source, destination);
        destination.Clear = CameraClear.Color;
    }

    protected override void Draw(Camera viewer, Material material)
    {
        if (Camera.Main is not { } main)
            return;

        var picture = PictureOf("__CaveReflection", Size);
        if (mCamera.Missing())
        {
            mCamera = MakeCamera($"cave Camera id{Id} for {main.Id}");
            // Set only here, so a later change of reflectLayers shows once the camera is made
            // anew.
            mCamera.Mask = reflectLayers;
        }

        UpdateCameraModes(main, mCamera);
        // Follows the main camera, whichever viewer is drawing.
        mCamera.Transform.Position = main.Transform.Position;
        mCamera.Transform.Rotation = main.Transform.Rotation;
        mCamera.Target = picture;
        mCamera.Render();
        Show(material, "_PortalTex", picture);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        mCamera.OrNull()?.Object.Destroy();
        mCamera = null;
    }
}

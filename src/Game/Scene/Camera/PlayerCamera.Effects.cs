/*
 * Switches the picture effects of the camera. Each component is looked up or added when it is
 * first needed, then kept in a field and only enabled or disabled. Handle calls these methods, and
 * OnFrame calls UpdateImgEffect to end a wave.
 */
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class PlayerCamera
{
    const float WaveLength = 1.5f;

    GreyScale? mGrayscale;
    WaterWave? mWaterWave;
    Blur? mBlurAnim;
    AmbientOcclusion? mHBAO;

    /// <summary>Only the best picture has ambient occlusion.</summary>
    public void RefreshHBAOState()
    {
        // It is looked up but not added, so on an object without it the quality setting changes
        // nothing here.
        mHBAO ??= Object.Get<AmbientOcclusion>();
        if (mHBAO is not null)
            mHBAO.Enabled = NetData.Instance.Options is { gQuality: NetOptions.GraphicQuality.High };
    }

    void ShowGrey(bool isOn)
    {
        // The camera renders again whichever way grey is switched, even after EnableRendering has
        // turned it off.
        if (Object.Get<Camera>() is { } camera)
            camera.Enabled = true;
        if (mGrayscale is null)
        {
            mGrayscale = Object.GetOrAdd<GreyScale>();
            mGrayscale.Ramp = ResourceManager.Instance.UIAsset?.LoadDirectly(PathDef.CoderGroup.greyscal_ramp) as Texture;
        }

        mGrayscale.Enabled = isOn;
        if (Parent.Exists())
            Teleport(Parent, isOn);
    }

    void ShowWave()
    {
        mWaterWave ??= Object.GetOrAdd<WaterWave>();
        mWaterWave.Enabled = true;
    }

    void ShowBlur(bool isOn)
    {
        // Switching off a blur that was never on adds no component.
        if (isOn)
            mBlurAnim ??= Object.GetOrAdd<Blur>();
        if (mBlurAnim is not null)
            mBlurAnim.Enabled = isOn;
    }

    /// <summary>A wave that has run out is switched off.</summary>
    void UpdateImgEffect()
    {
        if (mWaterWave is { Enabled: true, Running: > WaveLength })
            mWaterWave.Enabled = false;
    }
}

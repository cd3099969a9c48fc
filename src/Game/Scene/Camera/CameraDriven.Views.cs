namespace Zell.Scene;

partial class CameraDriven
{
    bool mbForbidenFreeCamera;

    /// <summary>Goes back to the view that belongs to where the player is.</summary>
    /// <param name="bInstant">Does it at once instead of gliding.</param>
    public void ApplyCurrentParameter(bool bInstant)
    {
        Want(mCurrentParameter);
        if (bInstant)
        {
            mSoftFov = ViewFov;
            mSoftDistance = ViewDistance;
            mSoftAngle = ViewAngle;
            mSoftDegree = ViewDegree;
        }
    }

    /// <summary>Goes back to the usual view of the scene.</summary>
    public void ApplyGlobalParameter()
    {
        mCurrentParameter = mGlobalParameter;
        Want(mCurrentParameter);
    }

    /// <summary>Takes the view of a part of the map.</summary>
    /// <param name="bForbid">The player can't turn the camera there.</param>
    public void ChangeParameterByCollider(float distance, float angle, float degree, float offsetHeight, float smoothTime, bool bForbid)
    {
        if (mbLockView)
            return;

        mCurrentParameter = new CameraParameter(mGlobalParameter.ViewFov, distance, angle, degree, offsetHeight, smoothTime);
        Want(mCurrentParameter);
        mbForbidenFreeCamera = bForbid;
    }

    /// <summary>Lets the player turn the camera again.</summary>
    public void DisableFreeCamera() => mbForbidenFreeCamera = false;

    void Want(CameraParameter view)
    {
        (ViewFov, ViewDistance, ViewAngle, ViewDegree, ViewOffsetHeight, SwapCamSmoothTime) = view;
        mfViewOffsetRight = 0;
    }
}

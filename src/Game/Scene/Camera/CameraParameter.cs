namespace Zell.Scene;

/// <summary>A way of looking at the player.</summary>
/// <param name="ViewFov">The height of the view in degrees.</param>
/// <param name="ViewDistance">How far the camera is from the point that it looks at.</param>
/// <param name="ViewAngle">How steeply it looks down, in degrees.</param>
/// <param name="ViewDegree">Its turn about the world's axis; at 0 it looks along z.</param>
/// <param name="ViewOffsetHeight">How far above the player's feet it looks.</param>
/// <param name="SwapCamSmoothTime">How many seconds it takes to get to this view.</param>
public readonly record struct CameraParameter(
    float ViewFov, float ViewDistance, float ViewAngle, float ViewDegree, float ViewOffsetHeight, float SwapCamSmoothTime);

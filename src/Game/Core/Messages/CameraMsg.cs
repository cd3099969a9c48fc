/*
 * Carries an order for the camera as a code with an optional payload, which Bus.Post builds and
 * puts on the message bus. The base class only stores both; nothing here checks that a payload
 * suits its code.
 */
namespace Zell.Messages;

/// <summary>Tells the camera that follows the player what to do.</summary>
public sealed class CameraMsg(CameraMsg.MsgCode code, object? data = null) : Message<CameraMsg.MsgCode>(code, data)
{
    public enum MsgCode
    {
        Shake = 2000,
        Dettach = 2001,
        Attach = 2002,
        FreeRotate = 2003,
        StartFreeRotate = 2004,
        EndFreeRotate = 2005,
        EnableRendering = 2006,
        DistanceMultiply = 2007,
        PortalTeleport = 2008,
        GreyScale = 2009,
        WaterWaveEffect = 2010,
        BlurView = 2011,
        LockView = 2012,
        LockViewMove = 2013,
        LockViewMove2 = 2014,
        Zoom = 2015,
        UpdateGraphicQuality = 2016,
    }
}

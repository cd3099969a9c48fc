namespace Zell.Messages;

/// <summary>Tells the zombies at home what has happened there.</summary>
public sealed class HomeZombieMsg(HomeZombieMsg.MsgCode code, object? data = null) : Message<HomeZombieMsg.MsgCode>(code, data)
{
    public enum MsgCode
    {
        OnHomeBuildDestory = 0,
        ZombieWaveEnded = 1,

        /// <summary>A door has shut, or something new stands in somebody's way.</summary>
        WayShut = 2,
    }
}

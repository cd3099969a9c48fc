using Game.ServerCore.pb;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One of the player's people who rests on a couch or sleeps in a bed.</summary>
public sealed class NetHomeRestRole(ProtoRestRole proto, long buildSrl)
{
    readonly DateTime mSleepStartTime = Tools.JavaTime2DateTime(proto.sleepStartTime);
    readonly int mSvrSleepTime = proto.sleepTime;
    bool mbWaitInfoUpdate;

    public ProtoRestRole Proto { get; set; } = proto;

    public long LinkedBuildSrl { get; set; } = buildSrl;

    public int RoleId => Proto.roleId;

    public int LeftSleepTime => mSvrSleepTime < 1 ? 0 : (int)Math.Clamp(mSvrSleepTime - Math.Truncate(Slept), 0, int.MaxValue);

    /// <summary>The stamina, with what the sleep has given so far.</summary>
    public int CurPhysicalPower
    {
        get
        {
            var tables = LocalData.Instance;
            var gained = mSvrSleepTime < 1 ? 0 : (int)(Math.Clamp(Slept, 0, mSvrSleepTime) / Math.Max(1, tables.Globals.SleepOnePowerTime));
            return Math.Clamp(Proto.physicalPower + gained, 0, tables.DefaultCharacters.GetValueOrDefault(RoleId)?.iMaxStamina ?? 0);
        }
    }

    double Slept => (GlobalDate.Now - mSleepStartTime).TotalSeconds;

    /// <summary>Asks about the bed once when the sleep is over. The answer brings a new record in place of this one.</summary>
    public void OnUpdate()
    {
        if (mbWaitInfoUpdate || LeftSleepTime > 0 || LinkedBuildSrl < 1)
            return;

        NetworkManager.Instance.MapProxy?.ProtoHomeBedInfoRequest(new() { bedSrl = LinkedBuildSrl });
        mbWaitInfoUpdate = true;
    }
}

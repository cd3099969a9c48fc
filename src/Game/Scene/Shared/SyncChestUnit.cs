/*
 * Derives a chest's state from the one health number the server sends, so no second copy can
 * disagree with it. Init and ResetState store the number and note the time, from which ShowUIName
 * counts down.
 */
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A chest of the map server. Its health is its state: below 0 being opened, 0 shut, else the seconds until it is back.</summary>
public sealed class SyncChestUnit : SharedChest
{
    [NotCopied] UdpAIUnitAddInfo? mNetInfo;

    public enum State
    {
        Normal = 0,
        Opening = 1,
        Opened = 2,
    }

    /// <summary>
    /// So -1 is being opened, 0 is shut, and 30 is open with 30 seconds to go.
    /// </summary>
    public State myState => (mNetInfo?.curHealth ?? 0) switch { < 0 => State.Opening, 0 => State.Normal, _ => State.Opened };

    public override bool IsOpened => myState == State.Opened;

    public override bool CanInteract => myState == State.Normal;

    public override long NetSrl_New => mNetInfo?.netSrl ?? 0;

    public void Init(UdpAIUnitAddInfo ret, CSVMapCollectPoint cfg)
    {
        mNetInfo = ret;
        CollectData = cfg;
        ResetState(ret.curHealth);
    }

    public void ResetState(int state)
    {
        mNetInfo?.curHealth = state;
        mfLastStateUpdateTime = Time.Real;
        ShowState();
        if (IsOpened)
            Post(UIMsg.MsgCode.UpdateMiniMapIcon, this);
    }

    /// <summary>
    /// The countdown is the stored seconds less those since the last update: 30 after 12.4 seconds
    /// shows 17. It stops at 1, because the chest stays open until ResetState brings a new number.
    /// </summary>
    public override string ShowUIName() => myState switch
    {
        State.Normal => CollectData?.sCollectName ?? "",
        State.Opened when NetData.Instance.MainPlayerData is not { IsTeamMap: true } =>
            Tools.FormatTime_CN(Math.Max(1, (int)Math.Floor(mNetInfo!.curHealth - (Time.Real - mfLastStateUpdateTime)))),
        _ => "",
    };
}

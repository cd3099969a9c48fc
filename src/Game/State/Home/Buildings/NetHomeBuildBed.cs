using CSV;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>A bed, in which one of the player's people sleeps for stamina.</summary>
public sealed class NetHomeBuildBed(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    /// <summary>0 while it is empty.</summary>
    public int SleepingRole { get; set; }

    public void InitData(ProtoHomeBedFunction? info)
    {
        if (info is not null)
            SleepingRole = info.restRole?.roleId ?? 0;
    }

    public override void StartInteract()
    {
        if (IsInAnyHome && NetData.Instance.MyHomeData is { IsMyHome: true })
            Open(UIMsg.MsgCode.OnOpenBuildBed, this);
    }
}

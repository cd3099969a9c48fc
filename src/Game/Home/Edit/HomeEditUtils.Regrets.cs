using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Scene;

/// <summary>Whoever has put up something by mistake takes it back with a key.</summary>
partial class HomeEditUtils
{
    /// <summary>Seconds for which the key takes a thing back. What is older the player has to point at.</summary>
    const double Moment = 300;

    /// <summary>What the player takes back, by serials.</summary>
    readonly Dictionary<long, NetHomeBuild> takenBack = [];

    /// <summary>The floor or the wall in whose place goes what is being put up; null for none.</summary>
    NetHomeBuild? replaced;

    /// <summary>What comes back in the place of something that was taken back.</summary>
    NetHomeBuild? restored;

    /// <summary>Takes back what was put up last, if that was a moment ago.</summary>
    public void TakeBackLast()
    {
        if (State.HomeData?.lBuilds
            .Where(build => build.ComesBackWhole && Time.Real - build.BuiltAt < Moment && !takenBack.ContainsKey(build.BuildSrl))
            .MaxBy(static build => build.BuiltAt) is not { } last)
            return;

        takenBack[last.BuildSrl] = last;
        SendEditBuildRequest(last.BuildSrl, last.ModelData.iType == NetHomeBuild.type_base ? Demolish : Recycle);
    }

    /// <summary>A building has gone. If it was taken back, what stood there before comes again, and the player goes on with what he held.</summary>
    /// <param name="srl">Of the building.</param>
    /// <param name="held">What he held before it went.</param>
    public void GoOnAfter(long srl, CSVHomeBuildModel? held)
    {
        if (!takenBack.Remove(srl, out var gone))
            return;

        if (held is { iType: NetHomeBuild.type_defence or NetHomeBuild.type_decorate } && held == gone.ModelData)
            OfferAnother(gone);
        restored = gone.Replaced;
        if (restored is null)
        {
            Resume(held);
            return;
        }

        var request = new ProtoHomeAddBuildRequest { buildId = restored.BuildID, buildPos = restored.CellId, buildDir = restored.Orientation };
        NetworkManager.Instance.Ask<ProtoHomeAddBuildResponse>(new Resumption(this, held), server => server.ProtoHomeAddBuildRequest(request));
    }

    /// <summary>Notes what a new building has replaced. One that has only come back is as old as it was.</summary>
    public void NoteBuilt(NetHomeBuild build)
    {
        build.Replaced = replaced;
        if (restored is { } before && (before.BuildID, before.CellId) == (build.BuildID, build.CellId))
        {
            build.BuiltAt = before.BuiltAt;
            build.Replaced = before.Replaced;
        }
        replaced = null;
        restored = null;
    }

    /// <summary>Whether whoever has replaced a piece wants to do so with more: with better ones, or with windows to which he points.</summary>
    public bool GoesOnReplacing(NetHomeBuild last) => last.Replaced is { } old && ground.HasToReplace(last.ModelData)
        && (HomeRules.IsStronger(last.ModelData, old.ModelData) || (hasPointed && !NetHomeBuild.IsDoor(last.ModelData)));

    NetHomeBuild? FindReplaced(HomeEditUtil focus, CSVHomeBuildModel model) =>
        ground.GetCell(focus.CurCellId) is { } cell && cell.GivesWay(model, focus.CurOri)
        ? State.HomeData?.GetBuilding<NetHomeBuild>(NetHomeBuild.IsFloor(model) ? cell.FloorSrl : cell.WallAt(focus.CurOri))
        : null;

    void Resume(CSVHomeBuildModel? held)
    {
        if (held is not { iType: NetHomeBuild.type_base } || !IsActive)
            return;

        SetCreateBuildId(held.iBuildID, 0, 0);
        EnterCreateMode(isNext: true);
        Post(UIMsg.MsgCode.RefreshHomeBuildItemList, held.iBuildID);
        Post(UIMsg.MsgCode.RefreshHomeBuildDrawingPanel, new NetDrawingData(held.iBuildID, false, true, null));
    }

    sealed class Resumption(HomeEditUtils edit, CSVHomeBuildModel? held) : IUseItemCallback
    {
        public void Run() => edit.Resume(held);
    }
}

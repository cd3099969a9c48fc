using System.Numerics;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Character;

/// <summary>What the main player does once, when his walk is over.</summary>
public abstract class ArrivalAction(MainPlayerComponent owner) : ICharacterInpuAI
{
    public bool Done { get; private set; }

    protected MainPlayerComponent mOwner => owner;

    public void OnUpdate()
    {
    }

    public virtual void OnStop()
    {
    }

    public void OnAIMoveStop()
    {
        if (Done)
            return;

        Done = true;
        Act();
    }

    protected abstract void Act();
}

/// <summary>Picks or picks up a thing of the map by hand.</summary>
public sealed class DelayCollectSkillCaster(MainPlayerComponent owner, long targetSrl) : ArrivalAction(owner), ISearchItemInputAI
{
    public long TargetResSrl => targetSrl;

    protected override void Act() => mOwner.TryUseCollectSkill(targetSrl);
}

/// <summary>Picks up an item on a shared map.</summary>
public sealed class DelayPickupItemCaster(MainPlayerComponent owner, long netSrl) : ArrivalAction(owner)
{
    protected override void Act() => mOwner.TryUseCollectSkill(netSrl);
}

/// <summary>Looks into what one of the fallen has left, unless it has been emptied meanwhile.</summary>
public sealed class DelaySackOpener(MainPlayerComponent owner, NetFarmInMapBox sack) : ArrivalAction(owner)
{
    protected override void Act()
    {
        if (!sack.IsReady || NetFarmMapResource.IsStepsAway(sack, mOwner.Position))
            return;

        mOwner.FaceAtOnce(sack.Center);
        Post(UIMsg.MsgCode.OnOpenMapBox, sack.ResSrl);
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Open);
    }
}

/// <summary>Takes what the fallen around the player have left.</summary>
public sealed class DelaySackTaker(MainPlayerComponent owner, Vector3 sack) : ArrivalAction(owner)
{
    protected override void Act() => mOwner.SearchFallen(sack);
}

using System.Numerics;
using Engine;
using Game.ServerCore.pb;

namespace Zell.Scene;

/// <summary>An item that the map server has dropped. It hops only when the server says from where.</summary>
public sealed class DropItemUnit : SharedDrop
{
    [NotCopied] UdpAIUnitAddInfo? mNetInfo;

    public override long NetSrl_New => mNetInfo?.netSrl ?? 0;

    public void Init(UdpAIUnitAddInfo ret, Vector3 src, Vector3 dest)
    {
        mNetInfo = ret;
        Hold(ret.generatorId, src, dest);
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        if (mNetInfo?.createCenter is not null)
            Hop();
    }
}

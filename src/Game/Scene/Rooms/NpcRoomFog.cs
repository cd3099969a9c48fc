using Engine;
using Wyx.Services;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>Marks the boxes of a closed room in somebody else's home. It listens for news of the walls, and no news changes it.</summary>
[Element("NpcRoomFog")]
public sealed class NpcRoomFog : Component, IWyxHandleMessage<NpcRoomFogMsg>
{
    public int wallCount { get; set; }

    [field: NotCopied] public List<BoxCollider> mBox { get; } = [];

    public void Handle(NpcRoomFogMsg message)
    {
    }

    protected override void OnCreated()
    {
        Object.GetAllBelow(mBox);
        WyxGameService.messageBus.Subscribe(this);
    }

    protected override void OnDestroyed() => WyxGameService.messageBus.Unsubscribe(this);
}

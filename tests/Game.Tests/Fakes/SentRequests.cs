using Game.ServerCore.pb;
using Zell.Network;

namespace Game.Tests.Fakes;

/// <summary>Stands at the other end of a link and notes what the game sends.</summary>
public sealed class SentRequests : IPacketSender
{
    readonly List<(PBCMD Code, byte[] Body)> packets = [];

    public static SentRequests OnLogicLink() => Install(nameof(NetworkManager.MapProxy), link => new LogicSender(link));

    public static SentRequests OnBattleLink() => Install(nameof(NetworkManager.BattleProxy), link => new BattleSender(link));

    public void Send(int protocol_code, MemoryStream dataStream) => packets.Add(((PBCMD)protocol_code, dataStream.ToArray()));

    /// <summary>The names of what was sent since the last time.</summary>
    public List<string> Take()
    {
        List<string> names = [.. packets.Select(packet => packet.Code.ToString()["CMD".Length..])];
        packets.Clear();
        return names;
    }

    public List<T> Of<T>() where T : ProtoMessage, new() =>
        [.. packets.Where(packet => packet.Code.ToString() == "CMD" + typeof(T).Name)
            .Select(packet => MessageCodec.Decode<T>(packet.Body))];

    static SentRequests Install(string proxy, Func<IPacketSender, object> make)
    {
        var sent = new SentRequests();
        typeof(NetworkManager).GetProperty(proxy)!.SetValue(NetworkManager.Instance, make(sent));
        return sent;
    }
}

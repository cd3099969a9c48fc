using Game.ServerCore.pb;

namespace Server;

/// <summary>The mails of a player.</summary>
[Saved("mail")]
public sealed class PostBox
{
    public List<ProtoEmail> Mails { get; set; } = [];

    public long LastId { get; set; }
}

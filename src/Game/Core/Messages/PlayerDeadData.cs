using Game.ServerCore.pb;

namespace Zell.Messages;

/// <summary>What the main player lost by dying and when a new life is possible.</summary>
public sealed class PlayerDeadData(List<ProtoBaseItem>? deadDrop, int reliveTime, bool backSkill)
{
    public List<ProtoBaseItem> DeadDrop { get; set; } = deadDrop ?? [];

    public int ReliveTime { get; set; } = reliveTime;

    public bool BackSkill { get; set; } = backSkill;
}

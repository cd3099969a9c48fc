/*
 * Couples a line of speech with the UnitSrl of its speaker.
 */
namespace Zell.Messages;

/// <summary>What a unit says.</summary>
public sealed class ActorNpcTalkData(int unitSrl, string line)
{
    public int UnitSrl { get; set; } = unitSrl;

    public string Line { get; set; } = line;
}

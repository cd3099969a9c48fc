namespace Zell.Character;

/// <summary>Travels with the load of something to wear. Only the newest load of each place counts.</summary>
public sealed class BodyPartsLoadParam(int slot, int itemId)
{
    [ThreadStatic] static int _srl_seed;

    public int ReqSrl { get; } = ++_srl_seed;

    public int ReqSlot { get; } = slot;

    public int ItemId { get; } = itemId;
}

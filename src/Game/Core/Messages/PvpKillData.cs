namespace Zell.UI;

/// <summary>One player has killed another.</summary>
public readonly record struct PvpKillData(string NameKiller, string NameSlain, int WeaponId);

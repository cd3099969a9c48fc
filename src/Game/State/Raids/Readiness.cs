using CSV;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>Knows what a host still lacks before the late come to his home.</summary>
static class Readiness
{
    /// <summary>The part of his health with which nobody should begin a fight, and of a weapon with which it won't outlast one.</summary>
    const float Sound = 0.8f, Whole = 0.25f;

    /// <summary>What is worth doing next, the most urgent first; null when nothing is lacking.</summary>
    public static string? Lack => Key is { } key ? LocalData.Instance.GetString(key) : null;

    static string? Key => NetData.Instance.MainPlayerData switch
    {
        { EquipedWeapon: null } => "txt_wave_ready_weapon",
        { } host when host.CurHP < Sound * host.Attr.MaxHP => "txt_wave_ready_wounds",
        { } host when !host.ContainItem(KnownIds.ItemAll.Bandage) && !host.ContainItem(KnownIds.ItemAll.FirstAidKit) => "txt_wave_ready_bandage",
        { } host when Weapon(host) is { } weapon && weapon.CurDurability < Whole * weapon.MaxDurability && !host.HasAnother(weapon) =>
            "txt_wave_ready_spare",
        _ when NetData.Instance.MyHomeData?.lBuilds.Exists(static build => build.IsBeaten) == true => "txt_wave_ready_mend",
        _ when HomeSceneContainer.Ground?.Cells.Any(static cell => cell.HasRoof) == false => "txt_wave_ready_house",
        _ when NetData.Instance.MyHomeData?.lBuilds.Exists(IsColdFire) == true => "txt_wave_ready_fire",
        _ => null,
    };

    static bool IsColdFire(NetHomeBuild build) => build is NetHomeBuildProduction { BuildID: KnownIds.HomeBuildModel.Campfire, IsWarm: false };

    static NetWeaponItem? Weapon(MainPlayerInfo host) => host.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem as NetWeaponItem;
}

using CSV;
using Rules;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>Knows what a host still lacks before the late come to his home.</summary>
public static class Readiness
{
    /// <summary>The part of his health with which nobody should begin a fight, and of a weapon with which it won't outlast one.</summary>
    const float Sound = 0.8f, Whole = 0.25f;

    /// <summary>How many kinds of beaten things are named, so that he needn't come back and ask after each.</summary>
    const int MostNamed = 4;

    /// <summary>The pieces of the smallest house.</summary>
    static readonly int[] smallestHouse =
    [
        KnownIds.HomeBuildModel.BoardFloor, KnownIds.HomeBuildModel.BoardDoor,
        KnownIds.HomeBuildModel.BoardWall, KnownIds.HomeBuildModel.BoardWall, KnownIds.HomeBuildModel.BoardWall,
    ];

    /// <summary>A wall for each side but that of the door stands.</summary>
    public static bool HasWalls =>
        NetData.Instance.MyHomeData?.lBuilds.Count(static build => HomeRules.IsWall(build.ModelData)) >= smallestHouse.Length - 2;

    /// <summary>The host has no door yet, but all that it is made of, or the smallest house if he hasn't begun one.</summary>
    public static bool CanHaveHouse => !HasDoor && (HasWalls ? [KnownIds.HomeBuildModel.BoardDoor] : smallestHouse)
        .Select(static piece => LocalData.Instance.HomeBuildModel.GetValueOrDefault(piece)).OfType<CSVHomeBuildModel>()
        .SelectMany(static piece => HomeRules.ParseItems(piece.sNeedItem)).GroupBy(static need => need.Id, static need => need.Count)
        .All(static need => NetData.Instance.GetStockCount(need.Key) >= need.Sum());

    /// <summary>What is worth doing next, the most urgent first; null when nothing is lacking.</summary>
    public static string? Lack => Key is { } key ? LocalData.Instance.Format(key, string.Join(", ", BeatenNames.Take(MostNamed))) : null;

    /// <summary>Of what the late have beaten, that which is nearest to falling; null when all is whole.</summary>
    public static NetHomeBuild? Beaten => AllBeaten.FirstOrDefault();

    static IEnumerable<NetHomeBuild> AllBeaten => NetData.Instance.MyHomeData is { lBuilds: var builds }
        ? builds.Where(static build => build.IsBeaten).OrderBy(static build => build.Intact)
        : [];

    static IEnumerable<string> BeatenNames => AllBeaten.Select(static build => LocalData.Instance.ItemName(build.BuildID)).Distinct();

    static string? Key => NetData.Instance.MainPlayerData switch
    {
        { EquipedWeapon: null } => "txt_wave_ready_weapon",
        { } host when host.CurHP < Sound * host.Attr.MaxHP => "txt_wave_ready_wounds",
        { } host when !host.ContainItem(KnownIds.ItemAll.Bandage) && !host.ContainItem(KnownIds.ItemAll.FirstAidKit) => "txt_wave_ready_bandage",
        { } host when Weapon(host) is { } weapon && weapon.CurDurability < Whole * weapon.MaxDurability && !host.HasAnother(weapon) =>
            "txt_wave_ready_spare",
        _ when Beaten is not null => BeatenNames.Count() switch
        {
            1 => "txt_wave_ready_mend",
            <= MostNamed => "txt_wave_ready_mend_all",
            _ => "txt_wave_ready_mend_more",
        },
        _ when !HasHouse => "txt_wave_ready_house",
        _ when NetData.Instance.MyHomeData?.lBuilds.Exists(IsColdFire) == true => "txt_wave_ready_fire",
        _ => null,
    };

    /// <summary>Whoever is away, or has just come home and sees no roof yet, counts as housed if he has a door.</summary>
    static bool HasHouse => HomeSceneContainer.Ground is { } ground && !LoadingSceneComponent.IsArriving
        ? ground.Cells.Any(static cell => cell.HasRoof)
        : HasDoor;

    static bool HasDoor => NetData.Instance.MyHomeData?.lBuilds.Exists(static build => HomeRules.IsDoor(build.ModelData)) != false;

    static bool IsColdFire(NetHomeBuild build) => build is NetHomeBuildProduction { BuildID: KnownIds.HomeBuildModel.Campfire, IsWarm: false };

    static NetWeaponItem? Weapon(MainPlayerInfo host) => host.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem as NetWeaponItem;
}

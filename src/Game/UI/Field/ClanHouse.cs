using System.Numerics;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>A member who stands at one of his clan's buildings opens the clan's panel at what it is for, unless it is under attack.</summary>
static class ClanHouse
{
    /// <summary>Metres from the building at which somebody stands at it.</summary>
    const float Reach = 2;

    /// <summary>The building that hides one place from the other; null for none.</summary>
    public static ClanBuildUnit? Find(Vector3 eye, Vector3 place) =>
        NetData.Instance is { MainPlayerData.IsClanActivityMap: true, ClanBuilds: { ActivityMaxMobWave: 0 } clan }
            ? clan.lBuilds.Select(static building => SceneUnitContainer.GetUnit<ClanBuildUnit>(building.SceneUnitSrl))
                .FirstOrDefault(house => house?.IsBetween(eye, place) == true)
            : null;

    /// <summary>Whoever has been kept from getting there opens nothing.</summary>
    public static void Enter(ClanBuildUnit house)
    {
        if (SceneUnitContainer.MainPlayer is { } player && house.IsWithin(Reach, player.Position) && !Danger.Current.IsNear)
            Post(UIMsg.MsgCode.OpenClans, house.NetInfo);
    }
}

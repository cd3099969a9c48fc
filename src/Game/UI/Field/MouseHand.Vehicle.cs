using Engine;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>A click on the vehicle in which the player has come leads up to it and opens its luggage.</summary>
partial class MouseHand
{
    /// <summary>The vehicle to which the player goes; null for none.</summary>
    ChariotComponent? vehicle;

    /// <summary>The parked vehicle under the pointer; null for none.</summary>
    static ChariotComponent? FindVehicle(Ray ray)
    {
        const float RayLength = 100;
        return SceneUnitContainer.Car is ChariotComponent { IsDriven: false } car
            && car.Object.Get<BoxCollider>()?.Cast(ray, RayLength, out _) == true ? car : null;
    }

    /// <summary>Opens it as soon as the player stands beside it. Nobody rummages in his luggage in a fight.</summary>
    void Load(MainPlayerComponent player, ChariotComponent car)
    {
        if (player is { IsSteering: false, PathFinding: true } && !car.Missing())
            return;

        vehicle = null;
        if (!player.IsSteering && !car.Missing() && car.IsAtHand && !Danger.Current.IsNear)
            Post(UIMsg.MsgCode.OnOpenChariotBag);
    }
}

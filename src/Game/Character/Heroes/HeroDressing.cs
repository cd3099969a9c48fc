using System.Numerics;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Lets the player dress his companions' wounds with what he carries.</summary>
public static class HeroDressing
{
    /// <summary>The part of the full health below which a hero's wounds want dressing.</summary>
    const float Hurt = 0.8f;

    /// <summary>What heals more than a bandage is for whoever is worse off than that.</summary>
    const float Grave = 0.4f;

    /// <summary>Whoever is worse off than that asks for what he wouldn't take by himself.</summary>
    const float Desperate = 0.25f;

    /// <summary>The last of what heals more is the player's own, unless he has as much of his health and somebody is desperate.</summary>
    const float Sound = 0.5f;

    /// <summary>Metres around a hero's knees, waist and face within which a click means him, and in a fight, when it costs the last kit.</summary>
    const float Girth = 0.6f, Body = 0.3f;

    /// <summary>How high those are.</summary>
    static readonly float[] heights = [0.4f, 1, 1.6f];

    /// <summary>What heals in the bags, and the state of the bags in which it was found.</summary>
    [ThreadStatic] static (int Bags, NetItem? Item) found;

    /// <summary>The plainest thing that heals, rather from the bags than from the belt; null for nothing.</summary>
    static NetItem? Remedy
    {
        get
        {
            var player = NetData.Instance.MainPlayerData;
            if (found.Bags != NetInvenBox.Changes)
                found = (NetInvenBox.Changes, MainPlayerComponent.RemedyInBags(player, isForHim: false));
            var onBelt = player?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;
            var plain = MainPlayerComponent.Heals(onBelt);
            return plain > 0 && (found.Item is null || MainPlayerComponent.Heals(found.Item) > plain) ? onBelt : found.Item;
        }
    }

    /// <summary>What the player's remedy heals, or would if he had one.</summary>
    static int Gain => Remedy is { } item ? MainPlayerComponent.Heals(item) : DressingRule.Plaster;

    /// <summary>A hero is hurt, and the player can do something about it.</summary>
    public static bool IsOffered(HeroProperty? hero) => hero is { CurHP: > 0, HealthInSight: < Hurt and var health } && Remedy is { } item
        && (MainPlayerComponent.Heals(item) <= DressingRule.Plaster || (health < Grave && (CountLeft(item) > 1 || IsLastFor(health))));

    /// <summary>Whoever lets his companions help themselves isn't asked to do it for them, unless that doesn't do.</summary>
    public static bool IsAskedFor(HeroProperty? hero) =>
        (NetData.Instance.HeroData?.GetAutoState() != true || hero?.HealthInSight < Desperate) && IsOffered(hero);

    /// <summary>Of the heroes at the player's side the one whose wounds are worst; null while he can dress none.</summary>
    public static HeroProperty? FindWorst()
    {
        HeroProperty? worst = null;
        var heroes = SceneUnitContainer.Heros;
        for (var i = 0; i < heroes.Count; i++)
        {
            if (heroes[i] is HeroComponent { Dismiss: false, Property: var hero } && IsOffered(hero)
                && (worst is null || hero.HealthInSight < worst.HealthInSight))
                worst = hero;
        }

        return worst;
    }

    /// <summary>The hurt comrade beside the player whose wounds he can dress; null for nobody. His own companions come first.</summary>
    public static NetPawn? FindFriend() =>
        NetPawn.FindHurt(areComrades: true, Gain) is { } friend && Remedy is not null && !IsAskedFor(FindWorst()) ? friend : null;

    /// <summary>Why the key for it dresses nobody; null when it does.</summary>
    public static string? FindRefusal()
    {
        const float Sight = 25;
        if (NetPawn.FindHurt(areComrades: true, Gain) is not null)
            return Remedy is null ? "txt_hero_no_dressing" : null;

        var heroes = SceneUnitContainer.Heros.OfType<HeroComponent>().Where(static hero => !hero.Dismiss).ToList();
        return FindWorst() is not null ? null
            : heroes.TrueForAll(static hero => hero.Property is not { CurHP: > 0, HealthInSight: < Hurt })
                ? NetPawn.FindHurt(areComrades: false, Gain) is not null ? "txt_neighbour_dresses_himself"
                : NetPawn.FindHurt(areComrades: true, Gain, Sight) is null ? "txt_hero_sound" : "txt_friend_out_of_reach"
            : NetData.Instance.HeroData?.GetAutoState() == true ? "txt_hero_dresses_himself"
            : Remedy is null ? "txt_hero_no_dressing"
            : heroes.Exists(static hero => hero.Property is { CurHP: > 0, HealthInSight: < Grave }) ? "txt_hero_last_kit"
            : "txt_hero_spares_kit";
    }

    /// <summary>The hurt hero on whom the player has clicked; null for nobody.</summary>
    /// <param name="ray">Through the pointer.</param>
    public static HeroProperty? FindAt(Ray ray)
    {
        var girth = IsLastKit && Danger.Current.IsNear ? Body : Girth;
        return SceneUnitContainer.Heros.OfType<HeroComponent>().FirstOrDefault(hero => !hero.Dismiss && IsOffered(hero.Property)
            && heights.Any(height => Vector3.Cross(hero.Position + Vector3.UnitY * height - ray.Origin, ray.Direction).Length() < girth))?.Property;
    }

    static bool IsLastKit => Remedy is { } item && CountLeft(item) == 1 && MainPlayerComponent.Heals(item) > DressingRule.Plaster;

    /// <summary>How many remedies the player has, with those in the other place.</summary>
    static int CountLeft(NetItem remedy)
    {
        var onBelt = NetData.Instance.MainPlayerData?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;
        var other = remedy == onBelt ? found.Item : MainPlayerComponent.Heals(onBelt) > 0 ? onBelt : null;
        return remedy.ItemCount + (other?.ItemCount ?? 0);
    }

    static bool IsLastFor(float health) => health < Desperate && NetData.Instance.MainPlayerData is { HealthInSight: >= Sound };

    /// <summary>The server finds out whether he needs it.</summary>
    public static void Dress(NetPawn friend)
    {
        if (Remedy is not { } item || NetData.Instance.MainPlayerData is not { } player)
            return;

        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.Stir();
        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(
            new() { itemSrl = item.ItemSrl, inventoryType = (int)player.PlaceOf(item), heroId = friend.NetInfo?.PlayerId ?? 0 });
    }

    public static void Dress(HeroProperty hero)
    {
        if (!IsOffered(hero) || Remedy is not { } item || NetData.Instance.MainPlayerData is not { IsNearDeathState: false, CurHP: > 0 } player
            || (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.MustLieStill() == true)
            return;

        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.Stir();
        hero.NoteDressing(MainPlayerComponent.Heals(item));
        NetworkManager.Instance.MapProxy?.ProtoUseItemRequest(
            new() { itemSrl = item.ItemSrl, inventoryType = (int)player.PlaceOf(item), heroId = hero.NetSrl });
        SceneUnitContainer.GetUnit<HeroComponent>(hero.UnitSrl)?.Speak("dressed");
    }
}

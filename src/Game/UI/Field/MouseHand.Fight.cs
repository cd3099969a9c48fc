using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class MouseHand
{
    /// <summary>
    /// Metres within which somebody is struck. Else the player goes up to him, or waits for him. A gun gets to him from where the player stands.
    /// </summary>
    const float ArmsLength = 2.1f;

    /// <summary>Metres by which somebody has to have moved for the player to look for a new way to him.</summary>
    const float Aside = 1.5f;

    /// <summary>Seconds after which he lets somebody run who is faster.</summary>
    const double Breath = 4;

    /// <summary>Seconds after which a player who has got no farther sets out to somebody anew.</summary>
    const double Hesitation = 0.4;

    /// <summary>Whom the player goes to strike; null for nobody.</summary>
    ICharacterUnit? prey;

    /// <summary>Who was last clicked, where in the picture, and when.</summary>
    (ICharacterUnit Mob, Vector2 Pixels, double Time)? struck;

    /// <summary>When the held button last struck at somebody within reach.</summary>
    double lastInReach;

    /// <summary>The player has set out to him.</summary>
    bool isOnWay;

    /// <summary>When he last did.</summary>
    double setOut;

    /// <summary>When the player set out after somebody.</summary>
    double preySince;

    /// <summary>Since when the pointer has been on somebody in arm's reach of a player who goes after it.</summary>
    double onSomebodySince;

    void GoFor(MainPlayerComponent player, ICharacterUnit mob)
    {
        prey = mob;
        preySince = Time.Now;
        isOnWay = false;
        struck = (mob, pressedAt, Time.Now);
        player.Mean(mob);
    }

    /// <summary>
    /// Whoever clicks on somebody again and again still means him when a blow has thrown him aside, and not the sack of one who has just fallen.
    /// </summary>
    bool IsMeantAgain(Vector2 pixels)
    {
        const double Beat = 1.2;
        const float Slip = 24;
        return struck is { } last && Time.Now - last.Time < Beat && Vector2.Distance(pixels, last.Pixels) < Slip * TooltipPlace.Scale;
    }

    /// <summary>
    /// Whoever draws the held button off somebody runs after the pointer, and whoever draws it onto somebody else, or onto one who stands in his way,
    /// strikes him.
    /// </summary>
    void Draw(MainPlayerComponent player, Vector2 pixels)
    {
        const float Off = 50;
        const double Dwell = 0.2;
        var isFighting = held == StrikeKey || prey is not null;
        if (!isFighting && (leadsSince is null || Time.Now - leadsSince < HoldTime))
            onSomebodySince = Time.Now;
        if (Camera.Main is not { } camera || (isFighting && Vector2.Distance(pixels, pressedAt) < Off * TooltipPlace.Scale))
            return;

        var mob = Aim.Find(camera.RayThrough(pixels), player);
        if (isFighting && mob is not null)
        {
            pressedAt = pixels;
            struck = (mob, pixels, Time.Now);
            player.Mean(mob);
        }
        else if (isFighting)
        {
            if (!PointsAtFight(player, pixels))
                RunAfterPointer(player);
        }
        else if (mob is null || mob.Position.HorizonDistance(player.Position) > ArmsLength)
        {
            onSomebodySince = Time.Now;
        }
        else if (Time.Now - onSomebodySince > Dwell)
        {
            leadsSince = null;
            pressedAt = pixels;
            GoFor(player, mob);
        }
    }

    void RunAfterPointer(MainPlayerComponent player)
    {
        Hold(Key.None);
        prey = null;
        struck = null;
        way.Stop(player);
        leadsSince = pressedSince;
    }

    /// <summary>Whoever has struck one down still points at him, while another is upon the player.</summary>
    static bool PointsAtFight(MainPlayerComponent player, Vector2 pixels)
    {
        const float Fray = 2.5f;
        return PlaceAt(player, pixels) is { } place && place.HorizonDistance(player.Position) < Fray
            && Danger.FindAssailant() is { } assailant && player.Reaches(assailant);
    }

    static bool IsRunner(ICharacterUnit mob) => mob is CharacterMovable { CurSpeed: > 0 } && Danger.IsHunted();

    /// <summary>Somebody runs, and not towards the player, who has to run after him to strike.</summary>
    static bool RunsOff(ICharacterUnit mob, MainPlayerComponent player) => player.CurMinAtkRange <= ArmsLength
        && mob is CharacterMovable { CurSpeed: > 0, Direction: var way } && Vector3.Dot(way, player.Position - mob.Position) < 0;

    /// <summary>
    /// Strikes as soon as the player has come up to somebody, wherever that one has gone meanwhile. He waits for whoever comes by himself, and
    /// breaks off no blow for him. With the button held he runs past nobody who could strike him.
    /// </summary>
    void Chase(MainPlayerComponent player, ICharacterUnit mob, bool isDown)
    {
        var isAssailant = mob == Danger.FindAssailant() && !RunsOff(mob, player);
        var isNear = player.CurMinAtkRange > ArmsLength || mob.Position.HorizonDistance(player.Position) < ArmsLength;
        var isAtHand = player.Reaches(mob) && (isAssailant || isNear) && !player.IsBlockedTo(mob, MainPlayerComponent.HalfShot);
        var isComing = isAssailant && (IsRunner(mob) || !player.CanUseSkill());
        if (mob.IsAlive && (isAtHand || (isAssailant && player.IsSteering) || (isDown && IsInTheWay(player, mob))))
        {
            prey = null;
            if (!RunsOff(mob, player))
                player.PathStop(false);
            lastInReach = Time.Now;
            Hold(StrikeKey);
        }
        else if (IsOffByKeys(player, isDown) || !mob.IsAlive)
        {
            prey = null;
        }
        else if (player.IsSteering)
        {
            preySince = Time.Now;
            isOnWay = false;
        }
        else if (!isAssailant && Time.Now - preySince > Breath)
        {
            prey = null;
            way.Stop(player);
        }
        else if (isOnWay ? mob.Position.HorizonDistance(way.End) > Aside || (!player.PathFinding && Time.Now - setOut > Hesitation) : !isComing)
        {
            isOnWay = true;
            setOut = Time.Now;
            way.Go(player, mob.Position);
        }
    }

    /// <summary>Somebody else who is upon the player stands between him and whom he means.</summary>
    static bool IsInTheWay(MainPlayerComponent player, ICharacterUnit mob)
    {
        const float Breadth = 50;
        return Danger.FindAssailant() is { } other && other != mob && player.Reaches(other)
            && Rotation.Angle((other.Position - player.Position).HorizonDirection(), (mob.Position - player.Position).HorizonDirection()) < Breadth;
    }

    /// <summary>
    /// Nobody goes on striking the air: whoever holds the button on somebody out of reach goes up to him again, and runs beside who runs off,
    /// until that one turns round.
    /// </summary>
    void KeepAtHim(MainPlayerComponent player)
    {
        const float Step = 0.5f;
        var mob = struck?.Mob;
        if (mob is { IsAlive: true } && !player.IsSteering)
        {
            if (RunsOff(mob, player) && mob.Position.HorizonDistance(way.End) > Step)
                way.Go(player, mob.Position);
            else if (!RunsOff(mob, player) && player.PathFinding && player.Reaches(mob))
                player.PathStop(false);
        }

        if (mob is not { IsAlive: true } || player.IsSteering || player.Reaches(mob)
            || (Danger.FindAssailant() is { } assailant && player.Reaches(assailant)))
        {
            lastInReach = Time.Now;
            return;
        }

        if (Time.Now - lastInReach < Hesitation)
            return;

        Hold(Key.None);
        prey = mob;
        preySince = Time.Now;
        isOnWay = false;
    }
}

using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Lets the left mouse button do in the world what it seems to promise: strike while somebody is near, go to a thing and use it, or just go
/// there, and on after the pointer for as long as it is held. It works stick and keys for that, so that all do the same.
/// </summary>
/// <param name="stick">What the player steers with otherwise.</param>
sealed partial class MouseHand(TouchStick stick)
{
    const Key StrikeKey = Key.Space, UseKey = Key.E;

    /// <summary>Seconds in which a panel shuts, and in which one sees that it has gone.</summary>
    const double Reaction = 1;

    /// <summary>Seconds after which a press is no click any more.</summary>
    internal const float HoldTime = 0.25f;

    /// <summary>Metres before the pointer at which the player stops.</summary>
    const float Stop = 0.6f;

    /// <summary>Metres within which the player needn't walk up to a companion to hear him.</summary>
    const float Earshot = 9;

    /// <summary>Seconds after which the button goes down anew for the same walk, and after which such a press is no click any more.</summary>
    const double Stride = 0.8, LongClick = 0.4;

    readonly HouseWay way = new();
    readonly SteadyWork work = new();
    readonly MapWalk walk = new();
    readonly WayOutHint wayOut = new();
    readonly SceneryRemarks remarks = SceneryRemarks.Current;

    /// <summary>The key that is held as long as the button is.</summary>
    Key held;

    /// <summary>What the player walks to; null for nothing.</summary>
    IGroundFocus? goal;

    /// <summary>What he has chosen on the map, and means until he goes elsewhere or fights; null for nothing.</summary>
    HomeNetBuildProp? chosen;

    /// <summary>What he does once he has arrived: he takes what somebody has laid down, or enters a house of his clan; null for nothing.</summary>
    Action? errand;

    /// <summary>The player has set out for it once more, after something had stopped him.</summary>
    bool triesAgain;

    /// <summary>Somebody was already after the player when he clicked.</summary>
    bool runs;

    /// <summary>Since when the player goes after the pointer; null when he doesn't.</summary>
    double? leadsSince;

    /// <summary>Since when the button is down over the small map; null when it isn't.</summary>
    double? mayLeadSince;

    /// <summary>When the player last walked to a thing or worked on it.</summary>
    double lastInMind;

    /// <summary>Until when clicks don't count.</summary>
    double overlooksUntil;

    /// <summary>The button went down over a text. Whoever still holds it when that has gone means what lies under the pointer.</summary>
    bool isOverText;

    /// <summary>Says something of the thing under the pointer if this becomes a click; null for nothing. Whoever leads on only passes it.</summary>
    Action? remark;

    double pressedSince;

    /// <summary>Where the button went down, or was last drawn onto somebody.</summary>
    Vector2 pressedAt;

    /// <summary>The player has clicked a place while he still steered, and sets out once he has let go of the keys.</summary>
    bool isPlacePutOff;

    /// <summary>When the player last went after the pointer.</summary>
    double lastLed = double.NegativeInfinity;

    /// <summary>He drives, lies on the ground or plays dead, and has left everything for which he had set out.</summary>
    bool isBusy;

    /// <summary>He did so until now, and the button goes down again: if it stays down he means to go on.</summary>
    bool isInStride;

    public void Update()
    {
        var touch = Find();
        var isDown = touch is { Phase: not TouchPhase.Ended };
        var player = SceneUnitContainer.MainPlayer as MainPlayerComponent;
        if (held != Key.None && !isDown && !work.GoesOn(player, way))
            LetGo(player);
        var wasBusy = isBusy;
        isBusy = player is { IsAlive: false } or { IsDriving: true } or { IsFakingDeath: true };
        if (isBusy && !wasBusy)
        {
            LeaveAll();
            way.Stop(player!);
        }

        if (player is not { IsAlive: true, IsDriving: false })
            return;

        if (touch is { Phase: TouchPhase.Began })
            isOverText = Pointer.Current.CurrentTouch is { HasClearedWay: true }
                || Pointer.Current.FindAt(touch.Value.Position)?.Get<GivesWay>() is not null;
        if ((isDown && isOverText || touch is { Phase: TouchPhase.Began }) && IsFree(touch!.Value.Position))
        {
            isOverText = false;
            Begin(player, touch.Value.Position);
        }
        else if (touch is { Phase: TouchPhase.Began } && stick.Enabled
            && Pointer.Current.FindAt(touch.Value.Position)?.Get<LetsWalk>() is not null)
            mayLeadSince = Time.Now;
        else if (isDown && held == UseKey && player.IsBeset && Danger.FindAssailant() is not null)
            Hold(StrikeKey);
        if (isDown)
        {
            Lead();
            Draw(player, touch!.Value.Position);
        }
        else
        {
            mayLeadSince = null;
            Remark();
        }

        if (isDown && held == StrikeKey)
            KeepAtHim(player);
        KeepInMind(player);
        if (goal is not null && !StaysInStride(isDown))
            Follow(player, isDown);
        if (prey is not null)
            Chase(player, prey, isDown);
        if (person is not null)
            Meet(player, person);
        if (vehicle is not null && !isDown)
            Load(player, vehicle);
        way.Update(player);
        if (isPlacePutOff)
            SetOutAfterAll(player, isDown);
        if (player.IsSteering)
        {
            errand = null;
        }
        else if (!player.PathFinding && !way.LeadsThroughDoor)
        {
            errand?.Invoke();
            errand = null;
        }

        walk.Update(player, way);
        leadsSince = isDown ? leadsSince : null;
        var place = leadsSince is null ? null : PlaceAt(player, touch!.Value.Position);
        stick.Lead = Time.Now - leadsSince > HoldTime ? WayTo(player, place) : Vector2.Zero;
        player.IsLed = stick.Lead != Vector2.Zero;
        lastLed = player.IsLed ? Time.Now : lastLed;
        vehicle = player.IsLed ? null : vehicle;
        wayOut.Update(player, place);
    }

    /// <summary>Leaves everything for a walk to a place of the large map.</summary>
    public void WalkTo(Vector3 place)
    {
        if (!stick.Enabled || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsAlive: true, IsDriving: false } player)
            return;

        LeaveAll();
        chosen = walk.Begin(player, way, place);
    }

    /// <summary>Leaves everything, goes up to a thing and uses it.</summary>
    public void Use(IGroundFocus thing)
    {
        if (!stick.Enabled || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsAlive: true, IsDriving: false } player)
            return;

        LeaveAll();
        triesAgain = false;
        goal = thing;
        way.Go(player, thing.Center);
    }

    /// <summary>Leaves everything for what somebody has laid down, also outside, and picks it up.</summary>
    public void Fetch(BattleDropItemUnit thing)
    {
        if (!stick.Enabled || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsAlive: true, IsDriving: false } player)
            return;

        LeaveAll();
        if (!thing.FindsRoom)
        {
            LargerBag.Complain();
            return;
        }

        way.Go(player, thing.Place);
        errand = () => thing.OrNull()?.OnStartInteract();
    }

    /// <summary>A blow has shut what the player was clicking in. His next click was still meant for that.</summary>
    public void OverlookClicks() => overlooksUntil = Time.Now + Reaction;

    /// <summary>The scene ends while the button is down.</summary>
    public void LetGo() => Hold(Key.None);

    /// <summary>A click is a single blow. From then on the player wards off whoever hits back.</summary>
    void LetGo(MainPlayerComponent? player)
    {
        if (held == StrikeKey)
            player?.StandGround();
        Hold(Key.None);
    }

    Touch? Find()
    {
        var touches = Input.Current.Touches;
        for (var i = 0; i < touches.Count; i++)
        {
            if (touches[i].Id == Input.MouseId && !stick.Takes(touches[i]))
                return touches[i];
        }

        return null;
    }

    bool IsFree(Vector2 pixels) => Time.Now >= overlooksUntil && stick.Enabled && !InputField.IsAnySelected
        && !IsButtonAt(pixels) && !Pointer.Current.ComesTooLate(pixels) && !Pointer.Current.IsScreenCovered();

    static bool IsButtonAt(Vector2 pixels) => Pointer.Current.FindAt(pixels) is { Layer: Layers.UI } button
        && button.Get<HotKey>() is not { IsUnseen: true }
        && button.Get<LetsWalk>() is not { LetsClick: true };

    /// <summary>How the stick points to a place, as the camera sees it.</summary>
    static Vector2 WayTo(MainPlayerComponent player, Vector3? place)
    {
        if (place is not { } goal || Camera.Main is not { Transform: var eye })
            return Vector2.Zero;

        var way = KeepInland(player, goal);
        var ahead = eye.Forward with { Y = 0 };
        return way.Length() < Stop
            ? Vector2.Zero
            : new Vector2(Vector3.Dot(way, eye.Right), Vector3.Dot(way, ahead) / ahead.LengthSquared()).Normalized();
    }

    /// <summary>
    /// The way to a place for somebody who doesn't want to leave the map: straight up to its border, and on along it only if he points more
    /// along it than beyond.
    /// </summary>
    static Vector3 KeepInland(MainPlayerComponent player, Vector3 place)
    {
        var inland = player.KeepInland(place);
        Vector3 way = place - player.Position, along = inland - player.Position, beyond = place - inland;
        var share = MathF.Min(beyond.X == 0 ? 1 : along.X / way.X, beyond.Z == 0 ? 1 : along.Z / way.Z);
        return share * way.Length() > Stop ? way : along.Length() > beyond.Length() ? along : Vector3.Zero;
    }

    static Vector3? PlaceAt(MainPlayerComponent player, Vector2 pixels) =>
        Camera.Main is { } camera ? ThingAim.PlaceAt(camera.RayThrough(pixels), player, 0) : null;

    void Begin(MainPlayerComponent player, Vector2 pixels)
    {
        LeaveAll();
        triesAgain = false;
        remark = null;
        pressedSince = Time.Now;
        pressedAt = pixels;
        isInStride = Time.Now - lastLed < Stride;
        player.Clicked = null;
        player.LastPointed = Time.Now;
        leadsSince = null;
        if (Camera.Main is not { } camera)
            return;

        var ray = camera.RayThrough(pixels);
        var isMeant = IsMeantAgain(pixels);
        var mob = Aim.Find(ray, player) ?? (isMeant ? struck?.Mob : null);
        if (!isMeant && FindFallen(ray, mob is not null) is { } fallen)
        {
            GoToHelp(player, fallen);
            return;
        }

        if (mob is { IsAlive: true })
            GoFor(player, mob);
        if (isMeant || prey is not null)
            return;

        // What lies at a companion's feet is meant for itself.
        if (HeroDressing.FindAt(ray) is { } patient && ThingAim.Find(player, ray) is not NetFarmInMapBox)
        {
            HeroDressing.Dress(patient);
            return;
        }

        if ((player.WayOutAt(ray) ?? (SceneryRemarks.FindFriend(ray) is null ? player.WayOutTo(At(0)) : null)) is { } sign)
        {
            way.Leave(player, sign);
            return;
        }

        runs = Danger.IsHunted();
        if (runs)
            player.StandGround();
        var signed = ThingAim.FindBySign(player, ray);
        if (Danger.FindAssailant() is null && signed is not { BuildInfo: { IsBeaten: true, CanBeMended: false } })
            goal = signed ?? ThingAim.Find(player, ray);
        if (signed is null && !Danger.Current.IsNear && SceneryRemarks.IsOnDog(ray)
            && goal is not HomeNetBuildProp { BuildInfo: NetHomeBuildDogHouse } && !(goal is NetFarmInMapBox && ThingAim.IsOn(goal, ray)))
            goal = null;
        if (signed is null && FindVehicle(ray) is { } car && (goal is null || !ThingAim.IsOn(goal, ray)))
        {
            goal = null;
            vehicle = car;
            way.Go(player, car.Beside(player.Position));
            leadsSince = Time.Now;
            return;
        }

        var tree = goal is null ? ThingAim.FindUselessTree(player, ray) : null;
        remark = goal is null && !Danger.Current.IsNear
            ? FindFriend(ray) ?? FindClanHouse(ray, At(0)) ?? remarks.Find(ray, At(0), tree is not null) ?? FindWater(player, At(0))
            : null;
        var friend = remark is null ? null : SceneryRemarks.FindFriend(ray);
        var dog = remark is null ? null : SceneryRemarks.FindDog(ray);
        var listener = (ICharacterUnit?)dog ?? friend as HeroComponent;
        var isSpokenTo = listener?.Position.HorizonDistance(player.Position) < Earshot;
        var place = dog?.Position ?? (friend is null or HeroComponent ? At(0) : MapWalk.BesidePeople(player.Position, friend.Position));
        if (remark is not null)
            place = (ThingAim.FindOrnament(ray) is { } ornament ? player.FindStandAt(ornament) : null) ?? player.KeepOnMap(place);
        if (!isSpokenTo && (goal is null || goal != player.mCurFocus || !player.HasAtHand(goal)))
            way.Go(player, (goal ?? signed)?.Center ?? (dog is null ? HouseWay.RoomBehind(ray, player) : null) ?? HouseWay.Nearest(player, tree ?? place));
        leadsSince = goal is null && (signed is null || Danger.Current.IsNear) ? Time.Now : null;
        isPlacePutOff = goal is null && player.IsSteering && !Danger.Current.IsNear;

        Vector3 At(float height) => ThingAim.PlaceAt(ray, player, height);
    }

    /// <summary>Whoever stands before a house is meant, and not the house. Nor is it where one sees the ground through its roof.</summary>
    Action? FindClanHouse(Ray ray, Vector3 place) =>
        !GeometryExtensions.IsWalkable(place) && SceneryRemarks.FindFriend(ray) is null && ClanHouse.Find(ray.Origin, place) is { } house
            ? () => errand = () => ClanHouse.Enter(house)
            : null;

    /// <summary>A player who clicks a pool is led to where he can fill something, or says what he looks for.</summary>
    Action? FindWater(MainPlayerComponent player, Vector3 place)
    {
        if (!Waters.IsPoolAt(place))
            return null;

        return () =>
        {
            goal = Waters.FindShallows(player.Position, Earshot * 2) is { Position: var pool } ? GroundAttrs.FindNearest(pool) : null;
            if (goal is null)
                remarks.SpeakOfWater(player.Position);
            else
                way.Go(player, goal.Center);
        };
    }

    /// <summary>Once a button has stayed down that was pressed over the small map, the player leaves everything and goes after the pointer.</summary>
    void Lead()
    {
        if (mayLeadSince is not { } since || Time.Now - since < HoldTime)
            return;

        mayLeadSince = null;
        LeaveAll();
        leadsSince = since;
    }

    void LeaveAll()
    {
        goal = null;
        chosen = null;
        errand = null;
        prey = null;
        person = null;
        vehicle = null;
        runs = false;
        isPlacePutOff = false;
        walk.End();
        Hold(Key.None);
    }

    /// <summary>A player who goes after the pointer doesn't stop to work on what he passes.</summary>
    bool StaysInStride(bool isDown)
    {
        if (!isDown || !isInStride)
            return false;

        if (Time.Now - pressedSince > LongClick)
        {
            goal = null;
            leadsSince = pressedSince;
        }

        return true;
    }

    void Remark()
    {
        if (remark is not null && Time.Now - pressedSince < HoldTime)
        {
            wayOut.Forget();
            remark();
        }

        remark = null;
    }

    /// <summary>The player means what he has clicked, until the key with which he worked on it has been let go.</summary>
    void KeepInMind(MainPlayerComponent player)
    {
        const double Pause = 0.3;
        if (player.IsSteering || Time.Now - player.LastStroke < Pause
            || (chosen is not null && HomeSceneContainer.NetBuildings.GetValueOrDefault(chosen.BuildSrl) != chosen))
            chosen = null;
        if ((goal ?? work.Thing ?? chosen) is { } thing)
            player.Clicked = thing;
        if (goal is not null || chosen is not null || held == UseKey)
            lastInMind = Time.Now;
        else if (Time.Now - lastInMind > Pause)
            player.Clicked = null;
    }

    /// <summary>
    /// Uses the thing as soon as the player stands at it. Whoever is caught on his way there has something else to do; one who knew that somebody was
    /// after him runs on, as to any other place.
    /// </summary>
    void Follow(MainPlayerComponent player, bool isDown)
    {
        if (player.IsSteering)
        {
            if (IsOffByKeys(player, isDown))
                goal = null;
        }
        else if (Danger.FindAssailant() is { } assailant)
        {
            goal = null;
            if (runs)
                return;

            way.Stop(player);
            player.BreakOff(assailant);
            player.StandGround();
        }
        else if (player.mCurFocus == goal && (!(goal is HomeNetBuildProp || (goal is MapChest && player.PathFinding)) || player.HasAtHand(goal)))
        {
            work.Begin(goal);
            goal = null;
            player.PathStop(false);
            Hold(UseKey);
        }
        else if (!triesAgain && player is { PathFinding: false, IsBarred: false } && goal is not null)
        {
            triesAgain = true;
            way.Go(player, (goal is HomeNetBuildProp or MapChest ? player.FindStandAt(goal) : null) ?? goal.Center);
        }
    }

    /// <summary>
    /// Steering takes the player off what he has clicked. But whoever changes from the keys to the mouse may let go of them only a moment later.
    /// </summary>
    bool IsOffByKeys(MainPlayerComponent player, bool isDown)
    {
        const double Overlap = 0.6;
        return player.IsSteering && !isDown && Time.Now - pressedSince > Overlap;
    }

    void SetOutAfterAll(MainPlayerComponent player, bool isDown)
    {
        var isHeld = isDown && Time.Now - pressedSince > HoldTime;
        if (!player.IsSteering && !isDown)
            way.Go(player, way.End);
        isPlacePutOff = !isHeld && !IsOffByKeys(player, isDown) && (player.IsSteering || isDown);
    }

    /// <summary>Never lets go of a key that the player holds himself.</summary>
    void Hold(Key key)
    {
        if (held != Key.None)
            Input.Current.Lend(held, false);
        if (key != Key.None && Input.Current.StaysHeld(key))
            key = Key.None;
        if (key == Key.None)
            work.End();
        held = key;
        if (held != Key.None)
            Input.Current.Lend(held, true);
    }
}

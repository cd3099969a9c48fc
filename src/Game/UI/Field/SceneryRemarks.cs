using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// What there is to be said of something that a player clicks though it is of no use: a tree that stays, a bench, his dog, a friend. Of what
/// others have left standing he speaks himself.
/// </summary>
public sealed class SceneryRemarks
{
    /// <summary>Metres between the pointer and the middle of a dog that is meant, and how high that is. The same of a person.</summary>
    const float DogLength = 0.7f, DogBody = 0.4f, DogHeight = 0.4f, Girth = 0.8f, Chest = 1.1f;

    /// <summary>Whoever goes with the player is often where he wants to walk, so only his body is meant.</summary>
    const float Body = 0.4f;

    /// <summary>Metres at which the player looks at what he stands before, and how high his eyes are.</summary>
    const float Reach = 2, Eyes = 1.4f;

    /// <summary>By so much, in radians, he looks to the left and to the right when nothing is straight ahead, and last to his sides.</summary>
    const float Glance = 0.5f, Side = 1.3f;

    /// <summary>Of each model of the scenery the text whose key ends with its name.</summary>
    const string Key = "txt_look_";

    /// <summary>
    /// Seconds after which he says again why he drinks from no pool, and that a wheel or a door is stuck and a well is dry: they don't look it.
    /// </summary>
    const double Pause = 40, WheelPause = 3;

    /// <summary>The same for what stands there only once: nobody clicks on it to get past, and his words have gone by then.</summary>
    const double RarePause = 4;

    /// <summary>The same after a press of the key, which is held to gather, too.</summary>
    const double KeyPause = 12;

    /// <summary>What an ornament says from the second time on: its number and the turn follow.</summary>
    const string Touched = "txt_touch_";

    const string Wheel = Key + "valve", Well = Key + "well", Indoors = Key + "indoors";

    /// <summary>Metres on the ground by which a click may miss. One can look through a wheel, and between slats.</summary>
    const float Finger = 0.25f;

    /// <summary>What he has said on this visit, and when. Many click on a hedge only to get past it, and nobody reads a notice aloud twice.</summary>
    readonly Dictionary<string, double> said = [];

    /// <summary>How often the player has touched each kind of ornament since it last began anew.</summary>
    readonly Dictionary<int, int> touched = [];

    public static SceneryRemarks Current => World.Current.Get<SceneryRemarks>();

    public void BeginVisit() => said.Clear();

    /// <summary>Answers what shows that; null when nothing of that kind lies under the pointer.</summary>
    /// <param name="ray">Through the pointer.</param>
    /// <param name="ground">Where it meets the ground.</param>
    /// <param name="isTree">A tree of the scenery is there.</param>
    public Action? Find(Ray ray, Vector3 ground, bool isTree)
    {
        if (FindDog(ray) is { } dog)
            return () => Pet(dog);
        if (FindFriend(ray) is { } friend)
            return () => SmallTalk.Current.Answer(friend);
        if (isTree)
            return () => ShowTip("txt_collect_tree_stays");

        return FindHomely(ray.Origin, ground, HouseWay.FindHidden(ray))
            ?? (FindSceneryAround(ray.Origin, ground) is { } thing ? () => SpeakOf(thing, ground) : null);
    }

    /// <summary>Whether the pointer is on a dog himself: he comes before what stands behind him.</summary>
    public static bool IsOnDog(Ray ray) => FindDog(ray, DogBody) is not null;

    /// <summary>Lets the player speak of what he stands before. False when there is nothing to say of it, or he has said it.</summary>
    public bool SpeakOfNext(ICharacterUnit player)
    {
        if (FindHomely(EyesOf(player), player.Position + player.Direction * Reach, static _ => false) is { } words)
        {
            words();
            return true;
        }

        var eyes = EyesOf(player);
        if ((ClanHouse.Find(eyes, Before(player, 0)) ?? ClanHouse.Find(eyes, Before(player, Glance))
            ?? ClanHouse.Find(eyes, Before(player, -Glance))) is { } house)
        {
            ClanHouse.Enter(house);
            return true;
        }

        return (FindScenery(eyes, Before(player, 0)) ?? FindScenery(eyes, Before(player, Glance))
            ?? FindScenery(eyes, Before(player, -Glance)) ?? FindScenery(eyes, Before(player, Side))
            ?? FindScenery(eyes, Before(player, -Side))) is { } thing && Speak(KeyOf(thing), PauseAfter(thing, KeyPause));
    }

    /// <summary>The same of what grows around him in a friend's garden. At home he would reach for it from here.</summary>
    public static bool SpeakOfGrown(ICharacterUnit player)
    {
        const float Beside = 3;
        var grown = FindGrown(player.Position, plant => plant.Position.HorizonDistance(player.Position) < Beside);
        grown?.Invoke();
        return grown is not null;
    }

    /// <summary>Lets the player say why he doesn't drink from a pool, and where he would. False when he has just said it.</summary>
    public bool SpeakOfWater(Vector3 from) => Waters.FindFarShallows(from) is { } pool
        ? Speak("txt_look_pool_there", Pause, NetZWaveState.NameOf(NetZWaveState.SideTowards(pool - from)))
        : Speak("txt_look_pool", Pause);

    /// <summary>The foremost under the pointer who has something to say, or is another player who stands there; null for nobody.</summary>
    public static ICharacterUnit? FindFriend(Ray ray) =>
        SceneUnitContainer.FriendPlayers.Where(
            person => (SmallTalk.ModelOf(person) > 0 || person is NetPawn { IsAlive: true, IsMoving: false })
                && IsAt(person, ray, Chest, person is HeroComponent ? Body : Girth)).MinBy(person => Vector3.Distance(person.Position, ray.Origin));

    /// <summary>Whether the pointer is on somebody, so many metres above the ground.</summary>
    internal static bool IsAt(ISceneUnit unit, Ray ray, float height, float reach) =>
        Vector3.Cross(unit.Position + Vector3.UnitY * height - ray.Origin, ray.Direction).Length() < reach;

    /// <summary>Whether a building is only there to be looked at, and touched.</summary>
    public static bool IsOrnament(HomeNetBuildProp building) =>
        building.ModelData is { iFunctionType: NetHomeBuild.functype_normal, iType: not NetHomeBuild.type_base };

    /// <summary>
    /// The player touches an ornament, and hears and reads what it is like. Some have more to say to whoever comes back, such as a bookshelf.
    /// </summary>
    public static void Touch(HomeNetBuildProp ornament)
    {
        ornament.BuildInfo.StartInteract();
        var id = ornament.BuildInfo.BuildID;
        var touched = Current.touched;
        var turn = touched[id] = touched.GetValueOrDefault(id) + 1;
        if (LocalData.Instance.HasString($"{Touched}{id}_{turn - 1}"))
        {
            ShowTip($"{Touched}{id}_{turn - 1}");
            return;
        }

        touched[id] = 1;
        if (LocalData.Instance.ItemAll.GetValueOrDefault(id) is { sDesc: var words })
            Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.LanguageParseData.GetStringFromNowLanguage(words));
    }

    static MeshRenderer? FindSceneryAround(Vector3 eye, Vector3 ground) => FindScenery(eye, ground)
        ?? FindScenery(eye, ground + Vector3.UnitX * Finger) ?? FindScenery(eye, ground - Vector3.UnitX * Finger)
        ?? FindScenery(eye, ground + Vector3.UnitZ * Finger) ?? FindScenery(eye, ground - Vector3.UnitZ * Finger);

    static Vector3 Before(ICharacterUnit player, float aside) =>
        player.Position + Vector3.Transform(player.Direction, Quaternion.CreateFromAxisAngle(Vector3.UnitY, aside)) * Reach;

    static Vector3 EyesOf(ICharacterUnit player) => player.Position + Vector3.UnitY * Eyes;

    /// <summary>Shows what is to be said of the nearest ornament, or of what a guest has to leave alone; null when neither is in sight there.</summary>
    static Action? FindHomely(Vector3 eye, Vector3 ground, Func<Vector3, bool> isHidden)
    {
        var texts = LocalData.Instance;
        foreach (var building in HomeSceneContainer.NetBuildings.Values.OrderBy(thing => Vector3.Distance(thing.Center, eye)))
        {
            var isOrnament = IsOrnament(building);
            if ((!isOrnament && !ThingAim.IsHosts(building)) || !Covers(building, eye, ground) || isHidden(building.Center)
                || texts.ItemAll.GetValueOrDefault(building.BuildInfo.BuildID) is not { sItemName: var name })
                continue;

            return isOrnament
                ? () => Touch(building)
                : () => TellGuest(name, "txt_guest_builds_elsewhere");
        }

        return FindGrown(ground, thing => thing.mBound.IsBetween(eye, ground));
    }

    /// <summary>The same of what grows in a friend's garden, nearest to a place.</summary>
    static Action? FindGrown(Vector3 place, Func<HomeScenery, bool> isMeant)
    {
        var garden = SceneDefine.HomeNode.OrNull()?.Object.GetAllBelow<HomeScenery>();
        return garden?.Where(isMeant).MinBy(thing => thing.Position.HorizonDistance(place)) is { Title: var grown }
            ? () => TellGuest(grown, "txt_guest_hands_off")
            : null;
    }

    /// <summary>A thing isn't for guests. If something is, they hear of that too, or where friends build together.</summary>
    static void TellGuest(string thing, string refusal)
    {
        var hasBoard = NetData.Instance.HomeData?.lBuilds.Exists(static building => building is NetHomeBuildBoard) == true;
        ShowTip(hasBoard ? "txt_guest_may_write" : refusal, thing);
    }

    /// <summary>Of a dog who lies hurt or asleep at his kennel the player sees what he needs.</summary>
    static void Pet(HomePetComponent dog)
    {
        if (dog.CProperty is HomePetProperty { MotionState: PlayerMotionState.Sleeping, HomeBuildSrl: var kennel }
            && NetData.Instance.MyHomeData?.GetBuilding<NetHomeBuildDogHouse>(kennel) is { } his)
        {
            his.StartInteract();
            return;
        }

        dog.Greet();
        PlaceSound.Play(PlaceSound.Bark, dog.Position);
        ShowTip("txt_dog_petted", dog.CProperty?.Name);
    }

    /// <summary>The dog who is petted when somebody clicks there; null for none.</summary>
    public static HomePetComponent? FindDog(Ray ray) => FindDog(ray, DogLength);

    static HomePetComponent? FindDog(Ray ray, float reach) =>
        SceneUnitContainer.FriendPlayers.OfType<HomePetComponent>().FirstOrDefault(dog => IsAt(dog, ray, DogHeight, reach));

    static bool Covers(HomeNetBuildProp building, Vector3 eye, Vector3 ground) =>
        SceneUnitContainer.GetUnit<HomeUnit>(building.UnitSrl) is { mBound: { Size.Y: > 0 } body } && body.IsBetween(eye, ground);

    static string KeyOf(MeshRenderer thing) => Key + thing.Mesh!.Name;

    /// <summary>
    /// The nearest thing under the pointer of which something is to be said; null for nothing. What stands on a boat is meant before the boat.
    /// </summary>
    static MeshRenderer? FindScenery(Vector3 eye, Vector3 ground)
    {
        MeshRenderer? found = null;
        var least = float.MaxValue;
        var place = default(Bounds);
        var renderers = World.Current.Get<RenderList>().Renderers;
        for (var i = 0; i < renderers.Count; i++)
        {
            if (renderers[i] is not MeshRenderer { Mesh: { } mesh } renderer || !renderer.IsBetween(eye, ground)
                || !LocalData.Instance.HasString(Key + mesh.Name))
                continue;

            var distance = Vector3.Distance(eye, renderer.Bounds.Center);
            if ((found is not null && renderer.Bounds.Contains(place.Center)) || (distance >= least && !place.Contains(renderer.Bounds.Center)))
                continue;

            least = distance;
            place = renderer.Bounds;
            found = renderer;
        }

        return found;
    }

    /// <summary>Whoever goes on clicking into the rooms of a house that is cut open looks for its door.</summary>
    void SpeakOf(MeshRenderer thing, Vector3 ground)
    {
        if (!Speak(KeyOf(thing), PauseAfter(thing, RarePause)) && thing.Stump is not null && !GeometryExtensions.IsWalkable(ground))
            Speak(Indoors, WheelPause);
    }

    static double PauseAfter(string key) => key is Wheel or Well ? WheelPause : double.PositiveInfinity;

    static double PauseAfter(MeshRenderer thing, double ifRare) =>
        Math.Min(PauseAfter(KeyOf(thing)), IsOnlyOne(thing) ? ifRare : double.PositiveInfinity);

    static bool IsOnlyOne(MeshRenderer thing) =>
        !World.Current.Get<RenderList>().Renderers.Any(other => other != thing && other is MeshRenderer { Mesh: { } mesh } && mesh.Name == thing.Mesh!.Name);

    bool Speak(string key, double pause, params object?[] values)
    {
        if (NetData.Instance.MainPlayerData is not { } player || (said.TryGetValue(key, out var time) && Time.Now - time < pause))
            return false;

        said[key] = Time.Now;
        var words = new NetPlayerChatBubbleBaseCtrl.ChatBubbleData(
            player.PlayerId, SceneUnitContainer.MainPlayer?.Srl ?? 0, LocalData.Instance.Format(key, values))
        {
            IsIdle = true,
        };
        Post(UIMsg.MsgCode.ChatBubbleMessage, words);
        return true;
    }
}

using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Server.Files;
using Wyx.Services;
using Zell;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Scenes;

/// <summary>Dressed survivors who walk about, work and fight: first a few to look at, or a hundred to measure.</summary>
sealed class PeopleScene : Component
{
    static readonly int[][] Wardrobes =
        [[], [2500, 2501, 2502, 2503], [2510, 2511, 2512, 2513], [2520, 2521, 2522, 2523], [2530, 2531, 2532, 2533]];
    static readonly int[] Weapons = [0, 2000, 2010, 2045, 2105, 2115];
    static readonly int[] Bags = [0, 2800, 2805, 2810, 2815];
    static readonly string[] Acts = ["skill_chop", "skill_swing", "skill_thrust", "skill_rifle", "skill_mine"];

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    FileServer? files;

    public int Count { get; set; } = 12;

    public static void Build(int count)
    {
        var ground = new SceneObject("Ground").Add<MeshRenderer>();
        ground.Mesh = CampGround.Make([]);
        ground.CastsShadow = false;
        CampScene.PutLights();
        CampScene.PutCamera(count > 20 ? 15 : 8);
        var grid = new SceneObject("Grid");
        grid.SetActive(false);
        grid.Add<GridComponent>().Data = new GridData(60, 60, 0.5f, null);
        grid.SetActive(true);
        new SceneObject("People").Add<PeopleScene>().Count = count;
    }

    protected override void OnStarted()
    {
        WyxGameService.messageBus = new WyxBasicMessageBus();
        var folders = World.Current.Get<DataFolders>();
        folders.Writable = folder.FullName;
        files = new FileServer(new ReleasedFiles(folders.Packaged))
        {
            Board =
            { Servers = [new ListedServer(1, "", 1, "127.0.0.1", 0, ["1"], "", 1)] }
        };
        World.Current.Get<ClientConfig>().UseServer(files.Host);
        LocalData.Instance.InitInternalStr();
        LocalData.Instance.Initialize();
        ResourceManager.Instance.Init(this);
        SceneDefine.InitScene();
        NetFileMgr.InitFileSystem(this);
    }

    protected override void OnFrame()
    {
        NetFileMgr.OnUpdate(this);
        ResourceManager.Instance.OnUpdate();
        if (Count == 0 || NetFileMgr.CurState != NetFileMgrState.Successed)
            return;

        CharacterSpawner.SpawnPlayer(new MainPlayerInfo(Describe(0), new ProtoPlayerMapState()), Vector3.Zero, Rotation.Yaw(180));
        for (var i = 1; i < Count; i++)
            Put(i);
        Count = 0;
    }

    protected override void OnDestroyed()
    {
        files?.Dispose();
        folder.Delete(true);
    }

    void Put(int number)
    {
        var random = World.Current.Random;
        var side = (int)MathF.Ceiling(MathF.Sqrt(Count));
        var place = new Vector3(number % side - (side - 1) / 2f, 0, number / side - (side - 1) / 2f) * (Count > 20 ? 1.3f : 1.7f);
        var item = new SceneObject("survivor") { Layer = Layers.Units };
        item.Transform.Position = place;
        item.Transform.Rotation = Rotation.Yaw(180 + random.Range(-40f, 40f));
        var survivor = item.Add<Survivor>();
        item.Add<BoxCollider>();
        survivor.Act = number % 3 == 0 ? Acts[number / 3 % Acts.Length] : null;
        survivor.RegisterToSceneMgr();
        survivor.InitProperty(new NetCharacterInfo(0, Describe(number)), false);
        var property = survivor.CProperty!;
        ResourceManager.Instance.LoadInstance(new CharacterLoadReq(property.ModelPath, property.AnimPath, survivor.Srl));
    }

    static ProtoPlayerInfo Describe(int number)
    {
        var clothes = Wardrobes[number % Wardrobes.Length];
        ProtoInventoryItem? Item(int id) =>
            id == 0 ? null : new() { itemId = id, itemCount = 1, equipAttr = new() { durabilityCurrent = 1 } };
        return new ProtoPlayerInfo
        {
            roleId = number % 3 + 1,
            curHP = 100,
            playerLevel = 1,
            playerName = "",
            playerHairStyle = (number % 3 + 1) * 100 + number / 3 % 3 + 1,
            playerHairColorId = number % 6 + 1,
            playerBodyColorId = number % 5 + 1,
            roleEquips = new ProtoRoleEquip
            {
                weaponInfo = Item(Weapons[number % Weapons.Length]),
                PackageInfo = Item(Bags[number / 2 % Bags.Length]),
                HeadInfo = Item(clothes.ElementAtOrDefault(number % 4 == 0 ? 9 : 0)),
                ChestInfo = Item(clothes.ElementAtOrDefault(1)),
                LegInfo = Item(clothes.ElementAtOrDefault(2)),
                ShoesInfo = Item(clothes.ElementAtOrDefault(3)),
            },
        };
    }
}

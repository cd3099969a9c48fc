using CSV;
using Engine;
using Rules;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Where everybody finds the game's tables, texts and tuning values.</summary>
public sealed partial class LocalData
{
    [ThreadStatic] static LocalData? instance;

    GameCSVData? mCSV;

    LocalData() => World.Current.Scenes.Changed += FreeFollowPoints;

    public static LocalData Instance => instance ??= new();

    /// <summary>Also set after a load that broke off: what came before the fault is there.</summary>
    public bool mbLoaded { get; private set; }

    public bool IsLoaded => mbLoaded;

    public CSVData? csvdata => mCSV;

    /// <summary>Reckoned when somebody first asks.</summary>
    public MakingLevels MakingLevels => field ??= new(TableSet.Current);

    /// <summary>By thing, the benches that make it, or the pieces that turn into it. Reckoned when somebody first asks.</summary>
    public ILookup<int, CSVHomeBuildModel> Makers => field ??= (
        from model in HomeBuildModel.Values
        from parameter in model.sFunctionParam.Split(';')
        let recipe = Numbers.TryInt(parameter, out var id) ? HomeBuildRecipe.GetValueOrDefault(id) : null
        where recipe?.iProductItemID > 0
        select (recipe.iProductItemID, model)).ToLookup(static way => way.iProductItemID, static way => way.model);

    /// <summary>The login server that the game turns to, until the player chooses another.</summary>
    public string LoginIP { get; set; } = World.Current.Get<DefaultServer>().Address;

    public int LoginPort { get; set; } = World.Current.Get<DefaultServer>().Port;

    public string DefaultSvrId { get; set; } = World.Current.Get<DefaultServer>().Id;

    /// <summary>Known once the tables are loaded.</summary>
    public string? DefaultSvrName { get; set; }

    /// <summary>The downloaded tables could not be taken, and those that came with the program serve in their place.</summary>
    public bool HasRefusedDownload { get; private set; }

    /// <summary>Loads the newest tables, unless they are loaded.</summary>
    public void Initialize()
    {
        if (IsLoaded)
            return;

        InitInternalStr();
        var files = World.Current.Get<ConfigFiles>();
        if (files.DownloadedTables() is { } newest)
        {
            if (Load(newest))
            {
                Complete();
                return;
            }

            // What was read of them must not mix with the others.
            DestroyInstance();
            Instance.InitInternalStr();
            Instance.HasRefusedDownload = true;
        }

        Instance.LoadBuiltIn(files);
    }

    /// <summary>Puts an empty store in the place of this one, so that newer tables can be loaded.</summary>
    public void DestroyInstance()
    {
        mbLoaded = false;
        World.Current.Scenes.Changed -= FreeFollowPoints;
        instance = new();
    }

    void LoadBuiltIn(ConfigFiles files)
    {
        if (files.BuiltInTables() is not { } blob)
        {
            MyLog.LogError("无法加载csv数据");
            return;
        }

        Load(blob);
        Complete();
    }

    void Complete()
    {
        DefaultSvrName = GetString("default_server_name");
        DiaryChapteOrder.Sort();
        mbLoaded = true;
    }

    /// <summary>Whether all tables could be read and used.</summary>
    bool Load(byte[] blob)
    {
        try
        {
            TableSet.Current.ReportError = MyLog.LogError;
            var loader = new GameCSVData(this);
            loader.Load(blob);
            mCSV = loader;
            OrderLevels();
            return loader.IsWhole;
        }
        catch (Exception error)
        {
            MyLog.LogError($"csv数据加载过程中发生异常{error}");
            return false;
        }
    }
}

using System.Text.Json.Nodes;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.AssetLoad;
using Zell.Character;
using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One building of a home: what it is, where it stands and which way it faces.</summary>
public class NetHomeBuild(long srl, CSVHomeBuildModel model, int cellId, int ori)
{
    public const int ori_left = 0;
    public const int ori_fwd = 1;
    public const int ori_right = 2;
    public const int ori_back = 3;

    public const int type_base = 1;
    public const int type_defence = 2;
    public const int type_resource = 3;
    public const int type_decorate = 4;
    public const int type_function = 5;

    public const int functype_normal = 0;
    public const int functype_box = 1;
    public const int functype_production = 2;
    public const int functype_health = 3;
    public const int Functype_BuildFill = 4;
    public const int Functype_Car = 5;
    public const int Functype_Bed = 6;
    public const int Functype_DogHouse = 7;
    public const int Functype_Mail = 8;
    public const int Functype_Bike = 9;
    public const int Functype_Couch = 10;
    public const int Functype_Board = 11;
    public const int Functype_Friend = 12;
    public const int Functype_Chat = 13;
    public const int Functype_Clan = 14;
    public const int Functype_World_map = 15;
    public const int Functype_Cage = 16;
    public const int Functype_Trap = 17;
    public const int Functype_Mine = 18;
    public const int Functype_RobLogs = 19;
    public const int Functype_Fence = 20;
    public const int Functype_Garage = 21;
    public const int Functype_Sofa = 22;

    /// <summary>The part of its hit points up to which a building is cracked, and a lamp dark.</summary>
    public const float CrackedPart = 0.67f;

    /// <summary>Seconds before the end of which nothing is promised any more: the server may reckon them as past.</summary>
    const int Doubt = 5;

    public long BuildSrl { get; } = srl;

    public CSVHomeBuildModel ModelData { get; } = model;

    /// <summary>The cell of its corner with the lowest x and z.</summary>
    public int CellId { get; private set; } = cellId;

    public int Orientation { get; private set; } = ori;

    /// <summary>The part of its hit points that the late have left of it.</summary>
    public float Intact { get; set; } = 1;

    /// <summary>It is a friend's, who mends it himself.</summary>
    public bool IsFriends { get; set; }

    /// <summary>The late have beaten it, and it is mended by hand. A fence is mended with parts once it is down.</summary>
    public virtual bool IsBeaten => Intact < 1 && !IsFriends;

    /// <summary>A hammer hangs over it in peace.</summary>
    public virtual bool WantsMending => IsBeaten;

    /// <summary>The real time at which the player has put it up or improved it; long ago for what he found standing.</summary>
    public double BuiltAt { get; set; } = double.NegativeInfinity;

    /// <summary>What stood there before he did; null for nothing.</summary>
    public NetHomeBuild? Replaced { get; set; }

    /// <summary>He has put it up within the last hour, and gets back all that it took.</summary>
    public bool ComesBackWhole => !IsBeaten && Time.Real - BuiltAt < HomeRules.Regret - Doubt;

    /// <summary>Its owner has put it out, until the late are gone.</summary>
    public bool IsPutOut { get; set; }

    /// <summary>It shines at night.</summary>
    public virtual bool IsLit => BuildID == KnownIds.HomeBuildModel.OilLamp && !IsPutOut && Intact > CrackedPart;

    /// <summary>Somebody has come for the light, whom it keeps here.</summary>
    public bool CanBePutOut => IsLit && NetData.Instance.ZWaveContext is { IsLightSought: true };

    /// <summary>One more blow would take it.</summary>
    public bool IsDown => HomeRules.IsDown(ModelData, ModelData.iMaxHP - Lost);

    /// <summary>Nobody mends a thing while the late are in the yard. In the pauses of their visit there is time for it.</summary>
    public bool CanBeMended => IsBeaten && NetData.Instance.ZWaveContext is not { Walking: > 0, IsQuiet: false };

    /// <summary>What mends it.</summary>
    public List<(int Id, int Count)> Mending => HomeRules.MendingOf(ModelData, Lost);

    public int BuildID => ModelData.iBuildID;

    public virtual bool Producting => false;

    /// <summary>The player may take it back into a bag.</summary>
    public virtual bool Recyclable => ModelData.iRecycling == 0 && !IsBeaten;

    int Lost => (int)MathF.Round((1 - Intact) * ModelData.iMaxHP);

    protected static bool IsInOwnHome => NetData.Instance.HomeData is { IsMyHome: true };

    protected static bool IsInAnyHome => NetData.Instance.HomeData is not null;

    public static int opposite_ori(int ori) => HomeRules.Opposite(ori);

    public static bool IsFloor(CSVHomeBuildModel model) => HomeRules.IsFloor(model);

    /// <summary>Windows and doors are walls too.</summary>
    public static bool IsWall(CSVHomeBuildModel model) => HomeRules.IsWall(model);

    public static bool IsDoor(CSVHomeBuildModel model) => HomeRules.IsDoor(model);

    /// <summary>Appends the items of a text such as "5;2:7;1". What can't be read is skipped.</summary>
    public static void ParseItems(string? text, List<ProtoBaseItem> list)
    {
        if (text is null)
            MyLog.LogError("ParseItems Failed");
        else
            list.AddRange(HomeRules.ParseItems(text).Select(item => new ProtoBaseItem { itemId = item.Id, itemCount = item.Count }));
    }

    /// <summary>Takes over what the server doesn't tell, when the home is read anew.</summary>
    public virtual void Resume(NetHomeBuild before) => BuiltAt = before.BuiltAt;

    public void UpdatePos(int cellId, int ori)
    {
        CellId = cellId;
        Orientation = ori;
    }

    /// <summary>The player uses the building.</summary>
    public virtual void StartInteract() => PlayInteractiveSound();

    public virtual void EndInteract()
    {
    }

    public virtual void PlayInteractiveSound() => UISound.Play(ModelData.sTouchSoundPath);

    /// <summary>What an export tells of the building, under a number of its own.</summary>
    public virtual JsonNode FormatJson(int idx) =>
        new JsonObject { ["buildSrl"] = idx, ["buildId"] = ModelData.iBuildID, ["buildPos"] = CellId, ["buildDir"] = Orientation };

    /// <summary>What is left of a countdown that came at some real time.</summary>
    protected static int SecondsLeft(int seconds, double receivedAt, double speed = 1) =>
        seconds < 1 ? 0 : (int)Math.Max(0, seconds - Math.Floor((Time.Real - receivedAt) * speed));

    /// <summary>Opens the panel of the building, with its sound.</summary>
    protected void Open(UIMsg.MsgCode code, object? data = null)
    {
        Post(code, data);
        PlayInteractiveSound();
    }

    /// <summary>The first numbers of the model's parameter, as far as they can be read. Mistakes are logged with the kind's name.</summary>
    protected List<int> ReadParam(int count, string kind)
    {
        var numbers = new List<int>();
        if (string.IsNullOrEmpty(ModelData.sFunctionParam))
            return numbers;

        var parts = ModelData.sFunctionParam.Split(';');
        if (parts.Length < Math.Min(count, 2))
        {
            MyLog.LogError($"{kind}参数解析失败 ： {BuildID}");
            return numbers;
        }

        while (numbers.Count < Math.Min(count, parts.Length) && Numbers.TryInt(parts[numbers.Count], out var number))
            numbers.Add(number);
        if (numbers.Count < count)
            MyLog.LogError($"{kind}参数类型转换失败 ： {BuildID}");
        return numbers;
    }
}

using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetGuideConst;

namespace Zell.GameData;

partial class NetGuideInfo
{
    const string RoleCreate = "role_create";
    const string ZombieWave = "zombie_wave";

    readonly int mNarrateGuideId = LocalData.Instance.Globals.IsCompileStoryGuideId;
    readonly int mNarrateGuideGroupId = LocalData.Instance.Globals.IsCompileStoryGuideGroupId;

    /// <summary>
    /// What the server keeps: above all the last saved step of each group. Null when it couldn't be read; then it is never written over.
    /// </summary>
    readonly JsonObject? mSvrJson;

    /// <summary>For a role of which the server knows nothing: it begins after the story.</summary>
    public NetGuideInfo()
    {
        GuideType = EGuideType.Formal;
        mSvrJson = [];
        InitInfo();
        CommitData(0);
    }

    public NetGuideInfo(ProtoPlayerGuideInfo info)
    {
        mSvrJson = Parse(info.etcJson);
        GuideType = mSvrJson is null ? EGuideType.AllDone : (EGuideType)info.judgeId;
        if (mSvrJson is not null)
            ReadNotes(mSvrJson);
        if (!IsAllDone)
            InitInfo();
    }

    /// <summary>1 once the player has been warned of the waves.</summary>
    public int ZombieWaveNoticed { get; set; }

    public void SetZombieWaveNoticed()
    {
        ZombieWaveNoticed = 1;
        mSvrJson?[ZombieWave] = 1;
        CommitData(0);
    }

    static string KeyOf(int group) => group.ToString(CultureInfo.InvariantCulture);

    static JsonObject? Parse(string text)
    {
        try
        {
            if (JsonNode.Parse(text, documentOptions: new() { AllowDuplicateProperties = false }) is JsonObject record)
                return record;
        }
        catch (JsonException)
        {
            // Told below, like any other text that is no record.
        }

        MyLog.LogError("The guide's record can't be read");
        return null;
    }

    static int? StepIn(JsonNode? value) => value is JsonValue number && number.TryGetValue(out int id) ? id : null;

    void ReadNotes(JsonObject record)
    {
        if (long.TryParse(record[RoleCreate]?.ToString(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var created))
        {
            NetData.Instance.RoleCreatedTime = created;
        }
        else
        {
            if (record.ContainsKey(RoleCreate))
                MyLog.LogError("parse role_create failed");
            record[RoleCreate] = NetData.Instance.RoleCreatedTime;
            CommitData(0);
        }

        if (Numbers.TryInt(record[ZombieWave]?.ToString() ?? "", out var noticed))
            ZombieWaveNoticed = noticed;
        else if (record.ContainsKey(ZombieWave))
            MyLog.LogError("parse zombie_wave failed");
    }

    void InitInfo()
    {
        foreach (var row in LocalData.Instance.GameGuide.Values)
        {
            if (GuideType == EGuideType.Narrate || row.iGroupID != mNarrateGuideGroupId)
                Restore(row, ChainOf(row.iGroupID));
        }

        SceneDefine.OnSwitchComplete += OnUIStart;
    }

    /// <summary>A step is saved when it begins, and counts as done from then on. Only the walk to a marker comes again.</summary>
    void Restore(CSVGameGuide row, NetGuideChain chain)
    {
        if (!mSvrJson!.TryGetPropertyValue(KeyOf(row.iGroupID), out var value))
        {
            if (IsTaskDone(row.iAutoCompleteTask))
                Open(row);
            chain.Append(row);
            return;
        }

        if (StepIn(value) is not { } saved)
            return;

        if (row.iGameGuideID > saved || (row.iGameGuideID == saved && row.iCompleteCondtion1 == CompleteMoveTo2))
        {
            if (!IsTaskDone(row.iAutoCompleteTask))
                chain.Append(row);
            return;
        }

        Open(row);
        if (row.iCompleteCondtion1 is CompleteMoveTo or CompleteMoveTo2
            && NetGuideRuntime.ParseMoveTo(row.sCompleteParameter1, out var goal, out _))
            SavePlace(row, goal);
    }

    void Save(CSVGameGuide row)
    {
        var key = KeyOf(row.iGroupID);
        if (!mSvrJson!.TryGetPropertyValue(key, out var value) || StepIn(value) is not null)
            mSvrJson[key] = row.iGameGuideID;
        CommitData(row.iGameGuideID);
    }

    void CommitData(int currGuideId)
    {
        if (IsAllDone)
            SceneDefine.OnSwitchComplete -= OnUIStart;
        if (mSvrJson is null || !NetworkManager.Instance.IsInitialized)
            return;

        var info = new ProtoPlayerGuideInfo { currentGuideId = currGuideId, judgeId = (int)GuideType, etcJson = mSvrJson.ToJsonString() };
        NetworkManager.Instance.MapProxy?.ProtoCommitGuideInfoRequest(new() { info = info });
    }
}

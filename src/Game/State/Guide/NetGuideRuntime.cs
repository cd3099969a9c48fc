using System.Numerics;
using CSV;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One step of the guide.</summary>
public class NetGuideRuntime
{
    /// <summary>The parameter of a text about wounds, which waits until the player has some.</summary>
    const string OfWounds = "wounds";

    /// <summary>
    /// The parameters of texts about a first companion's letters, about friends, about eating and drinking, about the way home, about auto mode, and
    /// about who takes silver spoons.
    /// </summary>
    const string OfLetters = "letters", OfFriends = "friends", OfMeals = "meals", OfHome = "home", OfAuto = "auto", OfSpoons = "spoons";

    /// <summary>The map of a step that begins wherever the player is, except at home and on the world map.</summary>
    const int Outdoors = -1;

    /// <summary>The map of a step that begins wherever the player is, except on the world map and with friends.</summary>
    const int Anywhere = -2;

    Vector3 mMoveTo;
    float mfActiveRadius;
    bool mbTaskCompleted = true;

    public CSVGameGuide Data { get; set; } = new();

    /// <summary>What the hand has still to show.</summary>
    public Queue<CSVUIGuideAction> qUIActions { get; } = [];

    /// <summary>What is still to be read.</summary>
    public Queue<CSVUIGuideDesc> qUIDesc { get; } = [];

    /// <summary>The character who has to arrive, when the step waits for somebody else's walk.</summary>
    public int NPCId { get; set; }

    public bool Completed { get; set; }

    public Vector3 MoveToPos => mMoveTo;

    /// <summary>The step can begin here and now.</summary>
    public virtual bool IsOn => mbTaskCompleted && IsHere && State.MainPlayerData?.Level >= Data.iNeedLv
        && (!IsOfWounds || State.MainPlayerData is { IsHurt: true });

    /// <summary>The player has long done what the step shows. Nobody whose wounds have closed meanwhile is told of them.</summary>
    public virtual bool IsOutdated => NetGuideInfo.IsTaskDone(Data.iAutoCompleteTask) || (IsOfWounds && State.MainPlayerData is { IsHurt: false });

    /// <summary>The player has come upon what the text tells of by himself. What the step opens is open by then.</summary>
    public bool IsOldNews => Data.sCompleteParameter1 switch
    {
        OfLetters => State.HeroData is { } heroes && (heroes.GetHerosCount() > 0 || heroes.FindWilling() is not null),
        OfFriends => State.MainPlayerData?.Friends is { AllFriendsList.Count: > 0 },
        OfWounds => State.MainPlayerData is { HasDressed: true },
        OfMeals => State.MainPlayerData is { HasEaten: true },
        OfAuto => SceneUnitContainer.MainPlayer is MainPlayerComponent { IsCollecting: true },
        OfSpoons => State.Festivalmarketeer is { HasTraded: true },

        // He is shown there what he builds with.
        OfHome => NetGuideInfo.HasShown(NetGuideConst.BuildHomeBtn),

        // Other texts tell of a blueprint.
        var blueprint => int.TryParse(blueprint, out var thing) && State.MainPlayerData?.KnowsHowToMake(thing) == true,
    };

    protected static NetData State => NetData.Instance;

    bool IsOfWounds => Data.sCompleteParameter1 == OfWounds;

    /// <summary>What there is to learn at home is learnt in one's own.</summary>
    bool IsHere => Data.iActionMapID switch
    {
        Outdoors => GetCurMapId() > 0 && State.MainPlayerData is { IsHome: false },
        Anywhere => GetCurMapId() > 0 && State.MainPlayerData is not { IsFriendHome: true },
        var map => map == GetCurMapId() && State.MainPlayerData is not { IsFriendHome: true },
    };

    /// <summary>0 on the world map.</summary>
    public static int GetCurMapId() =>
        LoadingSceneComponent.LoadSceneName == LoadingConfig.mainMap ? 0 : State.MainPlayerData?.CurMapId ?? 0;

    /// <summary>Reads x, z and a radius, like "0#14#3".</summary>
    public static bool ParseMoveTo(string param, out Vector3 move2, out float radius)
    {
        if (TryCircle(param.Split('#'), out move2, out radius))
            return true;

        MyLog.LogError("parse guide complete condition failed");
        return false;
    }

    /// <summary>The item, blueprint or building that the hand shows to the player's role.</summary>
    public static int SelectedId(CSVUIGuideAction action) =>
        State.MainPlayerData?.RoleType == 2 ? action.iSelectItemId2 : action.iSelectItemId1;

    public virtual void Init(CSVGameGuide? data)
    {
        NPCId = 0;
        Completed = false;
        Data = data ?? new();
        RestartActions();
        Fill(qUIDesc, Data.iListShowPanel, LocalData.Instance.UIGuideDesc);
        mbTaskCompleted = Data.iNeedTask <= 0 || NetGuideInfo.IsTaskDone(Data.iNeedTask);
        if (Data.iCompleteCondtion1 is NetGuideConst.CompleteMoveTo or NetGuideConst.CompleteMoveTo2)
            ParseMoveTo(Data.sCompleteParameter1, out mMoveTo, out mfActiveRadius);
        else if (Data.iCompleteCondtion1 == NetGuideConst.CompleteNPCMoveTo)
            ParseArrival(Data.sCompleteParameter1.Split('#'));
    }

    /// <summary>The hand begins anew.</summary>
    public void RestartActions() => Fill(qUIActions, Data.iListUIActions, LocalData.Instance.UIGuideAction);

    public virtual bool IsReachedTarget(Vector3 pos) => pos.HorizonDistance(mMoveTo) < mfActiveRadius;

    public virtual void OnInventoryUpdated()
    {
    }

    public virtual void OnDrawingStudied()
    {
    }

    public virtual void OnTaskCompleted() => mbTaskCompleted = mbTaskCompleted || NetGuideInfo.IsTaskDone(Data.iNeedTask);

    public virtual void OnEnd()
    {
        Completed = true;
        ActorContainer.OnGuideEnd(Data.iGameGuideID);
        Post(UIMsg.MsgCode.OnGuideEnd);
    }

    static void Fill<T>(Queue<T> queue, List<int> ids, Dictionary<int, T> rows)
    {
        queue.Clear();
        foreach (var id in ids.Where(rows.ContainsKey))
            queue.Enqueue(rows[id]);
    }

    static bool TryCircle(string[] numbers, out Vector3 middle, out float radius)
    {
        middle = Vector3.Zero;
        radius = 0;
        if (numbers is not [var first, var second, var third, ..]
            || !Numbers.TryFloat(first, out var x) || !Numbers.TryFloat(second, out var z) || !Numbers.TryFloat(third, out radius))
            return false;

        middle = new Vector3(x, 0, z);
        return true;
    }

    void ParseArrival(string[] numbers)
    {
        if (TryCircle(numbers, out mMoveTo, out mfActiveRadius) && numbers is [_, _, _, var npc, ..] && Numbers.TryInt(npc, out var id))
            NPCId = id;
        else
            MyLog.LogError("NetNpcArriveGuide parse guide complete condition failed");
    }
}

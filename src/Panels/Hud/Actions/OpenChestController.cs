using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using static Zell.Messages.OpenChestData;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Counts down the time that a chest or a rescue takes, where it happens, and asks the server for the chest.</summary>
public sealed class OpenChestController : INUICtrlMsg
{
    /// <summary>The clock goes by at most one such step in a frame.</summary>
    const float Step = 0.1f;

    /// <summary>What rounding leaves of a time that is over.</summary>
    const float Crumb = 0.001f;

    const float PixelsAbove = 50;

    readonly SceneObject _OpenChestGo;
    readonly Sprite _TimeFill;
    readonly Camera? mUICam;
    float _CurDuring, _MaxDuring, _OpenTimeDetla;

    /// <summary>The chest of the running bar; null for a rescue.</summary>
    OpenChestData? chest;

    /// <summary>The serial of the unit over which a rescue is shown.</summary>
    int _updateSrl;

    public OpenChestController(SceneObject root, Camera? uiCamera)
    {
        mUICam = uiCamera;
        _TimeFill = root.Find<Sprite>("OpenChestTime/openChestFill");
        _OpenChestGo = _TimeFill.Object.Parent!;
        Stop();
        SetOpening(false);
    }

    bool IsRunning => _OpenChestGo.ActiveSelf;

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.OpenChest when msg.Data is OpenChestData data:
                SetOpening(true);
                Start(data, 0, data.Duration);
                break;
            case Code.StartRealtimMapRescure:
                Start(null, (int)msg.Data!, (float)msg.Data1!);
                break;
            case Code.StopRealtimMapRescure when chest is null:
                Stop();
                break;
            case Code.NetWait when msg.Data is false && chest is null:
                SetOpening(false);
                break;
            case Code.PlayerRelive or Code.CancelOpenChest:
                Cancel();
                break;
        }
    }

    public void OnUpdate()
    {
        // What the chest holds would lie on what the player has turned to. At a lock that is only the question whether he tries again.
        if (chest is { TOpen: not OpenType.RobHome } && Voices.Current.IsHeard(Voice.Panel))
            Cancel();
        if (!IsRunning)
            return;

        _OpenTimeDetla += Time.Delta;
        if (_OpenTimeDetla > Step)
        {
            _OpenTimeDetla = _OpenTimeDetla - Step;
            _CurDuring = _CurDuring - Step;
        }
        if (_CurDuring > Crumb)
            Show();
        else if (Stop() is { MapSrl: >= 1 } opened)
            OnTimeUp(opened);
    }

    /// <summary>Where the bar stands in the interface for a place of the world.</summary>
    public Vector3 ChestPosition(Vector3 chestWorldPos) => Camera.Main is { } main && mUICam.Exists()
        ? mUICam.FromScreen((main.ToScreen(chestWorldPos) + new Vector3(0, PixelsAbove, 0)) with { Z = 0 }) with { Z = 0 }
        : Vector3.Zero;

    static void SetOpening(bool isOpening) => NetData.Instance.MainPlayerData?.IsOpeningChest = isOpening;

    static BattleChestUnit? SharedChest(long netSrl) => SceneUnitContainer.GetUnit<BattleChestUnit>(UdpUnitWrapper.GetUnitSrl_New(netSrl));

    static void EndPose(OpenChestData data) =>
        Post(data.TOpen == OpenType.SyncMap ? CharacterMsg.MsgCode.OpenSyncChest : CharacterMsg.MsgCode.PlayOpenBox);

    static void OnCancel(OpenChestData data)
    {
        if (data.TOpen == OpenType.SyncMap)
            SharedChest(data.MapSrl)?.AbortOpen();
        EndPose(data);
    }

    static void OnTimeUp(OpenChestData data)
    {
        var network = NetworkManager.Instance;
        var srl = data.MapSrl;
        switch (data.TOpen)
        {
            case OpenType.RobHome:
                network.MapProxy?.OpenNpcPlayerHomeBoxRequest(new() { buildSrl = srl });
                StartWait();
                break;
            case OpenType.SyncMap:
                network.BattleProxy?.C2SOpenCollectResource(srl);
                SharedChest(srl)?.FinishOpen();
                break;
            case OpenType.ResMap:
                network.MapProxy?.ProtoOpenMapChestRequest(new() { resId = srl });
                StartWait();
                break;
            default:
                return;
        }

        EndPose(data);

        // Nobody begins anew before the server has answered.
        SetOpening(data.TOpen != OpenType.SyncMap);
        if (data.TOpen != OpenType.ResMap || LiftLid(srl))
            UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Open);
    }

    /// <summary>Answers false when the map has no such chest.</summary>
    static bool LiftLid(long resSrl)
    {
        var state = NetData.Instance.FarmMapResource?.GetFarmResProperty<NetFarmResProperty>(resSrl);
        var unit = SceneUnitContainer.GetUnit<FarmResUnit>(state?.UnitSrl ?? 0);
        unit?.OnOpenChest();
        return unit is not null;
    }

    /// <summary>A bar that runs goes on undisturbed.</summary>
    void Start(OpenChestData? data, int unitSrl, float seconds)
    {
        if (IsRunning)
            return;

        chest = data;
        _updateSrl = unitSrl;
        _MaxDuring = seconds;
        _CurDuring = seconds;
        _OpenTimeDetla = 0;
        _OpenChestGo.SetActive(true);
        Show();
    }

    void Cancel()
    {
        SetOpening(false);
        if (chest is not null && Stop() is { MapSrl: >= 1 } left)
            OnCancel(left);
    }

    /// <summary>Takes the bar away, and answers with its chest.</summary>
    OpenChestData? Stop()
    {
        var ended = chest;
        chest = null;
        _OpenChestGo.SetActive(false);
        return ended;
    }

    void Show()
    {
        _TimeFill.Fill = (_CurDuring - MathF.Min(_OpenTimeDetla, Step)) / _MaxDuring;
        if ((chest?.ChestPos ?? SceneUnitContainer.GetUnit(_updateSrl)?.Position) is { } place)
            _OpenChestGo.Transform.Position = ChestPosition(place);
    }
}

using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Game.Tests.State;
using Wyx.Services;
using Zell.Messages;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Game.Tests.Hud;

public sealed class ActionTests : IWyxHandleMessage<CharacterMsg>, IDisposable
{
    readonly HudWorld hud = new();
    readonly List<object?> uses = [];

    public ActionTests()
    {
        SceneUnitContainer.RegisterMainPlayer(new FakeUnit());
        WyxGameService.messageBus.Subscribe(this);
    }

    bool IsCounting => hud.Menu.Find("OpenChestTime")!.ActiveSelf;

    public void Dispose() => hud.Dispose();

    public void Handle(CharacterMsg message)
    {
        if (message.Code == CharacterMsg.MsgCode.UseSkill)
            uses.Add(message.Data);
    }

    [GameTheory]
    [InlineData(6, "0")]
    [InlineData(30, "1 2")]
    public void A_tap_strikes_once_and_a_hold_until_it_ends(int frames, string expected)
    {
        Input.Current.KeyDown(Key.Space);
        hud.Frames(frames);
        Input.Current.KeyUp(Key.Space);
        hud.Frames(30);
        Assert.Equal(expected, string.Join(' ', uses));
    }

    [GameTheory]
    [InlineData(3, 30, 91)]
    [InlineData(3, 5, 30)]
    [InlineData(0, 60, 1)]
    public void A_chest_is_asked_for_once_when_its_time_is_up(float seconds, int rate, int frames)
    {
        const long Chest = 1L << 40;
        var sent = SentRequests.OnLogicLink();
        Bus.Post(Code.OpenChest, new OpenChestData(Vector3.Zero, seconds, Chest, OpenChestData.OpenType.ResMap));
        Bus.Post(Code.OpenChest, new OpenChestData(Vector3.Zero, 9, 2, OpenChestData.OpenType.ResMap));
        hud.Frames(Math.Max(0, frames - 2), 1f / rate);
        Assert.True(IsCounting);
        hud.Frames(2, 1f / rate);
        Assert.False(IsCounting);
        Assert.Equal(Chest, Assert.Single(sent.Of<ProtoOpenMapChestRequest>()).resId);
    }

    [GameFact]
    public void A_rescue_cannot_be_cancelled_but_a_chest_after_it_can()
    {
        Bus.Post(Code.StartRealtimMapRescure, 1, 0.5f);
        Bus.Post(Code.CancelOpenChest);
        Assert.True(IsCounting);
        hud.Frames(40);
        Bus.Post(Code.OpenChest, new OpenChestData(Vector3.Zero, 3, 2, OpenChestData.OpenType.ResMap));
        Bus.Post(Code.StopRealtimMapRescure);
        Assert.True(IsCounting && hud.Player.IsOpeningChest);
        Bus.Post(Code.CancelOpenChest);
        Assert.False(IsCounting || hud.Player.IsOpeningChest);
        Assert.Contains(CharacterMsg.MsgCode.PlayOpenBox, hud.Posted);
    }

    [GameFact]
    public void Levels_are_shown_one_after_another_each_with_its_blueprints_and_places()
    {
        StateWorld.Tables.StringTable["{0}级"] = "{0}";
        StateWorld.Tables.Level2Drawing[2] = [.. "abcde".Select(name => new CSV.CSVDrawing { sDrawingName = $"{name}", sIcon = "" })];
        StateWorld.Tables.MapConfig[104] = new() { iMapType = MapTypes.ResMap, iOpenLv = 3, sMapName = "ridge", sMapIconPath = "" };
        foreach (var level in new[] { 2, 3 })
        {
            hud.Player.Level = level;
            Bus.Post(Code.UpdatePlayerLevel, new PlayerLevelUp(0, true));
        }

        var pop = hud.Screen.Find("PlayerLevelUpPopPanel(Clone)")!;
        var pages = new List<string>();
        for (var page = 0; page < 4; page++)
        {
            hud.Frames(15, 0.1f);
            var shown = pop.GetAllBelow<Label>().Where(label => label is { IsRunning: true, Name: "Level" or "Text" });
            pages.Add(string.Concat(shown.Select(label => label.Text)));
            hud.Frames(16, 0.1f);
        }

        Assert.Equal(["2", "abcde", "3", "ridge"], pages);
    }
}

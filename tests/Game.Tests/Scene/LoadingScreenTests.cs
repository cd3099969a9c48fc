/*
 * Checks what the loading screen shows with and without a player. The constructor packs a small
 * panel into a temporary archive and hands that to the ResourceManager, so NLoadingUI loads it by
 * path as it would a real one. Both must be ready before a screen is made, as it fills its labels
 * while being constructed.
 */
using CSV;
using Engine;
using Game.Tests.State;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.UI;

namespace Game.Tests.Scene;

public sealed class LoadingScreenTests : IDisposable
{
    /// <summary>
    /// The names are those by which the labels are found. The dash in HungerValue shows later
    /// whether the screen has written to it.
    /// </summary>
    const string Screen = """
        <templates><Panel path="UI/Common/LoadingUI">
          <Sprite n="PrograssBar"/><Label n="ProgressStr"/><Label n="WeatherStr"/><Label n="Label"/>
          <Label n="HungerValue" text="-"/><Label n="ThirstyValue"/><Label n="BrainValue"/>
          <Node n="TipsObj">
            <Node n="Pos_1" at="50,0,0"/><Node n="Pos_2" at="7,0,0"/><Node n="IconObj"><Sprite n="TipsIcon"/></Node>
            <Node n="ContentObj"><Label n="ContentTitle"/><Label n="ContentDes"/></Node>
          </Node>
        </Panel></templates>
        """;

    readonly StateWorld state = new();
    readonly string file = Path.GetTempFileName();

    public LoadingScreenTests()
    {
        foreach (var key in new[] { "txt_LoginUI_WeatherStr_", "txt_Logion_Lab", "msg_box_notification" })
            StateWorld.Tables.StringTable[key] = key;
        var archive = new ArchiveWriter();
        archive.Add<Template>("LoadingUI", writer =>
        {
            // The path comes before the markup; the order has to match how a Template is read.
            writer.Write("UI/Common/LoadingUI");
            writer.Write(Screen);
        });
        archive.Save(file);
        ResourceManager.Instance.Init(new SceneObject("owner").Add<Widget>());
        ResourceManager.Instance.SetAssetBundle("ui/common", AssetArchive.Open(file));
    }

    public void Dispose()
    {
        state.Dispose();
        File.Delete(file);
    }

    [GameFact]
    public void It_shows_the_way_the_player_and_a_tip_for_his_level()
    {
        StateWorld.Tables.DefaultCharacters[StateWorld.Role].iMaxHunger = 100;
        StateWorld.Player().CurHunger = 29;
        StateWorld.Tables.LoadingTipsParseDataList.Add(
            new LoadingTipsParseData(new CSVLoadingTips { sLevelCondition = "1;3", sDesc = "Boil it." }));
        var root = new SceneObject("root");
        var screen = new NLoadingUI(root);
        var shown = root[0];
        // 29 of 100 is low enough for the warning colour.
        Assert.Equal(("29", true), (shown.Find<Label>("HungerValue").Text, shown.Find<Label>("HungerValue").Color == UIColor.RedColor));
        // Without an icon the text moves to Pos_2, x = 7, instead of Pos_1 at 50.
        Assert.Equal(("Boil it.", 7f),
            (shown.Find<Label>("TipsObj/ContentObj/ContentDes").Text, shown.Find("TipsObj/ContentObj")!.Transform.LocalPosition.X));
        Assert.False(shown.Find("TipsObj/IconObj")!.ActiveSelf);

        screen.OnPercent(99.9f);
        // The label cuts the fraction off, so it doesn't show 100% too early, while the bar keeps
        // it.
        Assert.Equal(("99%", 0.999f), (shown.Find<Label>("ProgressStr").Text, shown.Find<Sprite>("PrograssBar").Fill));
        screen.DestorySelf();
        Assert.Equal(0, root.ChildCount);
    }

    [GameFact]
    public void Before_the_login_it_knows_nothing_of_the_player()
    {
        var root = new SceneObject("root");
        _ = new NLoadingUI(root);
        // No player was made, so the dash from the template remains and the tip is hidden.
        Assert.Equal("-", root[0].Find<Label>("HungerValue").Text);
        Assert.False(root[0].Find("TipsObj")!.ActiveSelf);
    }
}

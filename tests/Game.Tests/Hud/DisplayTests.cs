using Engine;
using Game.Tests.State;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.Hud;

public class DisplayTests
{
    [GameFact]
    public void It_tells_who_the_player_is_and_how_he_does()
    {
        using var hud = new HudWorld(player =>
        {
            player.CurHP = 60;
            player.CurStamina = 25;
            player.CurInfect = 30;
        });

        Assert.Equal("Edda", hud.Find<Label>("LeftTop/CharacterNameValue").Text);
        Assert.Equal("60/100", hud.Find<Label>("LeftTop/HpBar/HpValue").Text);
        var fills = new[] { "HpBar/HpForce", "TiliBar", "BioHpBar/BioForce", "HungerBar/Hunger" }
            .Select(path => hud.Find<Sprite>("LeftTop/" + path).Fill);
        Assert.Equal([0.6f, 0.5f, 0.3f, 1], fills);
        Assert.Equal([1, 0, 0], new[] { 1, 2, 3 }.Select(i => hud.Find<Sprite>($"LeftTop/CharacterLogo{i}").Alpha));
        Assert.Equal([NetGuideConst.MainMenuPanel], FieldUIController.ShowingPanels);
    }

    [GameTheory]
    [InlineData(29, 0.58f, true)]
    [InlineData(30, 0.95f, false)]
    [InlineData(0, 0.58f, true)]
    public void A_low_need_turns_red_and_is_told(int left, float red, bool warns)
    {
        using var hud = new HudWorld();
        hud.Player.CurHunger = left;
        HudWorld.Post(UIMsg.MsgCode.UpdateHunger, -1);
        hud.Frames(1);

        var ring = hud.Find<Sprite>("LeftTop/HungerBar/Hunger");
        Assert.Equal((left / 100f, red), (ring.Fill, ring.Color.R));
        Assert.Equal(left == 0, hud.Menu.Find("LeftTop/HungerBar/HungerFront")!.ActiveSelf);
        Assert.Equal(warns, hud.Menu.Find("WarningPanel/PropertyWarning(Clone)/warningTable/HungerRedIcon")?.ActiveSelf ?? false);
    }

    [GameFact]
    public void Warnings_take_turns_and_near_death_silences_them()
    {
        using var hud = new HudWorld(player =>
        {
            player.CurHunger = 10;
            player.CurThirsty = 10;
            player.CurInfect = 50;
        });
        foreach (var key in new[] { "txt_hunger_warning", "txt_thirsty_warning", "txt_infect_tooltip_desc" })
            StateWorld.Tables.StringTable[key] = key;
        List<string> told = [];
        for (var i = 0; i < 4; i++)
        {
            hud.Frames(51, 0.1f);
            told.Add(hud.Find<Label>("WarningPanel/PropertyWarning(Clone)/warning/tips").Text);
        }

        Assert.Equal(["txt_thirsty_warning", "txt_hunger_warning", "txt_infect_tooltip_desc", "txt_thirsty_warning"], told);

        HudWorld.Post(UIMsg.MsgCode.EnterNearDead, 30f);
        hud.Frames(21, 0.1f);
        var strip = hud.Menu.Find("WarningPanel/PropertyWarning(Clone)")!;
        Assert.False(strip.Find<Label>("warning/tips").IsRunning);
        Assert.Equal([false, true], new[] { "HungerRedIcon", "BioRedIcon" }.Select(name => strip.Find("warningTable/" + name)!.ActiveSelf));
    }

    [GameFact]
    public void A_warning_stands_in_the_middle_while_it_is_news_and_then_beside_the_needs()
    {
        using var hud = new HudWorld();
        StateWorld.Tables.StringTable["txt_hunger_warning"] = "Hungry";
        Starve(10);
        hud.Frames(60, 0.1f);
        var middle = hud.Find<Label>("WarningPanel/PropertyWarning(Clone)/warning/tips");
        var small = hud.Find<Label>("LeftTop/Complaint");
        Assert.Equal(("Hungry", true, false), (middle.Text, middle.IsRunning, small.IsRunning));
        hud.Frames(50, 0.1f);
        Assert.Equal(("Hungry", false, true), (small.Text, middle.IsRunning, small.IsRunning));
        Starve(9);
        Assert.False(middle.IsRunning);
        Starve(0);
        Assert.True(middle.IsRunning);

        void Starve(int left)
        {
            hud.Player.CurHunger = left;
            HudWorld.Post(UIMsg.MsgCode.UpdateHunger, -1);
            hud.Frames(1);
        }
    }

    [GameFact]
    public void A_warning_that_comes_back_waits_its_whole_time()
    {
        using var hud = new HudWorld(player => player.CurHunger = 10);
        StateWorld.Tables.StringTable["txt_hunger_warning"] = "Hungry";
        hud.Frames(40, 0.1f);
        foreach (var left in new[] { 100, 10 })
        {
            hud.Player.CurHunger = left;
            HudWorld.Post(UIMsg.MsgCode.UpdateHunger, 0);
            hud.Frames(1, 0.1f);
        }

        var tips = hud.Find<Label>("WarningPanel/PropertyWarning(Clone)/warning/tips");
        hud.Frames(40, 0.1f);
        Assert.NotEqual("Hungry", tips.Text);
        hud.Frames(11, 0.1f);
        Assert.Equal("Hungry", tips.Text);
    }

    [GameFact]
    public void Who_lies_on_the_ground_sees_his_time_run_out()
    {
        using var hud = new HudWorld();
        HudWorld.Post(UIMsg.MsgCode.EnterNearDead, 3f);
        hud.Frames(2, 0.25f);
        Assert.Equal("2.8/3", hud.Find<Label>("LeftTop/HpBar/HpValue").Text);

        hud.Frames(60, 0.1f);
        Assert.Equal("0.0/3", hud.Find<Label>("LeftTop/HpBar/HpValue").Text);

        HudWorld.Post(UIMsg.MsgCode.ExitNearDead);
        Assert.Equal(("100/100", Color.White),
            (hud.Find<Label>("LeftTop/HpBar/HpValue").Text, hud.Find<Sprite>("LeftTop/HpBar/HpForce").Color));
    }

    [GameFact]
    public void Lost_hit_points_leave_a_shadow_that_follows()
    {
        using var hud = new HudWorld();
        var fill = hud.Find<Sprite>("LeftTop/HpBar/HpForce");
        var shadow = hud.Find<Sprite>("LeftTop/HpBar/HpForceShadow");
        hud.Player.CurHP = 60;
        HudWorld.Post(UIMsg.MsgCode.UpdatePlayerHp);
        Assert.Equal((0.6f, 1), (fill.Fill, shadow.Fill));

        hud.Frames(10);
        Assert.InRange(shadow.Fill, 0.62f, 0.99f);
        hud.Player.CurHP = 90;
        HudWorld.Post(UIMsg.MsgCode.UpdatePlayerHp);
        hud.Frames(60);
        Assert.Equal((0.9f, 0.9f), (fill.Fill, shadow.Fill));
    }

    [GameFact]
    public void Buttons_stand_only_for_what_there_is_and_do_nothing_near_death()
    {
        Zell.GameDefine.IsQudao = true;
        using var hud = new HudWorld();
        string[] buttons =
            ["LeftBottom/AutoBtn", "RightTop/Table/MainMenuOfficial", "RightTop/Table/MainMenuQQGroup", "RightBottom/DriveCarBtn"];
        Assert.Equal([true, true, false, false], buttons.Select(path => hud.Menu.Find(path)!.ActiveInHierarchy));

        hud.Click(buttons[0]);
        Assert.Equal([UIMsg.MsgCode.CancelOpenChest, CharacterMsg.MsgCode.AutoCollect], hud.Posted);

        hud.Posted.Clear();
        Input.Current.KeyDown(Key.C);
        hud.Frames(1);
        Input.Current.KeyUp(Key.C);
        hud.Frames(1);
        Assert.Equal([UIMsg.MsgCode.CancelOpenChest, CharacterMsg.MsgCode.ToggleCrouch], hud.Posted);

        hud.Player.UpdateHp(0);
        hud.Posted.Clear();
        hud.Click(buttons[0]);
        Assert.Empty(hud.Posted);
    }

    [GameFact]
    public void The_guide_reveals_the_display_bit_by_bit()
    {
        LocalData.Instance.GameGuide[1] = new() { iGameGuideID = 1, iGroupID = 1, iListMainUIOpen = [NetGuideConst.SkillModule] };
        NetData.Instance.GuideInfo = new NetGuideInfo(new() { judgeId = 0, etcJson = """{"1":1}""" });
        using var hud = new HudWorld();
        Assert.Equal([true, false, false],
            new[] { "RightBottom", "RightTop", "LeftTop/Grid" }.Select(path => hud.Menu.Find(path)!.ActiveSelf));
        Assert.False(hud.Stick.Enabled);

        HudWorld.Post(UIMsg.MsgCode.OnGuideShowUI, new List<int> { NetGuideConst.MiniMap, NetGuideConst.JoyStick, 99 });
        Assert.Equal((true, true), (hud.Menu.Find("RightTop")!.ActiveSelf, hud.Stick.Enabled));
    }
}

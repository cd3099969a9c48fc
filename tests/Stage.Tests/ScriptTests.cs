using Stage.Driving;
using Stage.Scripts;
using Zell.Network;

namespace Stage.Tests;

public sealed class ScriptTests
{
    [Theory]
    [InlineData("open NetWait true", "click MainMenuPanel/RightTop", "to lie open")]
    [InlineData("gm gold:7", "expect state.MainPlayerData.GGold = 8", "(7 against 8)")]
    [InlineData("wait 1", "until \"No such words\" within 1", "in vain")]
    [InlineData("wait 1", "gm addItem:7:1", "Refused")]
    [InlineData("open ShowTipMsg \"txt_missing\"", "shot tip", "txt_missing")]
    [InlineData("wait 1", "dance", "The steps are")]
    public void AStepThatFailsNamesItsLine(string before, string step, string reason)
    {
        using var play = new Play(TextWriter.Null);
        var script = Path.Combine(play.Host.Folder, "script.txt");
        File.WriteAllLines(script, ["enter", before, step]);
        var failure = Assert.Throws<StageException>(() => play.RunFile(script));
        Assert.StartsWith($"script.txt:3: {step}", failure.Message);
        Assert.Contains(reason, failure.Message);
    }

    [Fact]
    public void WhatHasFadedOutIsNotSeen()
    {
        using var play = new Play(TextWriter.Null);
        play.Run("enter");
        play.Run("expect MainMenuPanel/\"Edda\"");
        play.Seat.Run(() => play.Game.Seen("MainMenuPanel/\"Edda\"")!.Get<Engine.Label>()!.Alpha = 0);
        play.Run("expect no MainMenuPanel/\"Edda\"");
    }

    [Fact]
    public void ALoggedErrorAndARequestThatNobodyAnswersFailTheScript()
    {
        using var play = new Play(TextWriter.Null);
        play.Run("enter");
        play.Seat.Run(() => Engine.Log.Error("Out of order"));
        Assert.Contains("Out of order", Assert.ThrowsAny<StageException>(() => play.Run("wait 1")).Message);

        // The logic server has no business with a ping for the battle link.
        play.Seat.Run(() => NetworkManager.Instance.MapProxy!.C2SBattleServerPing(new()));
        Assert.Contains("Nobody answers", Assert.ThrowsAny<StageException>(() => play.Run("wait 1")).Message);
    }
}

/*
 * Checks the helpers in Tools for telling times, searching the scene tree, linking objects and
 * judging the view. The time tests write their own texts into the string table, so that the result
 * shows which key was chosen and with which arguments. The other tests make a world first and
 * build their objects in it.
 */
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Game.Tests.Core;

public class ToolsTests
{
    [GameTheory]
    [InlineData("hms", 0, "")]
    [InlineData("hms", 59, "59s")]
    [InlineData("hms", 60, "1m0s")]
    [InlineData("hms", 3661, "1h1m1s")]
    [InlineData("CN", 3661, "txt_hour_minute 1 1")]
    [InlineData("CN", 61, "txt_minute_second 1 1")]
    [InlineData("CN_hms", 3661, "txt_hour_minute_second 1 1 1")]
    [InlineData("CN_hm", -1, "")]
    [InlineData("CN_hm", 0, "txt_time_1_minitues")]
    [InlineData("CN_hm", 61, "txt_minute 01")]
    [InlineData("CN_hm", 3900, "txt_hour_minute 1 05")]
    [InlineData("fill", 0, "")]
    [InlineData("fill", 3599, "59:59")]
    [InlineData("fill", 3600, "1:00:00")]
    [InlineData("plain", 65, "1:5")]
    [InlineData("day", 59, "txt_lessMinute")]
    [InlineData("day", 61, "txt_minute 1")]
    [InlineData("day", 7200, "txt_hour 2")]
    [InlineData("day", 7260, "txt_hour_minute 2 01")]
    [InlineData("day", 86400, "txt_day 1")]
    [InlineData("day", 90000, "txt_day_hour 1 1")]
    public void Times_are_told_in_words(string form, int seconds, string expected)
    {
        // Makes a text of the key and its placeholders, such as "txt_hour_minute {0} {1}", which
        // turns 3661 s into "txt_hour_minute 1 1".
        foreach (var (key, count) in Keys)
            LocalData.Instance.StringTable[key] = $"{key}{string.Concat(Enumerable.Range(0, count).Select(i => $" {{{i}}}"))}";
        // The forms differ in detail: CN drops the seconds once there are hours, CN_hm and day pad
        // minutes after hours to two digits, so 3900 s gives "1 05", and day leaves out a smaller
        // unit that is zero, so 7200 s is just "txt_hour 2".
        var text = form switch
        {
            "hms" => Tools.FormatTime_hms(seconds),
            "CN" => Tools.FormatTime_CN(seconds),
            "CN_hms" => Tools.FormatTime_CN_hms(seconds),
            "CN_hm" => Tools.FormatTime_CN_hm(seconds),
            "day" => Tools.FormatDayTime(seconds),
            _ => Tools.FormatTime(seconds, form == "fill"),
        };
        Assert.Equal(expected, text);
    }

    [GameFact]
    public void Objects_are_found_below_beside_and_above()
    {
        using var world = new TestWorld();
        var root = new SceneObject("root");
        var first = new SceneObject("first", root);
        var deep = new SceneObject("leaf", new SceneObject("x", first));
        var late = new SceneObject("leaf", root);
        // The search goes down one branch before the next, so the deeper leaf under first is found
        // before the one right below root. The start itself is not a match.
        Assert.Same(deep, Tools.FindTransform(root, "leaf"));
        Assert.Null(Tools.FindTransform(root, "root"));
        Assert.Same(first, Tools.FindTransformContainName(root, "irs"));
        // Going up from deep, the search passes over deep itself and finds the leaf beside its
        // ancestor first.
        Assert.Same(late, Tools.FindTransformReverse(deep, "leaf"));
        Assert.Null(Tools.FindTransformReverse(root, "leaf"));

        root.Layer = 5;
        late.Transform.LocalPosition = Vector3.One;
        Tools.LinkToParent(late, first, true);
        Assert.Equal((first, 0, Vector3.Zero, Vector3.One),
            (late.Parent, late.Layer, late.Transform.LocalPosition, late.Transform.LocalScale));
        // Without a parent the call leaves a message instead of throwing.
        Tools.LinkToParent(late, null);
        world.Expect("不能为空");
    }

    [GameFact]
    public void A_place_is_in_the_picture_only_before_the_camera()
    {
        using var world = new TestWorld();
        // With no main camera nothing counts as in view.
        Assert.False(Tools.IsInViewport(Vector3.UnitZ));
        new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        // The new camera stands at the origin and looks along +Z, so a point behind it or far to
        // the side is out.
        Assert.True(Tools.IsInViewport(Vector3.UnitZ));
        Assert.False(Tools.IsInViewport(-Vector3.UnitZ));
        Assert.False(Tools.IsInViewport(new Vector3(9, 0, 1)));
        Assert.False(Tools.ValidateIpadDevice());
        // 1024 by 768 is a ratio of 4 to 3, which passes as an iPad; the size before it does not.
        Screen.Current.Resize(1024, 768);
        Assert.True(Tools.ValidateIpadDevice());
    }

    /// <summary>
    /// Count is the number of arguments a text shows; set too low, it would hide one from the
    /// expected result.
    /// </summary>
    static readonly (string Key, int Count)[] Keys =
    [
        ("txt_second", 1), ("txt_minute_second", 2), ("txt_hour_minute", 2), ("txt_hour_minute_second", 3), ("txt_time_1_minitues", 0),
        ("txt_minute", 1), ("txt_hour", 1), ("txt_day", 1), ("txt_day_hour", 2), ("txt_lessMinute", 0),
    ];
}

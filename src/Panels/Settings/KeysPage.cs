using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists the keys of what the player knows already, and lets him have the stick on the screen as well.</summary>
sealed class KeysPage
{
    /// <summary>Lines about something that the guide shows later.</summary>
    static readonly (string Line, int Shown)[] later =
    [
        ("Auto", NetGuideConst.AutoBtn),
        ("Bag", NetGuideConst.BagBtn),
        ("Blueprints", NetGuideConst.DrawingBtn),
        ("Build", NetGuideConst.BuildHomeBtn),
        ("Diary", NetGuideConst.DairyBtn),
        ("Village", NetGuideConst.FriendBtn),
        ("Companions", NetGuideConst.HeroBtn),
    ];

    readonly SceneObject root;

    public KeysPage(SceneObject root)
    {
        this.root = root;
        root.Bind("Mask", Close);
        root.Bind("Bg/CloseBtn", Close);
        root.Bind("Bg/Stick/Bg", SwitchStick);
    }

    public void Open()
    {
        root.SetActive(true);
        foreach (var (line, shown) in later)
            Tools.FindTransform(root, line)!.SetActive(NetGuideInfo.HasShown(shown));
        foreach (var list in root.GetAllBelow<Table>())
            list.Reposition();
        ShowStick();
    }

    public void Close() => root.SetActive(false);

    void SwitchStick()
    {
        WalkingHabit.Current.KeepsStick = !WalkingHabit.Current.KeepsStick;
        ShowStick();
    }

    void ShowStick()
    {
        root.Find("Bg/Stick/BtnBg_Enable")!.SetActive(WalkingHabit.Current.KeepsStick);
        root.Find("Bg/Stick/BtnBg_Disable")!.SetActive(!WalkingHabit.Current.KeepsStick);
    }
}

using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;

namespace Zell.UI;

/// <summary>
/// The features' buttons beside the small map, in groups, and the diary's line. Nobody needs them in a fight, so they leave the screen
/// while somebody is after the player, and are back as soon as he has got rid of him. On his way through the valley he has little use for them
/// either: there they wait half behind the edge of the screen until the pointer comes near.
/// </summary>
sealed class CalmSigns(SceneObject menu)
{
    const float ButtonStep = 52;
    const float GroupGap = 18;

    /// <summary>From the corner of the screen to the middle of the first button.</summary>
    const float FirstX = -250, RowY = -30;

    const float RowLift = 90;

    /// <summary>How far the row is drawn in while it waits, and how far below the edge of the screen the pointer is near it.</summary>
    const float WaitingLift = 25, Near = 100;

    /// <summary>Takes the diary's line beyond the closed chat, which would keep its key from it.</summary>
    const float LineShift = 700;

    const float LeaveTime = 0.25f;

    /// <summary>
    /// From the map to the left. Each has its place before the guide opens it, so that none moves away under the pointer. What leads out of the
    /// game stands apart.
    /// </summary>
    static readonly string[][] groups =
    [
        ["Table/MainMenuFriend(Clone)", "Hero/MainMenuHero(Clone)", "Table/MainMenuGuild(Clone)"],
        ["Table/MainMenuShop(Clone)", "Achievement/MainMenuAchievement(Clone)", "Table/MainMenuActivity(Clone)",
            "Arsenal/MainMenuArsenal(Clone)", "Table/MainMenuGift(Clone)"],
        ["Table/MainMenuQQGroup", "Table/MainMenuOfficial"],
    ];

    readonly SceneObject corner = menu.Find("RightTop")!;
    readonly SceneObject[][] signs =
        [.. groups.Select(group => group.Select(path => menu.Find($"RightTop/{path}")).OfType<SceneObject>().ToArray())];
    readonly SceneObject? diary = menu.Find("Left/DiaryLeftLong(Clone)");

    /// <summary>0 for on the screen, 1 for gone.</summary>
    float away;

    /// <summary>0 for wholly on the screen, 1 for waiting at its edge.</summary>
    float waits;

    static bool IsWaiting => NetData.Instance is { MainPlayerData.IsHome: false, GuideInfo.CurGuide: null }
        && Screen.Current.Height - Input.Current.Pointer.Y > Near * TooltipPlace.Scale;

    public void Update()
    {
        var nextAway = Approach(away, !Danger.Current.HasPassed);
        var nextWait = Approach(waits, IsWaiting);
        if (nextAway == away && nextWait == waits)
            return;

        away = nextAway;
        waits = nextWait;
        Arrange();
        diary.OrNull()?.Transform.LocalPosition = new Vector3(-LineShift * away, 0, 0);
    }

    public void Arrange()
    {
        var lift = MathF.Max(RowLift * away, WaitingLift * waits);
        var x = FirstX;
        foreach (var group in signs)
        {
            foreach (var sign in group)
            {
                sign.Transform.Position = corner.Transform.ToWorld(new Vector3(x, RowY + lift, 0));
                x -= ButtonStep;
            }

            x -= GroupGap;
        }
    }

    static float Approach(float now, bool isGoing)
    {
        var step = Time.Delta / LeaveTime;
        return Math.Clamp(isGoing ? 1 : 0, now - step, now + step);
    }
}

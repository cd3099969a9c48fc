using Zell.GameData;

namespace Zell.UI;

/// <summary>Tells what the player could learn with the points that he has.</summary>
static class Lessons
{
    /// <summary>How many points he has; 0 when they are too few for anything that there is to learn.</summary>
    public static int ToSpend => Player?.Drawing?.GetAllDrawingList().Exists(CanLearn) == true ? Player.CurPoint : 0;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public static bool CanLearn(NetDrawingData drawing) =>
        !drawing.IsStudy && drawing.Draw!.iStudyRoleLevel <= Player?.Level && drawing.Draw.iStudyNeedPoint <= Player.CurPoint;

    /// <summary>Whether the player could learn it, and would gain by it.</summary>
    public static bool IsWorthLearning(NetDrawingData drawing) => CanLearn(drawing) && NextGear.IsOfUse(drawing.Draw!, Player!);

    /// <summary>What the diary waits for comes first, then gear that is better than his own, the best first.</summary>
    public static List<NetDrawingData> Order(List<NetDrawingData> lessons)
    {
        var wanted = DiaryNeeds.Lesson;
        return [.. lessons.OrderBy(lesson => lesson.ItemId == wanted ? 0 : 1)
            .ThenByDescending(static lesson => NextGear.IsBetter(lesson.Draw!, Player!) ? lesson.Draw!.iStudyRoleLevel : 0)];
    }
}

using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Tells what the player could learn with the points that he has.</summary>
static class Lessons
{
    /// <summary>How many points he has; 0 when they are too few for anything that there is to learn.</summary>
    public static int ToSpend => Player?.Drawing?.GetAllDrawingList().Exists(CanLearn) == true ? Player.CurPoint : 0;

    /// <summary>What the diary waits for, if the player can learn it now.</summary>
    public static NetDrawingData? Wanted => DiaryNeeds.Lesson is not 0 and var item
        ? Player?.Drawing?.GetAllDrawingList().Find(drawing => drawing.ItemId == item && CanLearn(drawing))
        : null;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    public static bool CanLearn(NetDrawingData drawing) =>
        !drawing.IsStudy && drawing.Draw!.iStudyRoleLevel <= Player?.Level && drawing.Draw.iStudyNeedPoint <= Player.CurPoint;

    /// <summary>Whether the player could learn it, and would gain by it.</summary>
    public static bool IsWorthLearning(NetDrawingData drawing) =>
        CanLearn(drawing) && ((NextGear.IsOfUse(drawing.Draw!, Player!) && !KnowsBetter(drawing)) || drawing.ItemId == DiaryNeeds.Lesson);

    /// <summary>
    /// What the diary waits for comes first, then what else its chapter needs: gear would use up the points for that. The best of what is better than
    /// his own gear comes before what later chapters need. What only makes a home warmer comes last.
    /// </summary>
    public static List<NetDrawingData> Order(List<NetDrawingData> lessons)
    {
        var wanted = DiaryNeeds.Lesson;
        var gear = lessons.Where(static lesson => NextGear.IsBetter(lesson.Draw!, Player!)).GroupBy(static lesson => NextGear.PlaceOf(lesson.ItemId))
            .Select(static place => place.MaxBy(static lesson => lesson.Draw!.iStudyRoleLevel)!)
            .OrderByDescending(static lesson => lesson.Draw!.iStudyRoleLevel).ToList();
        return
        [
            .. lessons.Where(lesson => lesson.ItemId == wanted)
                .Concat(Among(DiaryNeeds.ChapterLessons))
                .Concat(gear)
                .Concat(Among(DiaryNeeds.LaterLessons))
                .Concat(lessons.OrderBy(static lesson => IsDecoration(lesson.ItemId)))
                .Distinct(),
        ];

        IEnumerable<NetDrawingData> Among(List<int> items) =>
            items.Select(item => lessons.Find(lesson => lesson.ItemId == item)).OfType<NetDrawingData>();
    }

    /// <summary>The player has learnt to make better clothes for the same place, or a better bag, and may only not have made them yet.</summary>
    static bool KnowsBetter(NetDrawingData drawing) => NextGear.PlaceOf(drawing.ItemId) is not (0 or WornAt.Weapon) and var place
        && Player!.Drawing!.GetAllDrawingList().Exists(known => known.IsStudy && NextGear.PlaceOf(known.ItemId) == place
            && known.Draw!.iStudyRoleLevel > drawing.Draw!.iStudyRoleLevel);

    static bool IsDecoration(int item) => LocalData.Instance.HomeBuildModel.GetValueOrDefault(item)?.iType == NetHomeBuild.type_decorate;
}

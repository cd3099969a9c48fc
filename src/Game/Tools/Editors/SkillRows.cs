/*
 * Collects the table rows that a skill uses, directly or through its bullets, and puts them back
 * under their ids. The constructor follows the id lists of the skill and then those of each
 * bullet, with Fill looking up the rows and skipping repeats. The lists hold the very objects of
 * the tables, so an edited field counts at once, and ParseCsvData is needed only when an id has
 * changed.
 */
using CSV;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>The rows that make up one skill, for editing. They are the store's own, so the next cast reads what was changed.</summary>
public sealed class SkillRows
{
    public SkillRows(CSVSkill skill)
    {
        EditSkill = skill;
        Fill(Animations, Tables.EvtAnimations, skill.iListAnimations);
        Fill(Moves, Tables.EvtSkillMoves, skill.iListMoves);
        FillEvtEffect(skill.iListEffects);
        Fill(EvtSounds, Tables.EvtSounds, skill.iListSounds);
        Fill(EvtCameraShake, Tables.EvtCameraShake, skill.iListCameraShakes);
        Fill(Bullets, Tables.EvtBullets, skill.iListBullets);
        // Has to follow the filling of Bullets. A bullet's rows join the lists that the skill's
        // own rows are in, so an effect used by both appears once.
        foreach (var bullet in Bullets)
        {
            FillEvtEffect([bullet.iEffects, bullet.iTargetEffect]);
            FillBuffConfigs(bullet.iListAddBuff);
            Fill(EvtCameraShake, Tables.EvtCameraShake, bullet.iListCameraShakes);
            Fill(EvtSounds, Tables.EvtSounds, [bullet.iBulletSound, bullet.iTargetSound]);
            Fill(EvtLightEffect, Tables.EvtLightEffect, [bullet.iLightEffectID]);
        }

        Fill(EvtWeaponChange, Tables.EvtWeaponChange, skill.iListWeaponChanges);
        Fill(EvtWeaponAnim, Tables.EvtWeaponAnim, skill.iListWeaponAnim);
    }

    /// <summary>
    /// ParseCsvData does not put this row back, so a changed id here leaves the table's key as it
    /// was.
    /// </summary>
    public CSVSkill EditSkill { get; }

    public List<CSVEvtAnimation> Animations { get; } = [];

    public List<CSVEvtMove> Moves { get; } = [];

    public List<CSVEvtBullet> Bullets { get; } = [];

    public List<CSVEvtEffect> Effects { get; } = [];

    public List<CSVBuffConfig> BuffConfigs { get; } = [];

    public List<CSVEvtCameraShake> EvtCameraShake { get; } = [];

    public List<CSVEvtSound> EvtSounds { get; } = [];

    public List<CSVEvtWeaponChange> EvtWeaponChange { get; } = [];

    public List<CSVEvtWeaponAnim> EvtWeaponAnim { get; } = [];

    public List<CSVEvtLightEffect> EvtLightEffect { get; } = [];

    /// <summary>
    /// Builds a new sequence at each read, with the skill first; the elements are still the tables'
    /// own rows.
    /// </summary>
    public IEnumerable<object> All =>
    [
        EditSkill, .. Animations, .. Moves, .. Bullets, .. Effects, .. BuffConfigs, .. EvtCameraShake, .. EvtSounds, .. EvtWeaponChange,
        .. EvtWeaponAnim, .. EvtLightEffect,
    ];

    static LocalData Tables => LocalData.Instance;

    /// <summary>Null for a skill that the tables don't know.</summary>
    public static SkillRows? Of(int skillId) => Tables.Skills.TryGetValue(skillId, out var skill) ? new SkillRows(skill) : null;

    public void FillEvtEffect(IEnumerable<int> ids) => Fill(Effects, Tables.EvtSkillEffects, ids);

    public void FillBuffConfigs(IEnumerable<int> ids) => Fill(BuffConfigs, Tables.BuffConfigs, ids);

    /// <summary>Puts each row into its table under the id that it has now, so that a row can be tried in the place of another.</summary>
    public void ParseCsvData()
    {
        // The old key is not removed: a row whose id goes from 5 to 8 replaces what was at 8 and
        // is still found at 5. Buff, light and weapon rows are not rekeyed.
        Animations.ForEach(row => Tables.EvtAnimations[row.iAnimID] = row);
        Moves.ForEach(row => Tables.EvtSkillMoves[row.iMoveID] = row);
        Bullets.ForEach(row => Tables.EvtBullets[row.iBulletID] = row);
        Effects.ForEach(row => Tables.EvtSkillEffects[row.iEffectID] = row);
        EvtCameraShake.ForEach(row => Tables.EvtCameraShake[row.iCameraShakeID] = row);
        EvtSounds.ForEach(row => Tables.EvtSounds[row.iSoundID] = row);
    }

    /// <summary>
    /// Ids without a row are dropped silently: for 3, 3 and 9, with no row 9, one row is added.
    /// Order follows the first appearance of each id.
    /// </summary>
    static void Fill<T>(List<T> rows, Dictionary<int, T> table, IEnumerable<int> ids)
    {
        foreach (var id in ids)
        {
            if (table.TryGetValue(id, out var row) && !rows.Contains(row))
                rows.Add(row);
        }
    }
}

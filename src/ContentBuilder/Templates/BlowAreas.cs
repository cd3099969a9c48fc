using System.Globalization;
using System.Xml.Linq;
using ContentBuilder.Models;
using ContentBuilder.Tables;
using CSV;
using Engine;

namespace ContentBuilder.Templates;

/// <summary>
/// Finds blows that hit other ground than the red area shows: the one is a row of bullets, the other a template with a "Rim".
/// </summary>
static class BlowAreas
{
    const int Box = 2, Sector = 3;

    /// <summary>
    /// Metres by which an area may show more than the blow reaches. A blow also hits whoever has only a shoulder within its reach.
    /// </summary>
    const float Brim = 0.3f;

    /// <summary>The area of a blow that goes all around.</summary>
    const float Round = 360;

    public static void Check(ContentTables tables, TemplateLibrary library, Mistakes mistakes)
    {
        foreach (var skill in tables.Rows.CSVSkill)
        {
            var effects = tables.Rows.CSVEvtEffect.Where(effect => skill.iListEffects.Contains(effect.iEffectID));
            if (tables.Rows.CSVEvtBullet.Find(bullet => skill.iListBullets.Contains(bullet.iBulletID)) is not { } blow
                || effects.Select(effect => RimIn(effect.sResPath, library)).OfType<XElement>().FirstOrDefault() is not { } rim)
                continue;

            var shown = TextLine.ParseFloats(rim.Attribute("reach")!.Value)[^1];
            var (reach, angle) = ShapeOf(blow);
            if (shown < reach - 0.01f || shown > reach + Brim + 0.01f)
                mistakes.Add(tables.PlaceOf(blow), Say($"The blow reaches {reach} m, but the red area of \"{skill.sSkillName}\" {shown} m."));
            if (float.Parse(rim.Attribute("angle")?.Value ?? "0", CultureInfo.InvariantCulture) is var width && width != angle)
                mistakes.Add(tables.PlaceOf(blow), Say($"The blow covers {angle}°, but the red area of \"{skill.sSkillName}\" {width}°."));
        }
    }

    static XElement? RimIn(string path, TemplateLibrary library) => library.Find(path) is null
        ? null
        : XElement.Parse(library.Write(path)).DescendantsAndSelf()
            .FirstOrDefault(node => node.Attribute("n")?.Value == "Rim")?.Element("blowMark");

    /// <summary>
    /// How far a blow reaches, with how far ahead a strip begins and the way that it flies, and over how many degrees; 0 for a strip.
    /// </summary>
    static (float Reach, float Angle) ShapeOf(CSVEvtBullet blow) => blow.iAreaType switch
    {
        Box => (blow.fArrOffset[^1] + blow.fListShapeParam[0] + blow.fMoveSpeed * blow.fLifeTime, 0),
        Sector => (blow.fListShapeParam[0], blow.fListShapeParam[1]),
        _ => (blow.fListShapeParam[0], Round),
    };

    static string Say(FormattableString text) => FormattableString.Invariant(text);
}

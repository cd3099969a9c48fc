using CSV;
using Engine;

namespace Zell.UI;

/// <summary>A colour of hair.</summary>
public sealed class ChoiceHaircolorItem(SceneObject root, CSVHairColor row, ChoicBaseItem<CSVHairColor>.OnItemClicked callback)
    : ChoicBaseItem<CSVHairColor>(root, row, row.fArrHairColorValue, callback);

using CSV;
using Engine;

namespace Zell.UI;

/// <summary>A colour of skin.</summary>
public sealed class ChoiceBodycolorItem(SceneObject root, CSVBodyColor row, ChoicBaseItem<CSVBodyColor>.OnItemClicked callback)
    : ChoicBaseItem<CSVBodyColor>(root, row, row.fArrBodyColorValue, callback);

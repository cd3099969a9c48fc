namespace Zell.UI;

/// <summary>Something with marked fields that widgets are put into.</summary>
public interface IWidgetParser;

namespace Engine;

/// <summary>Something whose opacity can be changed: a widget, a panel, a renderer.</summary>
public interface IHasAlpha
{
    float Alpha { get; set; }
}

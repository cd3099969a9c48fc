namespace Engine;

public interface IHasColor
{
    Color Color { get; set; }
}

namespace Engine;

/// <summary>Something that stands on cells for a while.</summary>
public interface IGridObstacle
{
    /// <summary>Units with one of these attribute bits pass it.</summary>
    int Exceptions { get; }

    /// <summary>It can be run over.</summary>
    bool IsFrail => false;
}

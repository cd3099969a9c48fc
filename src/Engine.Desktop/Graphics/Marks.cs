namespace Engine.Desktop;

/// <summary>How a surface uses the mark that each pixel can have.</summary>
enum Marks
{
    None,

    /// <summary>Marks all its pixels.</summary>
    Set,

    /// <summary>Marks its pixels, and takes only those without a mark: so each of them once.</summary>
    Once,

    /// <summary>Takes only pixels without a mark.</summary>
    Spare,
}

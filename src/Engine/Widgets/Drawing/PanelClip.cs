namespace Engine;

public enum PanelClip
{
    /// <summary>Shows everything.</summary>
    None,

    /// <summary>Shows only what lies in the panel's region.</summary>
    Cut,

    /// <summary>Shows everything, but a scroll view keeps its content in the region.</summary>
    KeepInside,
}

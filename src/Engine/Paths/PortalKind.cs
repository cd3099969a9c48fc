namespace Engine;

public enum PortalKind
{
    /// <summary>Placed by hand, between any two places.</summary>
    Shortcut,

    /// <summary>Joins the edges of two neighbouring grids.</summary>
    Connector,
}

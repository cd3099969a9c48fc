namespace Engine.Desktop;

/// <summary>What a shader can leave out for most surfaces.</summary>
[Flags]
enum SurfaceTraits
{
    None = 0,

    /// <summary>Follows the bones of a body.</summary>
    Skinned = 1,

    /// <summary>Only a part of the surface is there.</summary>
    Faded = 2,

    /// <summary>The sun is mirrored somewhere.</summary>
    Glossy = 4,

    /// <summary>Some lamps shine only on some layers.</summary>
    Masked = 8,

    /// <summary>What sways is pushed aside by the material's "_Force".</summary>
    Bent = 16,

    /// <summary>Small waves run over the surface.</summary>
    Rippled = 32,

    /// <summary>Shows the picture of a mirror camera.</summary>
    Mirroring = 64,

    /// <summary>Can be seen in the dark.</summary>
    Luminous = 128,

    /// <summary>Isn't there where it hides somebody who must be seen.</summary>
    Open = 256,

    /// <summary>Is only there, and clear.</summary>
    Pane = 512,

    /// <summary>Reaches no higher than its instance says.</summary>
    Sawn = 1024,
}

namespace Engine;

/// <summary>The places in a frame where engine services do their work, in this order.</summary>
public enum FrameStage
{
    /// <summary>Before anything else: input, finished requests and loads.</summary>
    Input,

    /// <summary>After the fixed steps of the components, fifty times a second.</summary>
    Fixed,

    /// <summary>After the frame steps of the components.</summary>
    Frame,

    /// <summary>After the resumable tasks: animation, tweens, particles.</summary>
    Animation,

    /// <summary>After the late steps of the components: layout, sound.</summary>
    Late,

    /// <summary>After destroyed objects have gone.</summary>
    End,
}

namespace Engine;

/// <summary>What a label does when its text and its area differ in size.</summary>
public enum LabelFit
{
    /// <summary>Nothing: a long text reaches beyond the area.</summary>
    None,

    /// <summary>Shows the text smaller until it fits in.</summary>
    Shrink,

    /// <summary>Takes on the size of the text; a label that breaks its lines keeps its width.</summary>
    Grow,
}

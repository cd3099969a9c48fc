namespace NetFileUtils;

/// <summary>What has become of a new file so far.</summary>
public enum DraftState
{
    Incomplete,

    /// <summary>The length is right, the content is not.</summary>
    Wrong,

    /// <summary>The content is what the list says, and this program can't use it.</summary>
    Unusable,

    Whole,
}

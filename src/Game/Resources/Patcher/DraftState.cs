namespace NetFileUtils;

/// <summary>What has become of a new file so far.</summary>
public enum DraftState
{
    Incomplete,

    /// <summary>The length is right, the content is not.</summary>
    Wrong,

    Whole,
}

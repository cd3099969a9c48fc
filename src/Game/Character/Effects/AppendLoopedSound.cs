using Engine;
using Zell.AssetLoad;

namespace Zell.Character;

/// <summary>A sound that goes on until its skill or its movement ends.</summary>
public sealed class AppendLoopedSound(SoundClipLoadReq.Param p, int loopType, SoundSource source)
{
    public SoundClipLoadReq.Param SoundParam { get; } = p;

    /// <summary>1 ends when the charge of the skill is released.</summary>
    public int LoopType { get; } = loopType;

    public SoundSource Src { get; } = source;
}

using System.Numerics;
using Zell.Character;

namespace CSV;

partial class CSVFollowPoint
{
    /// <summary>Scene serial of the hero who stands here; 0 when the place is free.</summary>
    public int User;

    /// <summary>Offset from the player, who faces ahead.</summary>
    public Vector3 Position;

    public override void PrePostDeserialize(TableSet tables)
    {
        var (x, z) = ConfigText.ToFFTuple(sFollowPointPos, ',');
        Position = new(x, 0, z);
    }

    public void SetUser(int srl) => User = srl;

    public void ClearUser() => User = 0;
}

using Zell;

namespace Game.ServerCore.pb;

public partial class C2SUdpSendFightAction : IReference
{
    /// <summary>The operation stays, to be filled again by the next send.</summary>
    public void Clear()
    {
        if (operation is null)
            return;

        operation.skillId = 0;
        operation.destId?.Clear();
        operation.useSkillMill = 0;
        operation.dir?.Clear();
    }
}

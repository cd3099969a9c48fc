namespace Zell.Network;

/// <summary>Encodes messages for a link.</summary>
public interface IProxy
{
    void Serialize<T>(Stream s, T data) where T : ProtoMessage;
}

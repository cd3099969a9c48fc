namespace Zell;

/// <summary>An object that goes back into a pool and is used again.</summary>
public interface IReference
{
    void Clear();
}

namespace Engine;

/// <summary>
/// Takes the body of an answer piece by piece, on the main thread. It is disposed when the request ends, however it ends.
/// </summary>
public interface IHttpReceiver : IDisposable
{
    /// <summary>Where each piece is put before it is handed over.</summary>
    byte[] Buffer { get; }

    /// <summary>Called once before the first piece when the server tells the length.</summary>
    void ReceiveContentLength(long length);

    /// <summary>Takes the first bytes of the buffer; false stops the transfer.</summary>
    bool ReceiveData(byte[] data, int length);

    /// <summary>Called after the last piece.</summary>
    void CompleteContent();
}

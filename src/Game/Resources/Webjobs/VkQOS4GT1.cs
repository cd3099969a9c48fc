/*
 * Fetches a JSON object and keeps its "result" member as text for QOS4G to read when the job ends.
 * Unreadable JSON is only logged, so the job still completes, with a null token.
 */
using System.Text.Json;
using Engine;
using Zell;
using Zell.Utils;

/// <summary>Gets a token for one request to the carrier's service.</summary>
public sealed class VkQOS4GT1 : HttpFileDownloader
{
    /// <summary>Null when the carrier gave none.</summary>
    public string? ScurityToken { get; private set; }

    protected override string FormatUrl()
    {
        var config = World.Current.Get<ClientConfig>();
        return $"http://{config.CarrierHost}/t1?appid={config.CarrierAppId}";
    }

    protected override void OnDownloadComplete(byte[] bytes)
    {
        try
        {
            using var json = JsonDocument.Parse(bytes);
            // A root that is no object makes TryGetProperty throw InvalidOperationException, hence
            // the second type in the filter.
            if (json.RootElement.TryGetProperty("result", out var token))
                ScurityToken = token.ToString();
            else
                MyLog.Log("VkQOS4GT1串不包含 result");
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            MyLog.LogError("VkQOS4GT1解析json出错");
        }
    }
}

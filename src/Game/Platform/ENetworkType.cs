namespace SDK;

/// <summary>The kinds of networks that a phone can be in.</summary>
public enum ENetworkType
{
    NETWORK_NONE = 0,
    NETWORK_WIFI = 1,
    NETWORK_UNKNOWN = 2,
    NETWORK_2G = 3,
    NETWORK_3G = 4,
    NETWORK_4G = 5,
    NETWORK_5G = 6,
    NETWORK_CarrierData = 7,
}

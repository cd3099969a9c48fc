/// <summary>How far bringing the game's files up to date has come.</summary>
public enum NetFileMgrState
{
    None = 0,
    GetStreamAssetVer = 1,
    ExtractFromStreamAsset = 2,
    InitLocalFiles = 3,
    GetHttpVerFile = 4,
    GetFileList = 5,
    DownloadFiles = 6,
    CheckTapUpdate = 7,
    GetServerInfo = 8,
    Successed = 9,
    Failed = 10,
}

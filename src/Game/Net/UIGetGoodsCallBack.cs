namespace Zell.Network;

/// <summary>What a panel wants done once the reward that it asked for has come.</summary>
public interface UIGetGoodsCallBack : IUseItemCallback;

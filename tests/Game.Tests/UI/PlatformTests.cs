/*
 * Checks how SdkMgr deals with the platform it runs on: login, payment and the search for a newer
 * edition. Phone plays the host. Its constructor registers it as the current activity and
 * initialises SdkMgr, which then reaches it through Call and CallStatic. A test speaks for the
 * platform by handing JSON to Answer, and compares the calls noted in Calls and the messages noted
 * in Posted. Log entries the code is known to write are announced with Expect.
 */
using Engine;
using SDK;
using Wyx.Services;
using Zell;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.UI;

public class PlatformTests
{
    [GameFact]
    public void The_platform_is_asked_to_log_in_and_its_answer_is_kept_to_itself()
    {
        using var phone = new Phone();
        // A channel without "TapTap" in its id skips the store's version file and goes straight on
        // to onLBUpdate.
        phone.Answer("""{"EventID":1,"channelId":"shop"}""");
        // The event's number comes as text here and as a number elsewhere; both must be
        // understood. Result 0 leads on to the login.
        phone.Answer("""{"EventID":"5","result":0}""");
        Assert.Equal(["Init 20417,False", "onLBUpdate", "login"], phone.Calls);

        phone.Answer("""{"EventID":2,"uid":7,"authToken":"secret"}""");
        // The uid arrives as the number 7 and is kept as text, while the account name stays empty.
        Assert.Equal(("secret", "7", ""), (SdkMgr.Instance.UserToken, SdkMgr.Instance.PushRegisterId, NetData.Instance.LoginInfo!.AccName));
        Assert.Equal([UIMsg.MsgCode.NetWait, UIMsg.MsgCode.SDKLoginSuccessed], phone.Posted);

        phone.Answer("""{"EventID":4}""");
        Assert.Equal(("", UIMsg.MsgCode.ShowLoginBtn), (SdkMgr.Instance.UserToken, phone.Posted[^1]));
        // One answer lacks its uid and the next is no JSON at all. Neither may set the token, and
        // the report that they can't be read must not repeat their contents.
        phone.Answer("""{"EventID":2,"authToken":"secret"}""");
        phone.Answer("secret");
        phone.Answer("""{"EventID":6}""");
        Assert.DoesNotContain(phone.World.Entries, entry => entry.ToString().Contains("secret", StringComparison.Ordinal));
        Assert.Equal("", SdkMgr.Instance.UserToken);
        phone.Expect("当前不是Tap渠道", "LbUpdate result", "无强更版本", "未登录", "onInitLite", "can't be read", "can't be read");
    }

    /// <summary>
    /// Code 0 is a payment that went through, any other here a refusal that the player is told
    /// about. Without "msg" the answer can't be read, so nothing is reported and nothing told.
    /// </summary>
    [GameTheory]
    [InlineData("""{"EventID":3,"code":0,"msg":"ok"}""", "onEventPurchase {order},True", false)]
    [InlineData("""{"EventID":3,"code":"7","msg":"no money"}""", "onEventPurchase {order},False", true)]
    [InlineData("""{"EventID":3,"code":0}""", null, false)]
    public void A_payment_is_reported_and_a_refused_one_is_told(string answer, string? report, bool isTold)
    {
        using var phone = new Phone();
        var order = """{"ProductOrderNo":"1","OrderGoodsId":"2","Amount":"6.5","OrderSubject":"rings"}""";
        SdkMgr.Instance.Sdk!.Pay(order);
        // Drops the calls made by the set-up and by Pay itself, so that only the reaction to the
        // answer is compared.
        phone.Calls.Clear();
        phone.Answer(answer);
        Assert.Equal(report is null ? [] : [report.Replace("{order}", order, StringComparison.Ordinal)], phone.Calls);
        Assert.Equal(isTold, phone.Posted.Contains(UIMsg.MsgCode.NetMessage));
        phone.Expect(report is null ? ["pay", "can't be read"] : ["pay"]);
    }

    /// <summary>
    /// The phone reports build 12. Build 12 is therefore not due and 13 is, even when written as
    /// text. Version 0.9 is due with build 1 but not with -1, and a build that is no number makes
    /// the check fail.
    /// </summary>
    [GameTheory]
    [InlineData("""{"version":"1.0.0","buildVersion":12}""", ETapUpdateState.Succeed, false)]
    [InlineData("""{"version":"1.0.0","buildVersion":"13"}""", ETapUpdateState.Succeed, true)]
    [InlineData("""{"version":"0.9","buildVersion":1}""", ETapUpdateState.Succeed, true)]
    [InlineData("""{"version":"0.9","buildVersion":-1}""", ETapUpdateState.Succeed, false)]
    [InlineData("""{"version":"1.0.0","buildVersion":"new"}""", ETapUpdateState.GetVersionFailed, false)]
    [InlineData("nothing", ETapUpdateState.GetVersionFailed, false)]
    public void The_store_tells_whether_there_is_a_newer_edition(string file, ETapUpdateState state, bool isDue)
    {
        using var phone = new Phone();
        // Must be in place before the answer below, which starts the request. Any other address
        // gets an empty reply.
        phone.World.World.Get<HttpRequestList>().StandIn = uri => uri.AbsolutePath == "/cdn/TapTapUpdate/Version.txt" ? file : "";
        phone.Answer("""{"EventID":1,"channelId":"my TapTap shop"}""");
        phone.World.Frames(2);
        Assert.Equal((state, isDue), (SdkMgr.Instance.TapUpdateState, SdkMgr.Instance.TapUpdate));
        // The start goes on to onLBUpdate only when the version was read and nothing newer is due.
        Assert.Equal(state == ETapUpdateState.Succeed && !isDue, phone.Calls.Contains("onLBUpdate"));
        phone.Expect(state != ETapUpdateState.Succeed ? ["解析错误", "GetVersionFailed"] : isDue ? ["curVersion"] : ["curVersion", "无大版本更新"]);
    }

    /// <summary>A phone whose host notes what it is called for.</summary>
    sealed class Phone : IApplicationSide, IWyxHandleMessage<UIMsg>, IDisposable
    {
        /// <summary>
        /// The bus, the activity and the settings have to be ready before Init, because Init
        /// already calls the host: its "Init 20417,False" is the first entry in Calls.
        /// </summary>
        public Phone()
        {
            WyxGameService.messageBus = new WyxBasicMessageBus();
            WyxGameService.messageBus.Subscribe(this);
            LocalData.Instance.StringTable["msg_box_notification"] = "";
            World.World.Get<ApplicationHost>().CurrentActivity = this;
            World.World.Get<PlatformConfig>().AppId = "20417";
            GameDefine.LoginSDK = true;
            SdkMgr.Instance.Init(new SdkMgr.SDKInitConfig { OpenSDK = true }, new SceneObject("host").Add<Widget>());
        }

        public TestWorld World { get; } = new();

        public List<string> Calls { get; } = [];

        public List<UIMsg.MsgCode> Posted { get; } = [];

        public void Answer(string json) => SdkMgr.Instance.Sdk!.AnalysisSdkMsg(json);

        /// <summary>The platform's side logs its steps as errors.</summary>
        public void Expect(params string[] logged) => Array.ForEach(logged, World.Expect);

        public void Call(string method, params object[] arguments)
        {
            // onInitLite is left out of the notes, so the tests needn't list it. TrimEnd removes
            // the space that a call without arguments would leave, giving "login".
            if (method != "onInitLite")
                Calls.Add($"{method} {string.Join(',', arguments)}".TrimEnd());
        }

        /// <summary>
        /// The boxed 12 can only be unboxed as an int, so asking for this method as a long would
        /// throw. Other methods get the default of their type.
        /// </summary>
        public T? CallStatic<T>(string method) => method == "getBundleVersionCode" ? (T)(object)12 : default;

        public void Handle(UIMsg message) => Posted.Add(message.Code);

        public void Dispose() => World.Dispose();
    }
}

using Google.Protobuf;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Calls;

/// <summary>The road of every call to the game server. It keeps the player logged in and the server's time known.</summary>
public sealed class APIManager : Manager<APIManager>, IGameServer, IEveryFrame
{
    private const string TokenName = "token";
    private const string RefreshTokenName = "refreshToken";
    private const float HeartBeatInterval = 30;

    /// <summary>Seconds for which a request waits for a new login.</summary>
    private const double LongestRenewal = 10;

    private static readonly TimeSpan OldestHeartBeat = TimeSpan.FromSeconds(5);

    /// <summary>By how much the player's clock may differ from before. Also after a sleep the server is asked anew.</summary>
    private static readonly TimeSpan LongestDrift = TimeSpan.FromSeconds(5);

    private Listeners waitingForTime = new();

    private RouteTable routes = null!;
    private ServerLine? line;
    private NetworkState network = null!;
    private TokenStore store = null!;
    private string token = "";
    private string refreshToken = "";
    private float heartBeatTimer;
    private bool refreshing;
    private GrowingPause reloginPause;

    // When the game had started by the player's clock, as it was when the server told the time. It changes when he sets that clock.
    private DateTime? startByClock;
    private bool isAskingTime;
    private int waitingForLogin;

    // Grows when the player is forgotten: then a login that is still on its way must not bring him back.
    private int playerNumber;

    public NetworkStatus NetworkStatus => network.Status;

    public LoginStatus LoginStatus { get; private set; }

    public bool HasNetwork => NetworkStatus != NetworkStatus.NoNetwork;

    public bool HasLogin => LoginStatus is LoginStatus.LOGIN or LoginStatus.TOKEN_EXPIRED;

    private static DateTime StartByClock => Clock.UtcNow - TimeSpan.FromSeconds(Clock.RealNow);

    private bool IsTimeKnown => startByClock is { } start && (StartByClock - start).Duration() < LongestDrift;

    /// <summary>Whether somebody waits for a login. Then a player who is logged out has to be logged in at once.</summary>
    public bool IsLoginAwaited => waitingForLogin > 0;

    /// <summary>How often the server has answered in this run.</summary>
    public int AnswerCount { get; private set; }

    /// <summary>Shared with the server; a login has to prove that it knows it.</summary>
    public string Secret { get; private set; } = "";

    public bool Inited => network.IsKnown;

    /// <summary>Milliseconds since 1970 by the server's clock; until that is known, by the player's.</summary>
    public static ulong GetServerTime() => (ulong)CommonUtil.ServerTimeMillsecond();

    public void Send<TReply>(IMessage request, Action<TReply>? onReply = null, Action<ErrorCode, string, TReply?>? onError = null)
        where TReply : class, IMessage<TReply>, new() => StartRoutine(Exchange(request, onReply, onError));

    public void SendAndRenew<TReply>(IMessage request, Action<TReply>? onReply = null, Action<ErrorCode, string, TReply?>? onError = null)
        where TReply : class, IMessage<TReply>, new()
    {
        ulong player = SdkContext.Current.PlayerId;
        Send<TReply>(request, onReply, (code, text, reply) =>
        {
            if (code == ErrorCode.TokenExpireError && LoginStatus != LoginStatus.REFRESH_TOKEN_EXPIRED)
            {
                StartRoutine(SendWhenRenewed(player, request, onReply, onError));
            }
            else
            {
                onError?.Invoke(code, text, reply);
            }
        });
    }

    /// <summary>Ends as soon as the player is logged in or has logged in elsewhere.</summary>
    /// <param name="end">The last moment, as <see cref="Clock.RealNow"/>.</param>
    public IEnumerator<Wait> WaitForLogin(double end)
    {
        waitingForLogin++;
        try
        {
            yield return Wait.Until(() => LoginStatus is LoginStatus.LOGIN or LoginStatus.REFRESH_TOKEN_EXPIRED || Clock.RealNow > end);
        }
        finally
        {
            waitingForLogin--;
        }
    }

    public void WhenTimeIsKnown(Action callback)
    {
        if (IsTimeKnown || !HasLogin || !HasNetwork)
        {
            callback();
            return;
        }

        waitingForTime.Add(callback);
        if (!isAskingTime)
        {
            AskTime();
        }
    }

    public void LookForNetwork(Action callback) => StartRoutine(AskForNetwork(callback));

    public void Clear()
    {
        playerNumber++;
        SetTokens("", "");
        refreshing = false;
        LoginStatus = LoginStatus.LOGOUT;
    }

    public void EveryFrame()
    {
        network.Watch();
        heartBeatTimer += Clock.RealStep;
        if (heartBeatTimer > HeartBeatInterval)
        {
            heartBeatTimer = 0;
            if (LoginStatus == LoginStatus.LOGIN)
            {
                AskTime();
            }
        }

        if (LoginStatus == LoginStatus.TOKEN_EXPIRED && !refreshing && HasNetwork && reloginPause.IsOver)
        {
            ReloginWithRefreshToken();
        }
    }

    protected override void InitImmediately()
    {
        routes = new RouteTable();
        var place = ServerPlace.TryFind();
        line = place == null ? null : new ServerLine(place);
        Secret = place?.Secret ?? "";
        network = new NetworkState(line, isOwn: place?.Own != null);
        store = new TokenStore(place?.Host ?? "");
        (token, refreshToken) = (store.Read(TokenName), store.Read(RefreshTokenName));
        LoginStatus = token.Length > 0 ? LoginStatus.LOGIN : refreshToken.Length > 0 ? LoginStatus.TOKEN_EXPIRED : LoginStatus.LOGOUT;
        DebugUtil.Log("api server host = {0}", place?.Host ?? "none");
        SdkContext.Current.Server = this;
    }

    protected override void OnDestroy() => line?.Dispose();

    private IEnumerator<Wait> AskForNetwork(Action callback)
    {
        // A question that is on its way already may have been lost before the server was back.
        yield return Wait.Until(() => !network.IsAsking);
        if (!HasNetwork)
        {
            network.Ask();
            yield return Wait.Until(() => !network.IsAsking);
        }

        callback();
    }

    /// <summary>The heartbeat.</summary>
    private void AskTime()
    {
        isAskingTime = true;
        var sentAt = Clock.UtcNow;
        Send<SHeartBeat>(
            new CHeartBeat(),
            reply =>
            {
                isAskingTime = false;

                // One that has waited for the player's return tells a time long past.
                if (Clock.UtcNow - sentAt < OldestHeartBeat)
                {
                    SdkContext.Current.ServerTimeOffset = (long)reply.Timestamp - (long)DeviceHelper.CurrentTimeMillis();
                    startByClock = StartByClock;
                }

                EndWaitingForTime();
            },
            (code, text, _) =>
            {
                isAskingTime = false;
                DebugUtil.LogWarning("heart beat errno = {0} errmsg = {1}", code, text);

                // The new token brings the next heartbeat at once.
                if (code != ErrorCode.TokenExpireError || !HasLogin)
                {
                    EndWaitingForTime();
                }
            });
    }

    private void EndWaitingForTime()
    {
        var waiting = waitingForTime;
        waitingForTime = new Listeners();
        waiting.Call();
    }

    private void ReloginWithRefreshToken()
    {
        refreshing = true;
        var common = StorageManager.Instance.TryGetStorage<StorageCommon>();
        var login = new CLogin
        {
            RefreshToken = refreshToken,
            DeviceId = DeviceHelper.GetDeviceId(),
            Platform = DeviceHelper.GetPlatform(),
            AdjustId = common?.AdjustId ?? "",
            InviteCode = common?.InviteCode ?? "",
        };
        Send<SLogin>(
            login,
            _ =>
            {
                refreshing = false;
                reloginPause = default;
                DebugUtil.Log("relogin success");
            },
            (code, text, _) =>
            {
                refreshing = false;
                reloginPause = reloginPause.Next();
                if (code == ErrorCode.TokenExpireError)
                {
                    // The server knows nothing of this login any more.
                    SetTokens("", "");
                    LoginStatus = LoginStatus.LOGOUT;
                }

                DebugUtil.LogWarning("relogin errno = {0} errmsg = {1}", code, text);
                EndWaitingForTime();
            });
    }

    private IEnumerator<Wait> SendWhenRenewed<TReply>(ulong player, IMessage request, Action<TReply>? onReply, Action<ErrorCode, string, TReply?>? onError)
        where TReply : class, IMessage<TReply>, new()
    {
        yield return Wait.For(WaitForLogin(Clock.RealNow + LongestRenewal));
        if (LoginStatus == LoginStatus.LOGIN && (player == 0 || player == SdkContext.Current.PlayerId))
        {
            Send(request, onReply, onError);
        }
        else
        {
            onError?.Invoke(ErrorCode.TokenExpireError, "The login could not be renewed.", null);
        }
    }

    private IEnumerator<Wait> Exchange<TReply>(IMessage request, Action<TReply>? onReply, Action<ErrorCode, string, TReply?>? onError)
        where TReply : class, IMessage<TReply>, new()
    {
        if (line == null || !HasNetwork)
        {
            onError?.Invoke(ErrorCode.NetworkError, "no network", null);
            yield break;
        }

        if (routes.TryFind(request.GetType().Name, out string fault) is not { } route)
        {
            onError?.Invoke(ErrorCode.ApiNotExistsError, fault, null);
            yield break;
        }

        var (player, sentToken, sentRefreshToken) = (playerNumber, token, refreshToken);
        var exchange = line.Exchange<TReply>(route, request.ToByteArray(), token);
        yield return Wait.For(exchange);

        // It only breaks by what nobody has reckoned with, such as a machine that lacks a library.
        var answer = exchange.IsFaulted ? new LineAnswer<TReply>(ErrorCode.HttpError, "Unknown Error", IsThere: false) : exchange.Result;
        network.Note(answer.IsThere);
        AnswerCount += answer.IsThere ? 1 : 0;
        if (answer.Reply is not { } reply)
        {
            onError?.Invoke(answer.Code, answer.Text, null);
        }
        else if (answer.Code > ErrorCode.Success)
        {
            // An old token may be refused after a new one has come.
            if (answer.Code == ErrorCode.TokenExpireError && sentToken == token)
            {
                OnTokenExpired();
            }
            else if (answer.Code == ErrorCode.RefreshTokenExpireError && sentRefreshToken == refreshToken)
            {
                OnLoginElsewhere();
            }

            onError?.Invoke(answer.Code, answer.Text, reply);
        }
        else if (reply is not SLogin login)
        {
            onReply?.Invoke(reply);
        }
        else if (player == playerNumber)
        {
            (token, refreshToken) = (login.Token, login.RefreshToken);
            LoginStatus = LoginStatus.LOGIN;
            AskTime();
            onReply?.Invoke(reply);

            // By now the saved game says whose they are. Were they on the disk before it, a sudden end could bring one player's game into another's account.
            KeepTokens();
        }
        else
        {
            onError?.Invoke(ErrorCode.HttpError, "The player has left meanwhile.", null);
        }
    }

    private void OnTokenExpired()
    {
        SetTokens("", refreshToken);
        if (LoginStatus == LoginStatus.LOGIN)
        {
            // Without a refresh token only a new login helps.
            LoginStatus = refreshToken.Length > 0 ? LoginStatus.TOKEN_EXPIRED : LoginStatus.LOGOUT;
        }
    }

    private void OnLoginElsewhere()
    {
        SetTokens("", "");
        LoginStatus = LoginStatus.REFRESH_TOKEN_EXPIRED;
        EventManager.Instance.Trigger<AccountLoginOtherDeviceEvent>().Trigger();
    }

    private void SetTokens(string newToken, string newRefreshToken)
    {
        (token, refreshToken) = (newToken, newRefreshToken);
        KeepTokens();
    }

    private void KeepTokens()
    {
        store.Write(TokenName, token);
        store.Write(RefreshTokenName, refreshToken);
    }
}

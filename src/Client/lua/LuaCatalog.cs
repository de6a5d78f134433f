using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

/// <summary>What scripts can reach of the game: these members of these classes, and nothing else. A star stands for all that is public.</summary>
public static class LuaCatalog
{
    const BindingFlags Public = BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.FlattenHierarchy;

    /// <summary>A class in each line, then its members.</summary>
    public const string Own = """
        LuaInterfaces.AccountInterface RandRegAccount DoReconnect IsConnectNet IsNeedConnectNet SelectServer GetServerID GetUserName GetPassWord RegAccountLogin AccountLogin CallLogin GetRunPlatform GetPWD
        LuaInterfaces.BaseInterface *
        LuaInterfaces.ResourceInterface CreateSprite LinkSprite LoadMaterial LinkMaterial RecycleMaterial RecycleSprit GetDefaultSprite LoadResource
        LuaInterfaces.UIInterface *
        Sdk.SdkManager Instance Init RegisterCallbackFunc CallGameFunc IsLoginSuccess SetIsLoginSuccess IsSplitPackage IsDownloadFinished GetTotalSize GetCurrentDlSize VeritySmsCode GetSmsCode DoHotfixCheck Login ReLogin SetCharGUID SetServerID GetDebugServer SetDebugServer GetDebug SetDebug SetSdkUID GetSdkUID GetCurrentChanelID GetDeviceUniqueID GetGetNetInfo SetUUID GetGameID GetGameChannel InitLumaqServiceInfo InitUserTrack QuestTrackBegin QuestTrackEnd QuestTrackFail ReStartGame CallBoolFunc CallIntFunc CallFloatFunc CallStringFunc CallSDKFunc IsReviewServer
        Assets.Scripts.Utility.LuaHelper *
        ClientNet.Common.Base.TimeAPI Init GetSysTime LocalToUTC UTCToLocal GetUTCOffset GetSysTick GetSysTickReset GetDaily GetDailyTime GetWeek GetTick GetTickReset GetTime GetSecondsByTime GetDateTimeBySeconds Reset
        Com.Base.BaseBehaviour IsActive IsDestroyed
        Com.Base.BaseLuaBehaviour *
        Com.Base.BaseUI *
        Com.Config.ServerConfig StartLoadGameConfig ChangeMainURL GetGameConfig OnDowloadConfig SetGameConfig StartDownLoadResUpdate OnResInfoUrl GetIgnoreVer GetDebug GetAppMask GetFirstPackUpdateThredNum GetResUpdateUrl GetServerListUrl GetAppUpdateUrl StartDownLoadServerList STREAMING_ASSETS_URL MAIN_URL LOG_POST_URL HOMEPAGE_URL NOTICE_URL m_GameConfigMap OPEN_DJ SERVER_DOWNLOAD_MAX_NUM HttpRequestTimeout LocalAppVersion LocalResVersion ServerAppVersion ServerResVersion IsLoaded IsUseStandByUrl LocalStreamAppVersion m_SpiltCharsList
        Com.Core.UI.UAlert Show PosX
        Com.Core.UI.ControlPanel InitListener GetCurrentDirection GetCurrentDirectionValue GetCurrentDistance
        Com.Core.Facade PanelMgr GameMgr LuaMgr ScenesMgr ResMgr
        Com.Define.GameConst *
        Com.Manager.GameManager LoadGameConfig CheckObb DeleteDir StartCopyRes ShowLoading GameReturnCheckUpdate DestoryMgr ReStart IsCheckUpdate ReportMessage PostUpdateInfo Release DeInit SetRoomState SetRunning SetGameState StartGame EndGame ShowJoy RemoveJoy JoyEnable SaveHeirChooseData OnLoginResult OnGetUUID OnSdkResult OnSmsResult OnVeritySmsResult OnInputResult startUpdate IsVersionLoaded isDestoryStartMgr isReStartMgr RoomState gameState MatchMask ShowUpdateProgress ShowUpdateFail IsLoadResourceFromStreamPack TailPackStartWaitTime EnterGameWord StartTailUpdateByHand AutoCloseLoading GameMgr_isShowUpdatePanel GameMgr_isForceRestart
        Com.Manager.LuaManager GetLuaState DoFile LuaGC
        Com.Manager.PanelManager *
        Com.Manager.ScenesManager LoadScene AddMapGo ClearMapGo IsLoading mapObj
        Com.Manager.UI_LAYER *
        Com.Res.HTTPRequest .ctor GetID SetPostData AddPostData SetProxy Start SetSentFilePath ContentType
        Com.Res.HTTPResponse .ctor GetResponseText SaveResponseToFile StatusCode Error
        Com.Res.Loader Request StartLoad Instance
        Com.Res.ResManager Initialize StartLoad GetResPathById IsLoadCompleted GetInstantiateObj DelInstantiateObj DestroyInstantiate CreateInstantiateObj GetLoaded RemoveLoadedResPackInfo RemoveLoadingResPackInfo GetResPackInfo IsStreamedSceneAssetBundle PrintRecord ClearAllUnUsedAssets DeleteObject
        Com.Res.ResPackInfo ResId Obj Count IsLoaded IsCompleted GetSprite CreateInstantiateObj
        Debug SetLogTypeEx SetLogType Log LogError LogErrorFormat LogFormat LogWarning LogWarningFormat LogException Init PostLogToServer logMsg isDebugBuild logName RunVersion logURL postLog postWarning postExeption postError postAssert openStacktrace useDebug DrawLine DrawRay
        LanguageManager Instance Choose GetLanguageString GetLanguage
        WindowUI Init AddOpenWindow AddCloseWindow ShowWindow CloseWindow IsWindowOpened ShowCurrency CloseCurrency CloseCurrencyInternal OpenBeforeCurrency PrintWindowState ShowRewardSimple ShowGoldBuy ShowShopSingle ShowServerAssert ShowMask ShowNetDoing ShowLoading ShowPopWindowUI ShowPopWindowOneUI ShowRewardUI ShowAdInsideUI GetOnlyMain IsCalm OnInGameWindowOpen OnInGameWindowClose GameBegin GameOver CloseAllWindows ReOpenMain mNetDoingState HasNotchInScreen
        WindowID *
        NetDoingType *
        """;

    /// <summary>What scripts may call though nothing here answers to it: there is no editor, no queue for copies, no figure on a panel. They read 0 and go on.</summary>
    const string Idle = """
        Com.Base.BaseLuaBehaviour OnMessage
        Com.Base.BaseUI FindTweener PlayTween RecoverSprit
        Com.Manager.GameManager MatchLoadMask CheckInternetReachabillity
        Com.Manager.LuaManager OnHeartBeat
        Com.Manager.PanelManager DeserializeOldConfid CreateDefaultUI LoadDefaultUI CloneDefaultUI DestroyDefaultUI OnGetPanel ClearPool ShowLevelLoading ShowControl ShowJoystick InterruptTouch ShowWaiting ShowMainUI StopOpenMainUI SendActiveUI MatchScreen Prewarm PrewarmAll SetCloneRate SetUICloneNum SetDynamicUICloneRate StartCloneRequest StopCloneRequest CloneHealNum CloneHurtNum CreateUIRole LinkUIRole ActiveSoule ActiveWing UpdateFashionModelByItemID UpdateItemModelByItemID RemoveFashionEffect PlayUIAvatarAction SetUIRoleParent SetUIRoleLocalPos SetUIRoleLocalRot SetUIRoleScale SetRenderOrder
        Com.Res.Loader UnLoadAssetBundle
        Com.Res.ResManager CheckLoadCompleted WaitLoadAsset
        Debug Assert AssertFormat Break DebugBreak ClearDeveloperConsole
        WindowUI PopClose TryLogin
        """;

    /// <summary>The engine's own: what is seen, heard and touched, and how it moves.</summary>
    static readonly Type[] engine =
    [
        typeof(GameObject), typeof(Transform), typeof(RectTransform), typeof(Canvas), typeof(CanvasGroup), typeof(Graphic), typeof(Image), typeof(Text), typeof(Button), typeof(Toggle),
        typeof(Slider), typeof(ScrollRect), typeof(InputField), typeof(LayoutGroup), typeof(Sprite), typeof(Material), typeof(Renderer), typeof(SpriteRenderer), typeof(BodyRenderer), typeof(Effect),
        typeof(Animation), typeof(AnimationClip), typeof(AudioClip), typeof(AudioSource), typeof(Camera), typeof(Collider), typeof(BoxCollider), typeof(SphereCollider),
        typeof(CapsuleCollider), typeof(RigidBody), typeof(Screen), typeof(Device), typeof(Time), typeof(Routine), typeof(Input), typeof(Key), typeof(Touch), typeof(PointerEvent), typeof(Component), typeof(Color),
        typeof(Rect), typeof(System.Numerics.Vector2), typeof(System.Numerics.Vector3),
    ];

    static readonly Dictionary<Type, HashSet<string>?> offered = Read();
    static readonly HashSet<string> idle = [.. from line in Idle.Split('\n', StringSplitOptions.TrimEntries) let words = line.Split(' ') from name in words.Skip(1) select $"{words[0]}.{name}"];

    static Dictionary<Type, HashSet<string>?> Read()
    {
        var all = engine.ToDictionary(type => type, _ => (HashSet<string>?)null);
        foreach (string line in Own.Split('\n', StringSplitOptions.TrimEntries))
            if (line.Split(' ') is [var name, .. var members] && typeof(LuaCatalog).Assembly.GetType(name) is { } type) all[type] = members is ["*"] ? null : [.. members];
        all[typeof(Application)] = ["Version", "Network", "OpenUrl"];
        all[typeof(Physics)] = ["FindLayer", "RayCast", "SphereCast", "CapsuleCast", "BoxCast"];
        all[typeof(Texture)] = ["Name", "Width", "Height"];
        all[typeof(Type)] = ["Name", "FullName"];
        all[typeof(DateTime)] = ["Year", "Month", "Day", "Hour", "Minute", "Second", "Millisecond", "DayOfWeek", "DayOfYear", "ToString"];
        all[typeof(WebRequest)] = ["Text", "Bytes", "Error", "IsDone", "Progress", "Status", "Length"];        // what has come; whoever fetches asks the Loader
        return all;
    }

    public static void Register(LuaState lua)
    {
        var paths = offered.Keys.ToDictionary(type => type.FullName!);
        lua.PathOf = type => (Offered(type) ?? type).FullName!;
        lua.FindMember = (path, name) => paths.TryGetValue(path, out var type) ? Find(lua, type, name) : 0;
        foreach (string path in paths.Keys) lua.Register(path);
    }

    /// <summary>The nearest class that scripts know.</summary>
    static Type? Offered(Type? type)
    {
        while (type != null && !offered.ContainsKey(type)) type = type.BaseType;
        return type;
    }

    static int Find(LuaState lua, Type type, string name)
    {
        for (var t = type; t != null; t = t.BaseType) if (idle.Contains($"{t.FullName}.{name}")) return lua.Add(_ => 0);
        if (offered[type] is { } some && !some.Contains(name)) return Offered(type.BaseType) is { } wider ? Find(lua, wider, name) : 0;
        if (name == ".ctor")
        {
            Overload[] makers = [.. type.GetConstructors().Select(c => new Overload(c))];
            return makers.Length == 0 ? 0 : lua.Add(arguments => Call(type.Name, makers, arguments));
        }
        Overload[] overloads = [.. type.GetMethods(Public).Where(m => m.Name == name && !m.IsSpecialName && !m.IsGenericMethod && m.DeclaringType != typeof(object)).Select(m => new Overload(m)).OrderBy(o => (o.TakesMore, o.Length))];
        if (overloads.Length > 0) return lua.Add(arguments => Call(name, overloads, arguments));
        if (type.GetField(name, Public) is { } field)
            return -Variable(lua, field.FieldType, field.IsStatic, field.GetValue, field.IsLiteral || field.IsInitOnly ? null : field.SetValue);
        if (type.GetProperty(name, Public) is { } property && property.GetIndexParameters().Length == 0 && property.GetMethod is { IsPublic: true } getter)
            return -Variable(lua, property.PropertyType, getter.IsStatic, property.GetValue, property.SetMethod is { IsPublic: true } ? (o, value) => property.SetValue(o, value, BindingFlags.DoNotWrapExceptions, null, null, null) : null);
        return type.GetEvent(name, Public) is { } happening ? -Listener(lua, happening) : 0;
    }

    /// <summary>A script hears an event by setting it to a function, and no longer once it sets another, or nil.</summary>
    static int Listener(LuaState lua, EventInfo happening)
    {
        (LuaFunction? Function, Delegate? Call) heard = default;
        int getter = lua.Add(_ => heard.Function);
        lua.Add(arguments =>
        {
            var function = arguments.LastOrDefault();
            Delegate? call = null;
            if (function != null && (function is not LuaFunction f || (call = Callback.Make(f, happening.EventHandlerType!)) == null)) throw new ArgumentException("only a function can hear that");
            if (heard.Call != null) happening.RemoveEventHandler(null, heard.Call);
            if (call != null) happening.AddEventHandler(null, call);
            heard = (function as LuaFunction, call);
            return null;
        });
        return getter;
    }

    static int Variable(LuaState lua, Type type, bool isStatic, Func<object?, object?> get, Action<object?, object?>? set)
    {
        int getter = lua.Add(arguments => get(isStatic ? null : arguments.FirstOrDefault()));
        lua.Add(arguments =>
        {
            if (set == null || !Convert(arguments.LastOrDefault(), type, out var value)) throw new ArgumentException("this variable cannot take that");
            set(isStatic ? null : arguments[0], value);
            return null;
        });
        return getter;
    }

    static object? Call(string name, Overload[] overloads, object?[] arguments)
    {
        foreach (var overload in overloads)
            if (overload.Fits(arguments, out object? target, out object?[] values)) return overload.Run(target, values);
        throw new ArgumentException("invalid arguments to method: " + name);
    }

    sealed class Overload(MethodBase method)
    {
        readonly ParameterInfo[] parameters = method.GetParameters();
        public int Length => parameters.Length;
        /// <summary>Its last parameter stands for any number of arguments.</summary>
        public bool TakesMore { get; } = method.GetParameters() is [.., var last] && last.IsDefined(typeof(ParamArrayAttribute));

        public object? Run(object? target, object?[] values) => method is ConstructorInfo maker
            ? maker.Invoke(BindingFlags.DoNotWrapExceptions, null, values, null) : method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);

        public bool Fits(object?[] arguments, out object? target, out object?[] values)
        {
            (target, values) = (null, new object?[parameters.Length]);
            int first = method.IsStatic || method.IsConstructor ? 0 : 1;
            if (first == 1 && !method.DeclaringType!.IsInstanceOfType(target = arguments.FirstOrDefault()) || !TakesMore && arguments.Length - first > parameters.Length) return false;
            for (int i = 0; i < parameters.Length; i++)
                if (TakesMore && i == parameters.Length - 1)
                {
                    if (!Gather([.. arguments.Skip(i + first)], parameters[i].ParameterType.GetElementType()!, out values[i])) return false;
                }
                else if (i + first >= arguments.Length)
                {
                    if (!parameters[i].HasDefaultValue) return false;
                    values[i] = parameters[i].DefaultValue;
                }
                else if (!Convert(arguments[i + first], parameters[i].ParameterType, out values[i])) return false;
            return true;
        }
    }

    /// <summary>Of what an array or a list is made.</summary>
    static Type? ItemOf(Type list) => list.IsArray ? list.GetElementType()
        : list.IsGenericType && list.GetGenericArguments() is [var item] && list.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;

    static bool Gather(List<object?> rest, Type type, out object? result)
    {
        var all = Array.CreateInstance(type, rest.Count);
        result = all;
        for (int i = 0; i < rest.Count; i++)
        {
            if (!Convert(rest[i], type, out object? one)) return false;
            all.SetValue(one, i);
        }
        return true;
    }

    static bool Convert(object? value, Type type, out object? result)
    {
        result = value;
        if (value == null) return !type.IsValueType;
        if (type.IsInstanceOfType(value)) return true;
        if (value is LuaFunction function) return (result = Callback.Make(function, type)) != null;
        if (value is LuaTable table) return ItemOf(type) is { } item && Gather(table.Items, item, out result) && (type.IsArray || (result = Activator.CreateInstance(typeof(List<>).MakeGenericType(item), result)) != null);
        if (value is not (double or long)) return false;
        if (type.IsEnum) result = Enum.ToObject(type, System.Convert.ToInt64(value));
        else if (type == typeof(string)) result = value.ToString();
        else if (type.IsPrimitive && type != typeof(bool))
            result = System.Convert.ChangeType(value is double d && type != typeof(float) && type != typeof(double) ? Math.Truncate(d) : value, type);
        return result != value;
    }

    /// <summary>A script's function where the game expects one of its own.</summary>
    sealed class Callback(LuaFunction function)
    {
        public void Take0() => function.Call();
        public void Take1<A>(A a) => function.Call(a);
        public void Take2<A, B>(A a, B b) => function.Call(a, b);
        public void Take3<A, B, C>(A a, B b, C c) => function.Call(a, b, c);
        public bool Ask0() => function.Call() is true;

        public static Delegate? Make(LuaFunction function, Type type)
        {
            if (!type.IsSubclassOf(typeof(Delegate)) || type.GetMethod("Invoke") is not { } call) return null;
            Type[] takes = [.. call.GetParameters().Select(p => p.ParameterType)];
            var method = typeof(Callback).GetMethod((call.ReturnType == typeof(void) ? "Take" : call.ReturnType == typeof(bool) ? "Ask" : "") + takes.Length);
            return method == null ? null : (takes.Length == 0 ? method : method.MakeGenericMethod(takes)).CreateDelegate(type, new Callback(function));
        }
    }
}

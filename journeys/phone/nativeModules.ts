import { randomUUID } from 'node:crypto';
import { setTimeout as delay } from 'node:timers/promises';
import { createConnections } from './connections';
import { BARS, SCREEN } from './layout';
import { readFeatureFlags, readQueriedSchemes } from './nativeDeclarations';
import { type Kept, type Realm, createCrypto, createFileSystem, createSecureStore } from './storage';

export type Modules = Record<string, Record<string, unknown>>;
export type System = 'android' | 'ios';

type Tools = {
  system: System;
  port: number;
  kept: Kept;
  realm: Realm;
  emit: (name: string, data: unknown) => void;
  fault: (text: string) => void;
};

const size = { width: SCREEN.width * 3, height: SCREEN.height * 3, scale: 3, fontScale: 1, densityDpi: 480 };
const frame = { x: 0, y: 0, ...SCREEN };
const granted = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };

/** What only tells the phone something, and waits for no answer. */
export const isTold = (call: string): boolean =>
  /^(?:RNGestureHandlerModule|NativeAnimated(?:Turbo)?Module|SoundManager|FrameRateLogger|BlobModule|ExpoHaptics|ExpoScreenCapture|ExpoSplashScreen|ExpoScreenOrientation)\.|\.(?:announceFor|set)\w*(?:Accessibility\w*|Style|Scheme|Hidden|Color)$|^NativeDOMCxx\.linkRootNode$|^views\./.test(
    call,
  );

type StackFrame = { methodName: string; lineNumber: number; column: number };

/** A phone's own parts, as far as the app needs their answers, made up from what Node has. */
export function createNativeModules({ system, port, kept, realm, emit, fault }: Tools) {
  const { ExpoFetchModule, Networking, WebSocketModule, end } = createConnections({ port, realm, emit });
  const schemes = readQueriedSchemes();
  const photo = { width: 1200, height: 1600 };
  const takePhoto = () => {
    const uri = `file:///cache/${randomUUID()}.jpg`;
    kept.disk.set(uri, Buffer.from('a photo'));
    return { uri, ...photo };
  };
  /** Whatever is done to a photo, another one comes of it. */
  const editPhoto = (_uri: string) => {
    const nothing = () => {};
    const saveAsync = async ({ base64 = false }) => {
      const saved = takePhoto();
      return base64 ? { ...saved, base64: kept.disk.get(saved.uri)?.toString('base64') } : saved;
    };
    const image = { ...photo, release: nothing, saveAsync };
    return { resize: nothing, crop: nothing, release: nothing, renderAsync: async () => image };
  };
  let copied = '';
  const answerQuestions = (...names: string[]) =>
    Object.fromEntries(names.map((name) => [name, (tell: (is: boolean) => void) => tell(false)]));

  const animations = {
    queueAndExecuteBatchedOperations: undefined,
    startAnimatingNode: (_id: number, _tag: number, _config: object, end: (result: object) => void) =>
      setTimeout(() => end({ finished: true, value: 1 }), 30),
    getValue: (_tag: number, tell: (value: number) => void) => tell(0),
  };

  const reactNative: Modules = {
    AccessibilityInfo: {
      ...answerQuestions('isReduceMotionEnabled', 'isTouchExplorationEnabled', 'isHighTextContrastEnabled', 'isInvertColorsEnabled'),
      ...answerQuestions('isGrayscaleEnabled', 'isAccessibilityServiceEnabled'),
      getRecommendedTimeoutMillis: (wanted: number, tell: (time: number) => void) => tell(wanted),
    },
    AppState: {
      getConstants: () => ({ initialAppState: 'active' }),
      getCurrentAppState: (tell: (state: object) => void) => tell({ app_state: 'active' }),
    },
    Appearance: { getColorScheme: () => 'light' },
    BlobModule: { getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }) },
    DeviceEventManager: { invokeDefaultBackPressHandler() {} },
    DeviceInfo: { getConstants: () => ({ Dimensions: { windowPhysicalPixels: size, screenPhysicalPixels: size } }) },
    ExceptionsManager: {
      reportException({ message, stack = [] }: { message: string; stack?: StackFrame[] }) {
        const places = stack.slice(0, 8).map(({ methodName, lineNumber, column }) => `    at ${methodName} ${lineNumber}:${column}`);
        fault([message, ...places].join('\n'));
      },
    },
    I18nManager: { getConstants: () => ({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_GB' }) },
    ImageLoader: {
      getSize: async () => [1200, 1600],
      getSizeWithHeaders: async () => ({ width: 1200, height: 1600 }),
      prefetchImage: async () => true,
      queryCache: async () => ({}),
    },
    IntentAndroid: { getInitialURL: async () => null, canOpenURL: async () => true, openURL: async () => true },
    LinkingManager: {
      getInitialURL: async () => null,
      openURL: async () => true,
      /** An iPhone tells only of the apps that the Info.plist names. */
      async canOpenURL(url: string) {
        const [scheme = ''] = url.split(':');
        if (/^(?:https?|maps|tel|mailto|sms)$/.test(scheme)) return true;
        if (schemes.includes(scheme)) return false;
        throw new realm.Error(`Unable to open URL: ${url}. Add ${scheme} to LSApplicationQueriesSchemes in your Info.plist.`);
      },
    },
    NativeAnimatedModule: animations,
    NativeAnimatedTurboModule: animations,
    NativeMicrotasksCxx: { queueMicrotask },
    NativePerformanceCxx: {
      now: () => performance.now(),
      timeOrigin: () => performance.timeOrigin,
      getSupportedPerformanceEntryTypes: () => [],
    },
    NativeReactNativeFeatureFlagsCxx: readFeatureFlags(),
    Networking,
    PermissionsAndroid: { checkPermission: async () => false },
    PlatformConstants: {
      getConstants: () => ({
        ...{ Version: 35, Release: '15', uiMode: 'normal', osVersion: '18.4', systemName: 'iOS', interfaceIdiom: 'phone' },
        reactNativeVersion: { major: 0, minor: 88, patch: 2 },
      }),
    },
    RNCNetInfo: { getCurrentState: async () => ({ type: 'wifi', isConnected: true, isInternetReachable: true, details: {} }) },
    RNCSafeAreaContext: { getConstants: () => ({ initialWindowMetrics: { insets: { ...BARS, left: 0, right: 0 }, frame } }) },
    RNGestureHandlerModule: { installUIRuntimeBindings: () => true },
    SettingsManager: { getConstants: () => ({ settings: {} }) },
    SourceCode: { getConstants: () => ({ scriptURL: `assets://index.${system}.bundle` }) },
    StatusBarManager: {
      getConstants: () => ({ HEIGHT: BARS.top, DEFAULT_BACKGROUND_COLOR: 0 }),
      getHeight: (tell: (bar: object) => void) => tell({ height: BARS.top }),
    },
    WebSocketModule,
  };

  const expo: Modules = {
    ...createCrypto(realm),
    ExpoApplication: {
      applicationId: 'com.zelvio.app',
      applicationName: 'Zelvio',
      nativeApplicationVersion: '8.8.0',
      nativeBuildVersion: '1',
    },
    ExpoAsset: { downloadAsync: async (uri: string) => uri },
    ExpoBadgeModule: { setBadgeCountAsync: async () => true },
    ExpoCamera: { requestCameraPermissionsAsync: async () => granted },
    ExpoClipboard: {
      hasStringAsync: async () => copied !== '',
      getStringAsync: async () => copied,
      setStringAsync: async (text: string) => Boolean((copied = text)),
    },
    ExpoContacts: { getPermissionsAsync: async () => ({ ...granted, status: 'undetermined', granted: false }) },
    ExpoDevice: {
      ...{ deviceName: 'Ada’s phone', deviceType: 1, isDevice: true, platformApiLevel: 35 },
      ...(system === 'ios'
        ? { brand: 'Apple', manufacturer: 'Apple', modelName: 'iPhone 16', osName: 'iOS', osVersion: '18.4' }
        : { brand: 'google', manufacturer: 'Google', modelName: 'Pixel 9', osName: 'Android', osVersion: '15' }),
    },
    ExpoFetchModule,
    ExpoFontLoader: { getLoadedFonts: () => [], loadAsync: async () => {} },
    ExpoImage: { clearMemoryCache: async () => true, clearDiskCache: async () => true },
    ExpoImageManipulator: { manipulate: (uri: string) => editPhoto(uri) },
    ExponentImagePicker: {
      launchImageLibraryAsync: async () => ({
        canceled: false,
        assets: [{ ...takePhoto(), fileName: 'photo.jpg', mimeType: 'image/jpeg' }],
      }),
    },
    ExpoLocalAuthentication: {
      supportedAuthenticationTypesAsync: async () => [1],
      getEnrolledLevelAsync: async () => 3,
      /** An iPhone's question puts the app aside, also for a moment after the answer. */
      async authenticateAsync() {
        const tell = (state: string) => system === 'ios' && emit('appStateDidChange', { app_state: state });
        tell('inactive');
        await delay(100);
        void delay(400).then(() => tell('active'));
        return { success: true };
      },
      cancelAuthenticate: async () => {},
    },
    ExpoLocalization: {
      getLocales: () => [{ languageTag: 'en-GB', languageCode: 'en', regionCode: 'GB', currencyCode: 'GBP' }],
      getCalendars: () => [{ calendar: 'gregory', timeZone: 'Europe/London', uses24hourClock: true }],
    },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: async () => ({ ...granted, status: 'undetermined', granted: false }),
      requestPermissionsAsync: async () => ({ ...granted, status: 'denied', granted: false }),
    },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null, clearLastNotificationResponse() {} },
    ExpoSecureStore: createSecureStore(kept),
    ExponentConstants: { manifest: '{"name":"Zelvio","slug":"zelvio","scheme":"zelvio"}', executionEnvironment: 'bare' },
    FileSystem: createFileSystem(kept, realm),
    ZelvioPhone: {
      identifyEnrolledBiometrics: async () => 'a finger',
      setNavigationBarButtons: async () => {},
      forgetHttpAnswers: async () => {},
    },
  };
  return { reactNative, expo, end };
}

import { reloadAppAsync } from 'expo';
import { DeviceEventEmitter, NativeModules } from 'react-native';
import { clearBadge } from './pushes';
import { hideSplashScreen, keepSplashScreen } from './splashScreen';

type ShellModule = {
  /** Data that an older, fully native version left behind, and that has moved. */
  markDataAsMigrated: (item: string) => void;
  loggedOut: () => void;
  sessionExpired: () => void;
  /** For the shell's own screens. */
  setCurrencyCode: (currencyCode: string) => void;
  /** Android's: the style of its buttons, and the colour beneath them. */
  setNavigationBar: (buttonsStyle?: 'light' | 'dark', underlayColor?: string) => void;
  /** Which it shows while the window changes its size. */
  hideResizeOverlay: (resizeOperationId: number) => void;
  setConversionTrackingData: (data: Record<string, unknown>) => void;
  onConversationScreenClosed: (conversationId: string) => void;
  /** In the web build, for the page around it. */
  pieInitialDepositSucceeded: (pieId: string, storedPaymentMethodId: string, providerId: string) => void;
};

/** A shell may lack any of it, and nothing comes back. */
const tell =
  <Name extends keyof ShellModule>(name: Name) =>
  (...args: Parameters<ShellModule[Name]>): void => {
    const shell = NativeModules.ZelvioApp as Partial<Record<Name, (...values: unknown[]) => void>> | undefined;
    shell?.[name]?.(...args);
  };

/** What the app tells the program that hosts it. */
export const AppNativeModule = {
  reloadScriptBundle: (): Promise<void> => reloadAppAsync(),
  keepSplashScreen,
  hideSplashScreen,
  markDataAsMigrated: tell('markDataAsMigrated'),
  loggedOut: tell('loggedOut'),
  sessionExpired: tell('sessionExpired'),
  clearBadge,
  setCurrencyCode: tell('setCurrencyCode'),
  setNavigationBar: tell('setNavigationBar'),
  hideResizeOverlay: tell('hideResizeOverlay'),
  setConversionTrackingData: tell('setConversionTrackingData'),
  onConversationScreenClosed: tell('onConversationScreenClosed'),
  pieInitialDepositSucceeded: tell('pieInitialDepositSucceeded'),
};

/** What the program that hosts the app tells it. */
export type ShellNotices = {
  logAmplitudeEvent: { name: string; params?: Record<string, unknown> };
  /** By which the attribution service learns that the app was removed. */
  setUninstallToken: string;
  /** For the engagement service. */
  sendPushNotificationData: Record<string, unknown>;
  openPieByPublicId: string;
  /** It came while the app runs. */
  pushNotificationReceived: { data: unknown };
  pushNotificationTapped: { data: unknown };
  /** With an end, the pause ends by itself. */
  suspendPasscodeVerification: { durationMs?: number };
  resumePasscodeVerification: void;
  addSuspendNotificationsReason: string;
  removeSuspendNotificationsReason: string;
  /** A link of the website, or of the app's own scheme. */
  handleUniversalLink: string;
  handleDeepLink: string;
  autoRotateStateChanged: boolean;
  googleWalletStateChanged: void;
  /** The window has its new size, under a picture of the old one. */
  resizeOverlayDidShow: {
    resizeOperationId: number;
    dimensions: { width: number; height: number };
    safeAreaInsets: { top: number; right: number; bottom: number; left: number };
  };
};

export function listenToShell<Name extends keyof ShellNotices>(name: Name, listener: (notice: ShellNotices[Name]) => void): () => void {
  const subscription = DeviceEventEmitter.addListener(`Zelvio.${name}`, listener);
  return () => subscription.remove();
}

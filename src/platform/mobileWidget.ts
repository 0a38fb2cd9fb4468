/*
 * Hands account data to the native widget module, which is looked up at each call. Where the
 * module or the method is missing, the call does nothing.
 */
import { NativeModules } from 'react-native';

type WidgetModule = {
  configure?: (config: { apiBaseUrl: string; customerId: number; accounts: readonly object[] }) => void;
  setAccounts?: (accounts: readonly object[]) => void;
};

const getWidget = () => NativeModules.ZelvioWidget as WidgetModule | undefined;

/** The home-screen widget of the shell, where it has one. */
export const MobileWidget: Required<WidgetModule> = {
  configure: (config) => getWidget()?.configure?.(config),
  setAccounts: (accounts) => getWidget()?.setAccounts?.(accounts),
};

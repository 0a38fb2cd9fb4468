import { NativeModules } from 'react-native';

/** What a test hands the app at its start. */
export const getLaunchArgument = (name: string): string | null =>
  (NativeModules.ZelvioLaunchArguments as Record<string, string> | undefined)?.[name] ?? null;

import type { Result } from '@/core/util/result';
import type { PlugNavigation } from './plugSchemas';

/** A failed result leaves on display what was pressed; whoever gives it has said why. */
export type PlugNavigationHandler = (() => Promise<Result<unknown, unknown>> | void) & {
  /** False when what holds the pressed element stays open. */
  closeAfterComplete?: boolean;
};

export type PlugsConfiguration = {
  /** For targets that aren't the plugs' own. */
  getPlugCustomNavigationHandler: (navigation: PlugNavigation) => PlugNavigationHandler | undefined;
  /** By plug name; nothing while it isn't known. */
  getPersistedPlugSeenState: () => Promise<Record<string, unknown> | undefined>;
  setPersistedPlugSeenState: (key: string, value: unknown) => void;
};

let configuration: PlugsConfiguration = {
  getPlugCustomNavigationHandler: () => undefined,
  getPersistedPlugSeenState: async () => ({}),
  setPersistedPlugSeenState() {},
};

export const plugsGlobalConfigStore = {
  get: () => configuration,
  set: (next: PlugsConfiguration): void => void (configuration = next),
};

/** Called once at start-up, by the app. */
export const configurePlugs = plugsGlobalConfigStore.set;

/*
 * Catches errors thrown while its children are drawn, logs them and restarts the app's script. The
 * time of the crash is kept in local storage, because the component's state doesn't outlive a
 * restart. A further crash within a minute of that time leads to a notice with a button instead.
 */
import { Component, type ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { z } from 'zod';
import { logException, setCrashReportContext } from '@/core/analytics/crashReporter';
import { translate } from '@/core/l10n/translate';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { Time } from '@/core/util/time';
import { AppNativeModule } from '@/platform/shell';

/**
 * The default of 0 makes a first crash look long past, so it leads to a restart.
 */
const storage = new LocalStorageClient({
  lastCrashAt: createLocalStorageEntry({ location: 'document-dir', schema: z.number(), defaultValue: 0 }),
});

type State = { phase: 'healthy' | 'reloading' | 'stuck' };

/** When the app can't be drawn, it starts afresh. Should that not help, it says so instead of starting for ever. */
export class ErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = { phase: 'healthy' };

  /**
   * React calls this before componentDidCatch, so the broken children are already replaced by
   * nothing when the choice between restart and notice is made.
   */
  static getDerivedStateFromError = (): State => ({ phase: 'reloading' });

  override componentDidCatch(error: unknown): void {
    setCrashReportContext('Crash Data', { 'Did experience irreversible crash': true });
    logException(error, { team: 'frontend-core' });
    // The stored time isn't renewed here, so the minute runs from the last automatic restart:
    // crashes at 0 and 20 seconds end in the notice, and one at 70 seconds restarts again.
    if (Date.now() - storage.get('lastCrashAt') < Time.MINUTE) return this.setState({ phase: 'stuck' });
    // Stored or not, the customer isn't left with nothing.
    void storage.set('lastCrashAt', Date.now()).finally(AppNativeModule.reloadScriptBundle);
  }

  override render(): ReactNode {
    if (this.state.phase === 'healthy') return this.props.children;
    return this.state.phase === 'stuck' ? <CrashNotice /> : null;
  }
}

/** Of the platform's own parts alone, since it isn't known what failed. */
const CrashNotice = () => (
  <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20, gap: 20, backgroundColor: '#FFFFFF' }}>
    <Text role="alert" style={{ fontSize: 17, lineHeight: 24, textAlign: 'center', color: '#12151D' }}>
      {translate('AppNotice.crash.text')}
    </Text>
    <Pressable
      role="button"
      onPress={() => AppNativeModule.reloadScriptBundle()}
      style={{ paddingVertical: 14, paddingHorizontal: 28, borderRadius: 14, backgroundColor: '#4A3FE0' }}
    >
      <Text style={{ fontSize: 17, color: '#FFFFFF' }}>{translate('UIControls.tryAgain')}</Text>
    </Pressable>
  </View>
);

import { useMemo, useSyncExternalStore } from 'react';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { addWebSocketStatusListener, getIsWebSocketSuspended } from '@/core/socket/connection';
import { usePricesAreOldSince } from '@/core/socket/quotes';
import { useConnectionStatusBarStore } from '@/core/socket/socketStatus';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ThemesByName, type ThemeName } from '@/core/ui/palettes';
import { ThemeOverride, useColors, useThemeName } from '@/core/ui/theme';
import { useIsAppInBackground } from '@/core/util/appState';
import { startTiming, useOldSince } from '@/core/util/elapsed';

/** Fits above what any header shows, so that nothing has to move for it. */
const HEIGHT = 13;

/** Between a phone's own signs, 16 high in the middle of their bar, and the app. A large camera leaves 11. */
const getSpaceBeneathSigns = (top: number): number => Math.min(11, Math.max(4, (top - 16) / 2));

/** While the app is away its connection is closed: for who has just come back it isn't lost yet. */
function useHasJustReturned(): boolean {
  const isAway = useIsAppInBackground();
  const getTimeInFront = useMemo(() => (isAway ? undefined : startTiming()), [isAway]);
  return useOldSince(getTimeInFront) === undefined;
}

const isThemeName = (name: string | undefined): name is ThemeName => name !== undefined && name in ThemesByName;

/** Says on every screen that the connection is lost, and since when. Touches pass through it. */
export function ConnectionStatusBar() {
  const since = usePricesAreOldSince();
  const ofScreen = useConnectionStatusBarStore(({ themeNames }) => themeNames.at(-1));
  const own = useThemeName();
  const hasJustReturned = useHasJustReturned();
  // The app does without one, as while accounts are closed.
  const isSuspended = useSyncExternalStore(addWebSocketStatusListener, getIsWebSocketSuspended);
  return (
    since !== undefined &&
    !isSuspended &&
    !hasJustReturned && (
      <ThemeOverride themeName={isThemeName(ofScreen) ? ofScreen : own}>
        <Bar since={since} />
      </ThemeOverride>
    )
  );
}

function Bar({ since }: { since: number }) {
  const asOf = useAsOf(since);
  const translate = useTranslate();
  const { warning, mainBackground } = useColors();
  const { top } = useWindowSafeAreaInsets();
  return (
    <CoreView
      position="absolute"
      top={Math.max(0, top - getSpaceBeneathSigns(top))}
      left={0}
      right={0}
      height={HEIGHT}
      alignItems="center"
      justifyContent="center"
      backgroundColor={warning}
      pointerEvents="none"
      role="status"
      testID="connection-status-bar"
    >
      <CoreText.Master fontSize={10.5} lineHeight={13} weight={600} color={mainBackground} numberOfLines={1} maxFontSizeMultiplier={1}>
        {`${translate('AppNotice.connection.lost')} · ${asOf}`}
      </CoreText.Master>
    </CoreView>
  );
}

import { useEffect, useRef, useState } from 'react';
import { Platform, RefreshControl, type ViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { listenToPull } from '@/platform/pullToReload';
import { CoreView } from './CoreView';
import { Icon } from './Icon';
import { Spinner } from './Spinner';
import { useColors } from './theme';

export type Reload = {
  /** Given when the customer may reload: by pulling down, in a browser by the wheel or with the keyboard. */
  onRefresh?: (() => void) | null;
  refreshing?: boolean | null;
  /** Where the pulled indicator rests, below what lies over the top of the content. */
  progressViewOffset?: number;
};

export const canPullToReload = Platform.OS !== 'web';

export function useRefreshControl({ onRefresh, refreshing, progressViewOffset }: Reload) {
  const { text2, widgetBackground } = useColors();
  return onRefresh && canPullToReload ? (
    <RefreshControl
      onRefresh={onRefresh}
      refreshing={refreshing === true}
      progressViewOffset={progressViewOffset}
      tintColor={text2}
      colors={[text2]}
      progressBackgroundColor={widgetBackground}
    />
  ) : undefined;
}

/** A browser's pulled indicator: seen while it reloads, and by who gets there with the keyboard. */
export const ReloadButton = ({ onRefresh, refreshing }: Reload) =>
  onRefresh && !canPullToReload ? <PulledIndicator onRefresh={onRefresh} refreshing={refreshing} /> : null;

function PulledIndicator({ onRefresh, refreshing }: Reload & { onRefresh: () => void }) {
  const colors = useColors();
  const translate = useTranslate();
  const view = useRef<ViewInstance>(null);
  const [hasFocus, setHasFocus] = useState(false);
  const isShown = hasFocus || refreshing === true;
  const pull = useEventCallback(() => {
    if (!refreshing) onRefresh();
  });
  useEffect(() => (view.current ? listenToPull(view.current, pull) : undefined), [pull]);
  return (
    <CoreView
      ref={view}
      onFocus={() => setHasFocus(true)}
      onBlur={() => setHasFocus(false)}
      position="absolute"
      top={4}
      zIndex={1}
      opacity={isShown ? 1 : 0}
      pointerEvents={isShown ? 'auto' : 'none'}
      backgroundColor="widgetBackground"
      alignSelf="center"
      alignItems="center"
      justifyContent="center"
      width={32}
      height={32}
      borderRadius={16}
      hoverPressBaseColor="hover"
      disabled={refreshing === true}
      aria-label={translate('Accessibility.reload')}
      aria-busy={refreshing === true}
      testID="reload-button"
      onPress={onRefresh}
    >
      {refreshing ? (
        <Spinner size="small" color={colors.text2} />
      ) : (
        <Icon name="navigation-direction-reset-size-small" size={18} color="altIcon" />
      )}
    </CoreView>
  );
}

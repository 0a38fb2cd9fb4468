import { ActivityIndicator, Platform, RefreshControl } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from './CoreView';
import { Icon } from './Icon';
import { useColors } from './theme';

export type Reload = {
  /** Given when the customer may reload: by pulling down, in a browser by a small button above the content. */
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

/** Stands in where pulling does nothing, in the place of the pulled indicator. */
export function ReloadButton({ onRefresh, refreshing }: Reload) {
  const colors = useColors();
  const translate = useTranslate();
  if (!onRefresh || canPullToReload) return null;
  return (
    <CoreView
      alignSelf="center"
      alignItems="center"
      justifyContent="center"
      width={32}
      height={32}
      marginVertical={4}
      borderRadius={16}
      hoverPressBaseColor={colors.hover}
      disabled={refreshing === true}
      aria-label={translate('Accessibility.reload')}
      aria-busy={refreshing === true}
      testID="reload-button"
      onPress={onRefresh}
    >
      {refreshing ? (
        <ActivityIndicator size="small" color={colors.text2} />
      ) : (
        <Icon name="navigation-direction-reset-size-small" size={18} color="altIcon" />
      )}
    </CoreView>
  );
}

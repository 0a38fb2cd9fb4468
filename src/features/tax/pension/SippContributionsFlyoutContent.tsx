/*
 * Wraps the contribution widgets for display in a flyout, with a title above and padding that
 * follows the presentation style and the container's safe area.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { SippContributionsWidgets } from './SippContributionsWidgets';

/**
 * The hooks are called inside the props, which is fine as long as none of them becomes
 * conditional. The extra space on top is for the 'flyout' style alone.
 */
export const SippContributionsFlyoutContent = () => (
  <CoreView
    paddingHorizontal={DefaultScrollViewPadding}
    paddingTop={useFlyoutPresentationStyle() === 'flyout' ? 5 : 0}
    paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets(), { safeAreaDistance: 0 })}
    testID="sipp-contributions-flyout"
  >
    <GroupHeader size="large" title={useTranslate()('sipp.contributions')} multilineTitle disableLeftTitleSpacing />
    <SippContributionsWidgets />
  </CoreView>
);

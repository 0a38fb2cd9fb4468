/*
 * Puts the question into a flyout, with its header rendered through a portal. Closing from the
 * header passes no action, while the buttons pass the chosen one, so whoever opened the flyout can
 * tell a dismissal from a choice.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutHeaderBlackPortal } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { TavoHeader } from '@/core/ui/components/TavoHeader';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { EnjoyAppActions } from './EnjoyAppActions';
import type { EnjoyAppAction } from './rateAppScreens';

export function EnjoyAppFlyoutContent({ close }: FlyoutContentProps<{}, EnjoyAppAction>) {
  const translate = useTranslate();
  // The header's close is wrapped so that no argument of its callback can be taken for an action.
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <FlyoutHeaderBlackPortal>
        <TavoHeader variant="flyout" title={translate('EnjoyApp.header')} onClose={() => close()} />
      </FlyoutHeaderBlackPortal>
      <CoreText.DescriptionLight textAlign="center" marginHorizontal={20}>
        {translate('EnjoyApp.content')}
      </CoreText.DescriptionLight>
      <EnjoyAppActions onClose={close} />
    </CoreView>
  );
}

import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { useEventCallback } from '@/core/util/hooks';
import { useCustomerIsLoggedIn } from '@/store/customer/customer';

type Props = FlyoutContentProps<{ onDidClose?: (wantsAccount: boolean) => void }>;

/** Offers whoever has no account a practice one. */
export function CardsWaitlistSuccessFlyoutContent({ close, onDidClose }: Props) {
  const t = useTranslate();
  const isLoggedIn = useCustomerIsLoggedIn();
  const wantsAccount = useRef(false);
  const tell = useEventCallback(() => onDidClose?.(wantsAccount.current));
  useEffect(() => tell, [tell]);
  const description = isLoggedIn ? 'description' : 'description-new-client';
  return (
    <CoreView alignItems="center" paddingHorizontal={20}>
      <PositiveImage forceDimensions={{ width: 120, height: 120 }} />
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={20}>
        {t('cards.add-to-waitlist-success-flyout.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" marginTop={10}>
        {t(`cards.add-to-waitlist-success-flyout.${description}`)}
      </CoreText.ContentLight>
      {isLoggedIn ? (
        <FlyoutActions primaryButton={{ text: t('social.label.ok'), onPress: () => close() }} />
      ) : (
        <FlyoutActions
          primaryButton={{
            text: t('CreateDemoViewController.title'),
            onPress() {
              wantsAccount.current = true;
              close();
            },
          }}
          secondaryButton={{ text: t('UIControls.notNow'), onPress: () => close() }}
        />
      )}
    </CoreView>
  );
}

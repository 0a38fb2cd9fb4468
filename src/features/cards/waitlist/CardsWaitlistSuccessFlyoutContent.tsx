import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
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
    <CoreView alignItems="center" paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <PositiveImage forceDimensions={{ width: 120, height: 120 }} />
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={20}>
        {t('cards.add-to-waitlist-success-flyout.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" marginTop={10} marginBottom={30}>
        {t(`cards.add-to-waitlist-success-flyout.${description}`)}
      </CoreText.ContentLight>
      <CoreView alignSelf="stretch" gap={10}>
        {isLoggedIn ? (
          <CoreButton.Primary text={t('social.label.ok')} onPress={() => close()} />
        ) : (
          <>
            <CoreButton.Primary
              text={t('CreateDemoViewController.title')}
              onPress={() => {
                wantsAccount.current = true;
                close();
              }}
            />
            <CoreButton.Secondary text={t('UIControls.notNow')} onPress={() => close()} />
          </>
        )}
      </CoreView>
    </CoreView>
  );
}

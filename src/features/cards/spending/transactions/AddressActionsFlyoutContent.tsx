/*
 * Offers actions for an address in a flyout: copying it, and opening it in another app if the
 * caller allows that. Each action closes the flyout itself, copying at once and opening only after
 * it has succeeded.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { openAddressInExternalApp } from '@/platform/maps';

type Props = FlyoutContentProps<{ address: string; showOpenInExternalApp: boolean }>;

export function AddressActionsFlyoutContent({ address, showOpenInExternalApp, close }: Props) {
  const t = useTranslate();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets(), { min: 0, safeAreaDistance: 0 })}>
      <ListItem.Master
        title={t('cards.address-actions-flyout.copy-address')}
        leftIcon="copy"
        leftIconSize={16}
        bottomSeparatorWider
        onPress={() => {
          // Closes right after the copy is started, without looking at its result.
          copyToClipboard(address);
          close();
        }}
      />
      {showOpenInExternalApp && (
        <ListItem.Master
          title={t('cards.address-actions-flyout.open-map')}
          leftIcon="location"
          onPress={async () => {
            // Stays open where no app takes it.
            const isOpen = await openAddressInExternalApp(address).then(
              () => true,
              () => false,
            );
            // The two handlers above turn the outcome into true or false, so a rejection ends
            // there: it isn't thrown on from the press handler, and the customer can still copy
            // the address.
            if (isOpen) close();
          }}
        />
      )}
    </CoreView>
  );
}

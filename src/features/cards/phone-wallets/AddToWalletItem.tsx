import { type ComponentType, useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { ContactlessImage } from '@/core/ui/images/cardImages';
import { ListItem } from '@/core/ui/ListItem';
import { useOneAtATime } from '@/core/util/hooks';
import { getInstalledVersion } from '@/platform/appVersions';
import { isTablet } from '@/platform/device';
import { Cards } from '@/platform/phoneWalletCards';
import type { Card } from '../cardSchemas';
import { useGetCardAppleWalletPassData, useGetCardGoogleWalletPassData } from '../cardsEndpoints';
import { checkWalletEligibilities, useCardsWalletEligibilityStore } from '../walletEligibility';
import { promptToSetCardAsDefault } from './promptToSetCardAsDefault';

const Contactless: ComponentType = () => (
  <CoreView width={40} alignItems="center">
    <ContactlessImage forceDimensions={{ width: 40, height: 24 }} />
  </CoreView>
);

/** Nothing where the phone has no wallet that takes the card. */
export function AddToWalletItem({ card }: { card: Card }) {
  const t = useTranslate();
  const wallet = useCardsWalletEligibilityStore((state) => state.walletsByCardId[card.id]);
  useEffect(() => void checkWalletEligibilities(), [card]);
  const add = useOneAtATime(async () => {
    const common = {
      cardId: card.id,
      deviceType: isTablet() ? 'TABLET' : 'MOBILE_PHONE',
      provisioningAppVersion: getInstalledVersion() ?? '',
    } as const;
    const getGooglePass = async (request: Parameters<Parameters<typeof Cards.addToGoogleWallet>[0]>[0]) => {
      const pass = await useGetCardGoogleWalletPassData.execute({ body: { ...common, ...request } });
      if (!pass.ok) pass.error.handle();
      return pass.ok ? pass.data : undefined;
    };
    const getApplePass = async (request: Parameters<Parameters<typeof Cards.addToAppleWallet>[0]>[0]) => {
      const pass = await useGetCardAppleWalletPassData.execute({ body: { ...common, ...request } });
      if (!pass.ok) pass.error.handle();
      return pass.ok ? pass.data : undefined;
    };
    if (wallet === 'APPLE') return void (await Cards.addToAppleWallet(getApplePass));
    if (await Cards.addToGoogleWallet(getGooglePass)) await promptToSetCardAsDefault(card);
  });
  if (!wallet) return null;
  return (
    <ListItem.RightArrow
      title={t('cards.add-to-wallet')}
      LeftColumnContentComponent={Contactless}
      leftColumn
      bottomSeparator
      onPress={add}
      testID="add-to-wallet"
    />
  );
}

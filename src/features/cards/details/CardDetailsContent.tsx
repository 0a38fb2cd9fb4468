import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { formatLastFourDigits, isStatusOurs } from '../card-picture/cardLook';
import type { Card } from '../cardSchemas';
import { FreezeButton } from '../freeze-card/FreezeButton';
import { useFreezeCard } from '../freeze-card/useFreezeCard';
import { getIsWaitingForDelivery } from '../new-card/getIsWaitingForDelivery';
import { cardSettingsScreen } from '../settings/cardSettingsScreen';
import { cardTransactionsScreen } from '../spending/transactions/cardTransactionsScreen';
import { CardSecrets } from './CardSecrets';
import { getRouteCardId } from './routeCards';

export function CardDetailsContent({ card }: { card: Card; sourceUI: string }) {
  const t = useTranslate();
  const cardId = getRouteCardId(card);
  const openPayments = useBoundScreenOpener(cardTransactionsScreen.open);
  const openSettings = useBoundScreenOpener(cardSettingsScreen.open);
  const isOnItsWay = getIsWaitingForDelivery(card);
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={20} gap={15}>
      {isOnItsWay ? <FreezeButton card={card} /> : <CardSecrets card={card} />}
      <CoreView marginHorizontal={-DefaultScrollViewPadding}>
        {!isOnItsWay && <FreezeItem card={card} />}
        <ListItem.RightArrow
          title={t('cards.payments-with-this-card')}
          leftIcon="history"
          bottomSeparator
          onPress={() => openPayments({ cardId })}
          testID="card-payments"
        />
        <ListItem.RightArrow
          title={card.type === 'PHYSICAL' ? t('cards.settings.open') : t('cards.settings.title')}
          leftIcon="settings-size-default"
          onPress={() => openSettings({ cardId })}
          testID="card-settings"
        />
      </CoreView>
    </CoreView>
  );
}

/** The switch stands where the service has it. */
function FreezeItem({ card }: { card: Card }) {
  const t = useTranslate();
  const { freeze, unfreeze, isLoading } = useFreezeCard(card);
  const isFrozen = card.status === 'FROZEN';
  const isOurs = isFrozen && isStatusOurs(card);
  return (
    <ListItem.Master
      title={t('cards.freeze-card', { card: formatLastFourDigits(card.lastFour, 'short') })}
      leftIcon="freeze"
      switch
      selected={isFrozen}
      loading={isLoading}
      bottomSeparator
      onPress={() =>
        isOurs ? showAlert({ title: t('cards.blocked.title'), message: t('cards.blocked.message') }) : isFrozen ? unfreeze() : freeze()
      }
      testID="freeze-switch"
    />
  );
}

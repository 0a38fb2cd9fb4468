import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { readMoment } from '@/core/util/calendarDate';
import { askSupportAbout } from '@/features/support/supportChat';
import { useGetCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { formatLastFourDigits, isStatusOurs } from '../card-picture/cardLook';
import type { CardTransaction } from '../cardSchemas';
import { useGetCards } from '../cardsEndpoints';
import { useFreezeCard } from '../freeze-card/useFreezeCard';
import { getIsWaitingForDelivery } from '../new-card/getIsWaitingForDelivery';
import { cardsNewCardScreen } from '../newCardScreens';
import { getMerchantName, isTransactionIncreasingBalance } from '../spending/transactions/cardTransactionAmounts';
import { useEndCard } from './useEndCard';

/** What can't wait comes first: nobody else may pay with the card. */
export function CardTroubleFlyoutContent({ cardId, payment, close }: FlyoutContentProps<{ cardId: number; payment?: CardTransaction }>) {
  const t = useTranslate();
  const card = useGetCards({}).data?.find(({ id }) => id === cardId);
  const { freeze, isLoading: isFreezing } = useFreezeCard(card);
  const { end, isLoading: isEnding } = useEndCard(card);
  const format = useCurrencyFormatter('precision-2', payment?.currencyCode);
  const { format: formatDate } = useDateFormatter('custom', { day: 'numeric', month: 'long' });
  const name = formatLastFourDigits(card?.lastFour, 'short');
  const isOrderingOff = useGetCardsFeatureFlags({}).data?.isCardFeatureEnabled === false;
  const replace = () => end(isOrderingOff ? undefined : () => cardsNewCardScreen.open({ sourceUI: 'card-trouble' }, { strategy: 'modal' }));
  const ask = () => {
    close();
    const subject = payment
      ? t(isTransactionIncreasingBalance(payment) ? 'cards.trouble.about-refund' : 'cards.trouble.about-payment', {
          card: name,
          amount: format(payment.amount),
          merchant: getMerchantName(t, payment),
          date: formatDate(readMoment(payment.timeCreated) ?? NaN),
        })
      : t('cards.trouble.about-card', { card: name });
    return askSupportAbout(`${subject} `);
  };
  const isFrozen = card?.status === 'FROZEN';
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {card && card.status !== 'TERMINATED' && (
        <>
          {!getIsWaitingForDelivery(card) && (
            <ListItem.Master
              title={isFrozen ? t('cards.trouble.frozen', { card: name }) : t('cards.freeze-card', { card: name })}
              description={t(isFrozen && isStatusOurs(card) ? 'cards.blocked.message' : 'cards.trouble.freeze-text')}
              leftIcon="freeze"
              loading={isFreezing}
              bottomSeparator
              onPress={isFrozen ? undefined : freeze}
              testID="trouble-freeze"
            />
          )}
          <ListItem.RightArrow
            title={t(isOrderingOff ? 'cards.end' : 'cards.trouble.replace')}
            description={t('cards.trouble.replace-text')}
            leftIcon="card"
            loading={isEnding}
            bottomSeparator
            onPress={replace}
            testID="trouble-replace"
          />
        </>
      )}
      <ListItem.RightArrow
        title={t('cards.trouble.ask')}
        description={t('cards.trouble.ask-text')}
        leftIcon="help"
        onPress={ask}
        testID="trouble-ask"
      />
    </CoreView>
  );
}

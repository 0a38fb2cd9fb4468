import { useTranslate } from '@/core/l10n/useTranslate';
import { useAskFormConfirmation } from '@/core/ui/components/openActionSheet';
import { formatLastFourDigits } from '../card-picture/cardLook';
import type { Card } from '../cardSchemas';
import { useGetCards } from '../cardsEndpoints';
import { useChangeCardStatus } from '../freeze-card/useFreezeCard';

/** Closes a card for good, once its customer has said so again. */
export function useEndCard(card: Card | undefined) {
  const t = useTranslate();
  const { change, isLoading } = useChangeCardStatus(card);
  const { askForConfirmation, isPendingConfirmation } = useAskFormConfirmation();
  const end = (onEnded?: () => unknown) =>
    askForConfirmation({
      title: t('cards.end.title', { card: formatLastFourDigits(card?.lastFour, 'short') }),
      message: t('cards.end.text'),
      confirmButtonText: t('cards.end.yes'),
      async onConfirm() {
        await change('TERMINATED');
        const status = useGetCards.getData({})?.find(({ id }) => id === card?.id)?.status;
        if (status === undefined || status === 'TERMINATED') await onEnded?.();
      },
    });
  return { end, isLoading, isPendingConfirmation };
}

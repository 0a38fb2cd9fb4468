import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { formatLastFourDigits, isStatusOurs } from '../card-picture/cardLook';
import type { Card } from '../cardSchemas';
import { getIsWaitingForDelivery } from '../new-card/getIsWaitingForDelivery';
import { useActivateCard } from './useActivateCard';
import { useFreezeCard } from './useFreezeCard';

/** One press freezes, the same press takes it back. A card that has just come is activated with it. */
export function FreezeButton({ card, hasIcon = true, ...props }: { card: Card; hasIcon?: boolean } & Omit<CoreButtonProps, 'onPress'>) {
  const t = useTranslate();
  const { freeze, unfreeze, isLoading } = useFreezeCard(card);
  const activation = useActivateCard(card);
  const icon = hasIcon ? 'freeze' : undefined;
  // Another card's details may be open beside it.
  const getName = (text: string | undefined) => `${text}: ${formatLastFourDigits(card.lastFour, 'short')}`;
  if (getIsWaitingForDelivery(card)) {
    return (
      <CoreButton.PrimarySmall
        {...props}
        text={t('cards.activate')}
        onPress={activation.activate}
        loading={activation.isLoading}
        testID="activate-card"
      />
    );
  }
  if (card.status !== 'FROZEN') {
    return (
      <CoreButton.SecondarySmall
        {...props}
        icon={icon}
        text={t('cards.freeze')}
        aria-label={getName(t('cards.freeze'))}
        onPress={freeze}
        loading={isLoading}
        testID="freeze-card"
      />
    );
  }
  const explain = () => showAlert({ title: t('cards.blocked.title'), message: t('cards.blocked.message') });
  return (
    <CoreButton.PrimarySmall
      {...props}
      icon={icon}
      text={t('cards.unfreeze')}
      aria-label={getName(t('cards.unfreeze'))}
      onPress={isStatusOurs(card) ? explain : unfreeze}
      loading={isLoading}
      testID="unfreeze-card"
    />
  );
}

import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { hasActiveCard } from '../card-picture/cardLook';
import { useGetCards } from '../cardsEndpoints';
import { cardLimitsScreen } from './cardLimitsScreen';

/** Limits are of use to whoever can pay. */
export function useCardLimitsPress(sourceUI: string) {
  const t = useTranslate();
  const { data: cards } = useGetCards({});
  const canPay = !cards || !!hasActiveCard(cards);
  const open = cardLimitsScreen.useOpen({ sourceUI }, { strategy: 'modal' });
  const explain = () =>
    showAlert({
      title: t('cards.card-limits.limits-unavailable.title'),
      message: t('cards.card-limits.limits-unavailable.description'),
    });
  return { faded: !canPay, onPress: canPay ? open : explain };
}

export function CardLimitsButton() {
  const t = useTranslate();
  const press = useCardLimitsPress('card-details');
  return <CoreButton.Icon icon="limits" iconSize={26} {...press} aria-label={t('cards.card-limits.title')} testID="card-limits-button" />;
}

import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { useGetCards } from '../cardsEndpoints';
import { hasActiveCard } from '../drawing/cardLook';
import { cardLimitsScreen } from '../screens/cardLimitsScreen';

/** Limits are of use to whoever can pay. */
export function CardLimitsButton() {
  const t = useTranslate();
  const { data: cards } = useGetCards({});
  const canPay = !cards || !!hasActiveCard(cards);
  const open = cardLimitsScreen.useOpen({ sourceUI: 'card-details' }, { strategy: 'modal' });
  const explain = () =>
    showAlert({
      title: t('cards.card-limits.limits-unavailable.title'),
      message: t('cards.card-limits.limits-unavailable.description'),
    });
  return (
    <CoreButton.Icon
      icon="limits"
      iconSize={26}
      faded={!canPay}
      aria-label={t('cards.card-limits.title')}
      onPress={canPay ? open : explain}
      testID="card-limits-button"
    />
  );
}

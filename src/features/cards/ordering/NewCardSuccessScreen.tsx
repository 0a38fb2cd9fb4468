import { useTranslate } from '@/core/l10n/useTranslate';
import { cardsTab } from '@/core/layout/mainTabs';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Card } from '../cardSchemas';
import { cardDetailsScreen } from '../screens/cardDetailsScreen';
import { cardSetPinScreen } from '../screens/pinScreens';
import { getRouteCardId } from '../screens/routeCards';
import { useMaybeOpenMoveCashPromoScreenOnClose } from '../spending/pots/useMaybeOpenMoveCashPromoScreenOnClose';
import { NewCardPage } from './NewCardPreview';

/** The new card, ready or on its way. */
export function NewCardSuccessScreen({ card, navigation }: ScreenProps<{ card: Card }>) {
  const t = useTranslate();
  const isPhysical = card.type === 'PHYSICAL';
  const kind = isPhysical ? 'ordered' : card.type === 'SINGLE_USE' ? 'single-use-ready' : 'ready';
  // It can pay at once, and whoever has their first one has no card cash yet.
  useMaybeOpenMoveCashPromoScreenOnClose({ enabled: !isPhysical, sourceUI: 'new-card' });
  const finish = () => {
    navigation?.close();
    cardsTab.open();
  };
  const setPin = cardSetPinScreen.useOpen({ cardId: card.id }, { strategy: 'drill-or-modal' });
  const showNumber = cardDetailsScreen.useOpen({ cardId: getRouteCardId(card), sourceUI: 'new-card' }, { strategy: 'modal' });
  return (
    <NewCardPage
      card={{ color: card.color, type: card.type, lastFour: card.lastFour }}
      title={t(`cards.new-card.${kind}.title`)}
      subtitle={t(`cards.new-card.${kind}.text`)}
      bottomActionsProps={{
        primaryButton: isPhysical
          ? { text: t('cards.pin.choose'), onPress: setPin, testID: 'choose-pin' }
          : { text: t('cards.new-card.show-number'), onPress: showNumber, testID: 'show-card-number' },
        secondaryButton: { text: isPhysical ? t('cards.pin.later') : t('UIControls.done'), onPress: finish, testID: 'new-card-done' },
      }}
      testID="new-card-success"
    />
  );
}

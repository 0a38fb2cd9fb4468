import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { cardsTab } from '@/core/layout/mainTabs';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { Card } from '../cardSchemas';
import { CardPreview } from '../drawing/CardPreview';
import { cardDetailsScreen } from '../screens/cardDetailsScreen';
import { cardSetPinScreen } from '../screens/pinScreens';
import { getRouteCardId } from '../screens/routeCards';
import { useMaybeOpenMoveCashPromoScreenOnClose } from '../spending/pots/useMaybeOpenMoveCashPromoScreenOnClose';

/** The new card, ready or on its way. */
export function NewCardSuccessScreen({ card, navigation }: ScreenProps<{ card: Card }>) {
  const t = useTranslate();
  const { width } = useContainerDimensions();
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
    <CoreScrollView
      contentContainerStyle={{
        flexGrow: 1,
        justifyContent: 'center',
        alignItems: 'center',
        paddingHorizontal: DefaultScrollViewPadding,
        paddingTop: DefaultScrollViewPadding,
        gap: 10,
      }}
      bottomActionsProps={{
        primaryButton: isPhysical
          ? { text: t('cards.pin.choose'), onPress: setPin, testID: 'choose-pin' }
          : { text: t('cards.new-card.show-number'), onPress: showNumber, testID: 'show-card-number' },
        secondaryButton: { text: isPhysical ? t('cards.pin.later') : t('UIControls.done'), onPress: finish, testID: 'new-card-done' },
      }}
      testID="new-card-success"
    >
      <CardPreview
        size="big"
        width={Math.min(350, width - 2 * DefaultScrollViewPadding)}
        color={card.color}
        type={card.type}
        lastFour={card.lastFour}
      />
      <PresentationView title={t(`cards.new-card.${kind}.title`)} subtitle={t(`cards.new-card.${kind}.text`)} />
    </CoreScrollView>
  );
}

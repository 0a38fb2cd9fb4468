import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { formatLastFourDigits } from '../card-picture/cardLook';
import type { Card } from '../cardSchemas';
import { Facts } from '../details/Facts';
import { AddToWalletItem } from '../phone-wallets/AddToWalletItem';
import { cardChangePinScreen, cardSetPinScreen, cardViewPinScreen } from '../pin/pinScreens';
import { cardTroubleFlyout } from './cardTroubleFlyout';
import { useEndCard } from './useEndCard';

export function CardSettingsScreenLoadedContent({ card, showViewPin }: { card: Card; showViewPin: boolean }) {
  const t = useTranslate();
  const { end, isLoading, isPendingConfirmation } = useEndCard(card);
  const showTrouble = cardTroubleFlyout.useOpen(() => ({ cardId: card.id }));
  const [viewPin, changePin, setPin] = [
    cardViewPinScreen.useOpen({ cardId: card.id }),
    cardChangePinScreen.useOpen({ cardId: card.id }),
    cardSetPinScreen.useOpen({ cardId: card.id }, { strategy: 'modal' }),
  ];
  const [year = '', month = ''] = card.expiryDate.split('-');
  return (
    <CoreView>
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <Facts
          facts={[
            [t('cards.card'), formatLastFourDigits(card.lastFour, 'short')],
            [t('cards.new-card.order.name'), card.cardholderNames],
            month !== '' && [t('cards.details-flyout.expiry-date'), `${month.slice(0, 2)}/${year.slice(-2)}`],
          ]}
        />
      </CoreView>
      <CoreView marginTop={20}>
        {card.type === 'PHYSICAL' &&
          (showViewPin ? (
            <>
              <ListItem.RightArrow title={t('cards.pin.view')} leftIcon="views" bottomSeparator onPress={viewPin} testID="view-pin" />
              <ListItem.RightArrow
                title={t('cards.pin.change')}
                leftIcon="edit-size-default"
                bottomSeparator
                onPress={changePin}
                testID="change-pin"
              />
            </>
          ) : (
            <ListItem.RightArrow
              title={t('cards.pin.choose')}
              leftIcon="edit-size-default"
              bottomSeparator
              onPress={setPin}
              testID="set-pin"
            />
          ))}
        <AddToWalletItem card={card} />
        <ListItem.RightArrow title={t('cards.get-help')} leftIcon="help" bottomSeparator onPress={showTrouble} testID="card-help" />
        <ListItem.Master
          title={t('cards.end')}
          titleColor="negative"
          leftIcon="delete-trash"
          leftIconColor="negative"
          loading={isLoading}
          disabled={isPendingConfirmation}
          onPress={() => end()}
          testID="end-card"
        />
      </CoreView>
    </CoreView>
  );
}

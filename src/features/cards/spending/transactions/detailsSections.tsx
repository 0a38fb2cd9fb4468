import { type ComponentType, type ReactNode, useState } from 'react';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { MerchantCategory } from '@/core/schemas/merchantCategory';
import { MerchantCategoryImage } from '@/core/ui/components/MerchantCategoryAvatar';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon, useIconLabel } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import type { PressAction } from '@/core/ui/pressAction';
import { HorizontalSeparator } from '@/core/ui/separators';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { Bullet } from '@/core/util/symbols';
import { formatLastFourDigits, isStatusOurs } from '../../card-picture/cardLook';
import { CardPreview } from '../../card-picture/CardPreview';
import type { Card, CardTransaction } from '../../cardSchemas';
import { useGetCards } from '../../cardsEndpoints';
import { cardDetailsScreen } from '../../details/cardDetailsScreen';
import { SingleUseCardId, getCardByRouteCardId, getRouteCardId } from '../../details/routeCards';
import { cardLimitsScreen } from '../../limits/cardLimitsScreen';
import { cardSettingsScreen } from '../../settings/cardSettingsScreen';
import { spendingPotsMoveCashScreen } from '../../spendingPotsMoveCashScreen';
import { cardAtmWithdrawalFeeFlyout } from './cardAtmWithdrawalFeeFlyout';
import { getAmountWithoutFees, hasClearedTransactionAmount, isTransactionIncreasingBalance } from './cardTransactionAmounts';
import {
  type DeclineReason,
  getDeclineReason,
  getDescriptionKey,
  getLimitsTab,
  shouldHideLinkFromDescription,
} from './transactionDescription';

const ROW_HEIGHT = 48;
const sourceUI = 'card-transaction-details';

/** A fact that isn't only a text. */
export function DetailsRow({
  name,
  children,
  onPress,
  testID,
}: {
  name: string;
  children: ReactNode;
  onPress?: PressAction;
  testID?: string;
}) {
  return (
    <CoreRow justifyContent="space-between" gap={12} minHeight={ROW_HEIGHT} onPress={onPress} testID={testID}>
      <CoreText.DescriptionLight color="text2" lineHeight={20}>
        {name}
      </CoreText.DescriptionLight>
      {children}
    </CoreRow>
  );
}

type ItemProps = { keyText: string; valueText: string; valueTestID?: string; onInfoButtonPress?: PressAction };

export function CardTransactionDetailsItem({ onInfoButtonPress, ...item }: ItemProps) {
  const label = useIconLabel('info');
  const Info = onInfoButtonPress
    ? () => (
        <CoreView hitSlop={14} onPress={onInfoButtonPress} aria-label={label}>
          <Icon name="info-small" size={16} color="text1" />
        </CoreView>
      )
    : undefined;
  return <KeyValueItem.HorizontalV2 {...item} minHeight={ROW_HEIGHT} KeyRightComponent={Info as ComponentType | undefined} />;
}

/** What the payment cost beside itself; a cash machine's fees, up to the total. Nothing is owed for what was declined or taken back. */
export function CardTransactionDetailsFeesSection({ transaction }: { transaction: CardTransaction }) {
  const t = useTranslate();
  const { amount, atmWithdrawalFee, currencyCode, currencyConversion } = transaction;
  const format = useCurrencyFormatter('precision-2', currencyCode);
  const openFeeInfo = cardAtmWithdrawalFeeFlyout.useOpen();
  if (!hasClearedTransactionAmount(transaction)) return null;
  const conversionFee = !!currencyConversion?.fee && (
    <>
      <HorizontalSeparator />
      <CardTransactionDetailsItem
        keyText={t(atmWithdrawalFee ? 'Cost.CURRENCY_CONVERSION_FEE' : 'cards.transaction-details.conversion-fee')}
        valueText={format(currencyConversion.fee)}
      />
    </>
  );
  if (!atmWithdrawalFee) return conversionFee;
  return (
    <>
      <HorizontalSeparator />
      <CardTransactionDetailsItem
        keyText={t('cards.transaction-details.withdrawn-cash')}
        valueText={format(getAmountWithoutFees(transaction))}
        valueTestID="withdrawn-cash"
      />
      <HorizontalSeparator />
      <CardTransactionDetailsItem
        keyText={t('cards.transaction-details.atm-withdrawal-fee')}
        valueText={format(atmWithdrawalFee)}
        onInfoButtonPress={openFeeInfo}
      />
      {conversionFee}
      <HorizontalSeparator />
      <CardTransactionDetailsItem keyText={t('label.total')} valueText={format(-amount)} />
    </>
  );
}

function useTypeText({ type, paymentChannel, isRecurring }: CardTransaction): string | undefined {
  const t = useTranslate();
  if (type === 'REFUND') return t('cards.transaction-type.refund');
  if (type === 'PAYOUT') return t('cards.transaction-type.payout');
  if (type === 'CARD_VERIFICATION' || !paymentChannel) return undefined;
  const channel = {
    POS: t('cards.transaction-type.pos'),
    ONLINE: t('cards.transaction-type.online'),
    ATM: t('cards.transaction-type.atm'),
    OTHER: t('cards.transaction-type.other'),
  }[paymentChannel];
  return isRecurring ? `${channel} ${Bullet} ${t('cards.transaction-details.recurring')}` : channel;
}

export function CardTransactionDetailsTypeSection({ transaction }: { transaction: CardTransaction }) {
  const text = useTypeText(transaction);
  const name = useTranslate()('cards.transaction-details.type');
  if (!text) return null;
  return (
    <>
      <HorizontalSeparator />
      <KeyValueItem.HorizontalV2 keyText={name} valueText={text} minHeight={ROW_HEIGHT} />
    </>
  );
}

export function CardTransactionDetailsCategorySection({ category }: { category: MerchantCategory }) {
  // A name of several lines stands beneath its picture. In another language it may be short.
  const languageCode = useTranslationLanguageCode();
  return <Category key={languageCode} category={category} />;
}

function Category({ category }: { category: MerchantCategory }) {
  const t = useTranslate();
  const [isLong, setIsLong] = useState(false);
  return (
    <DetailsRow name={t('cards.transaction-details.category')} testID="card-transaction-details-category-section">
      <CoreView
        flexShrink={1}
        {...(isLong ? { alignItems: 'flex-end', paddingVertical: 10 } : { flexDirection: 'row', alignItems: 'center' })}
        gap={8}
      >
        <MerchantCategoryImage category={category} size={28} />
        <CoreText.DescriptionRegular
          textAlign="right"
          lineHeight={20}
          flexShrink={1}
          onTextLayout={({ nativeEvent }) => nativeEvent.lines.length > 1 && setIsLong(true)}
        >
          {t(`cards.merchant-category.${category}`)}
        </CoreText.DescriptionRegular>
      </CoreView>
    </DetailsRow>
  );
}

/** The card that paid; it opens as long as there is something to open. */
export function CardTransactionDetailsCardSection({ card, openCardInModal }: { card: Card; openCardInModal: boolean }) {
  const { data: cards } = useGetCards({});
  const current = card.type === 'SINGLE_USE' ? getCardByRouteCardId(cards ?? [], SingleUseCardId) : card;
  const isLive = current !== undefined && current.status !== 'TERMINATED';
  const open = cardDetailsScreen.useOpen(
    { cardId: getRouteCardId(card), sourceUI },
    { strategy: openCardInModal ? 'modal' : 'topmost-or-abort' },
  );
  return <CardTile card={card} faded={!isLive} onPress={isLive ? open : undefined} />;
}

export const CardTile = ({ card: { color, lastFour, type }, faded, onPress }: { card: Card; faded: boolean; onPress?: PressAction }) => (
  <DetailsRow name={useTranslate()('cards.transaction-details.card')} onPress={onPress} testID="card-tile">
    <CoreRow gap={10} opacity={faded ? 0.5 : 1}>
      <CardPreview width={40} size="tiny" color={color} type={type} />
      <CoreText.DescriptionRegular lineHeight={20} monospacedDigits>
        {formatLastFourDigits(lastFour, 'short')}
      </CoreText.DescriptionRegular>
      {onPress && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />}
    </CoreRow>
  </DetailsRow>
);

const Description = (props: CoreTextProps) => (
  <CoreText.DescriptionLight {...props} color="text2" lineHeight="compact" marginBottom={12} testID="transaction-description" />
);

const openLimits = (transaction: CardTransaction) =>
  cardLimitsScreen.open({ sourceUI, activeTab: getLimitsTab(transaction) }, { strategy: 'modal' });

const ways: Partial<Record<DeclineReason, (transaction: CardTransaction) => unknown>> = {
  limit: openLimits,
  unverified: openLimits,
  pin: ({ cardId }) => cardSettingsScreen.open({ cardId }, { strategy: 'modal' }),
  money: ({ currencyCode }) => spendingPotsMoveCashScreen.open({ fromPot: 'invest', currencyCode, sourceUI }, { strategy: 'modal' }),
  frozen: ({ cardId }) => cardDetailsScreen.open({ cardId, sourceUI }, { strategy: 'modal' }),
};

function DeclinedDescription({ transaction }: { transaction: CardTransaction }) {
  const t = useTranslate();
  const { data: cards } = useGetCards({});
  const reason = getDeclineReason(transaction);
  const openWay = ways[reason];
  const card = reason === 'frozen' ? cards?.find(({ id }) => id === transaction.cardId) : undefined;
  const isThawed = card?.status === 'ACTIVE';
  const isFrozenByUs = card?.status === 'FROZEN' && isStatusOurs(card);
  const hasLink = openWay && !shouldHideLinkFromDescription(transaction, cards ?? []);
  return (
    <Description linkUnderline={false} onLinkPress={() => openWay?.(transaction)}>
      {[
        t(`cards.transaction-details.declined.${reason}`),
        isFrozenByUs ? t('cards.blocked.message') : hasLink && t([`cards.transaction-details.way-out.${isThawed ? 'thawed' : reason}`]),
      ]
        .filter(Boolean)
        .join(' ')}
    </Description>
  );
}

/** Why it is where it is, and what can be done. */
export function CardTransactionDetailsDescriptionSection({ transaction }: { transaction: CardTransaction }) {
  const t = useTranslate();
  const { format } = useDateFormatter('custom', { month: 'long', day: 'numeric' });
  const { status, merchant, expectedReversalDate } = transaction;
  if (status === 'DECLINED' && !isTransactionIncreasingBalance(transaction)) return <DeclinedDescription transaction={transaction} />;
  const key = getDescriptionKey(transaction);
  // Some reasons have no text.
  const text =
    key &&
    t([`cards.transaction-details.${key}`], {
      merchant: merchant.name,
      expectedReversalDate: format(readDayOrMoment(expectedReversalDate) ?? NaN),
    });
  return text ? <Description>{text}</Description> : null;
}

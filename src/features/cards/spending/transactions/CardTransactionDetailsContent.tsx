/*
 * Lays out the details of one card payment from a transaction and a card that the caller has
 * already loaded. The first block stacks the amount, the status, the detail sections and the help
 * button; the second holds the round-up's pie and the merchant's place, and is left out when there
 * is neither. A wide container puts the blocks side by side, a narrow one puts the second below
 * the first. Values flow down from the props, and the one piece of state kept here is whether the
 * map has loaded.
 */
import { useState } from 'react';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import { usePieStatus } from '@/features/pies/fetchPies';
import { pieScreen } from '@/features/pies/pieScreen';
import { PieSize } from '@/features/pies/pieSizes';
import { canOpenAddressInExternalApp, openAddressInExternalApp } from '@/platform/maps';
import type { Card, CardTransaction } from '../../cardSchemas';
import { cardTroubleFlyout } from '../../settings/cardTroubleFlyout';
import { RoundUpsActivePieChart } from '../round-ups/pieCharts';
import { useShownPieName } from '../round-ups/useShownPieName';
import { addressActionsFlyout } from './addressActionsFlyout';
import {
  getDisplayedTransactionAmount,
  getMerchantName,
  hasClearedTransactionAmount,
  isTransactionIncreasingBalance,
} from './cardTransactionAmounts';
import {
  CardTransactionDetailsCardSection,
  CardTransactionDetailsCategorySection,
  CardTransactionDetailsDescriptionSection,
  CardTransactionDetailsFeesSection,
  CardTransactionDetailsItem,
  CardTransactionDetailsTypeSection,
  DetailsRow,
} from './detailsSections';
import { GoogleMapsEmbed } from './GoogleMapsEmbed';
import { MerchantAvatar } from './MerchantAvatar';
import { TransactionStatus } from './TransactionStatus';

type Props = {
  transaction: CardTransaction;
  card: Card;
  /**
   * Handed on unchanged to the section that shows the card.
   */
  openCardInModal: boolean;
  /** Of the merchant's name. */
  thresholdElementProps: Pick<CoreViewProps, 'onLayout'>;
};

/** How much and to whom; what became of it; then what it invested, and where it was. */
export function CardTransactionDetailsContent({ transaction, card, openCardInModal, thresholdElementProps }: Props) {
  // Hooks run before any condition in the markup, since React needs them in the same order on
  // every render.
  const t = useTranslate();
  // Cashback and round-up may be missing, and their parts of the page then disappear. The merchant
  // is read without a check, so it has to be there; its address may be an empty string, which
  // counts as no place to show.
  const { cashback, roundUp, merchant } = transaction;
  // The width is the container's, not the window's, so a details column inside a large window can
  // still get the stacked layout. A width equal to the threshold already counts as wide.
  const isWide = useContainerDimensions().width >= PhoneLayoutWidthThreshold;
  // Made even without cashback, as a hook can't be skipped; the currency is then undefined, and
  // the formatter goes unused because its row is behind the cashback check.
  const formatCashback = useCurrencyFormatter('precision-2', cashback?.currencyCode, 'exceptZero');
  // Ties the trouble flyout to this very card and payment; the help button at the end of the first
  // block opens it.
  const showTrouble = cardTroubleFlyout.useOpen(() => ({ cardId: card.id, payment: transaction }));
  return (
    <CoreView flexDirection={isWide ? 'row' : 'column'} gap={isWide ? 40 : 20} paddingBottom={20}>
      <CoreView {...(isWide && { flex: 1 })}>
        <Head transaction={transaction} thresholdElementProps={thresholdElementProps} />
        {transaction.status !== 'UNKNOWN' && (
          <DetailsRow name={t('cards.transaction-details.status')}>
            <TransactionStatus {...transaction} />
          </DetailsRow>
        )}
        <CardTransactionDetailsDescriptionSection transaction={transaction} />
        <CardTransactionDetailsTypeSection transaction={transaction} />
        <HorizontalSeparator />
        <CardTransactionDetailsCategorySection category={merchant.category} />
        <HorizontalSeparator />
        <CardTransactionDetailsCardSection card={card} openCardInModal={openCardInModal} />
        <CardTransactionDetailsFeesSection transaction={transaction} />
        {cashback && (
          <>
            <HorizontalSeparator />
            <CardTransactionDetailsItem keyText={t('cards.transaction-details.cashback')} valueText={formatCashback(cashback.amount)} />
          </>
        )}
        <CoreButton.SecondarySmall
          icon="help"
          text={t('cards.trouble.payment')}
          onPress={showTrouble}
          alignSelf="stretch"
          marginTop={10}
          testID="payment-trouble"
        />
      </CoreView>
      {(roundUp?.pieId != null || merchant.address !== '') && (
        <CoreView gap={15} {...(isWide && { flex: 1 })}>
          {roundUp?.pieId != null && <Invested pieId={roundUp.pieId} amount={roundUp.amount} currencyCode={roundUp.currencyCode} />}
          {merchant.address !== '' && <Place address={merchant.address} />}
        </CoreView>
      )}
    </CoreView>
  );
}

/**
 * The layout props sit on the outer view, so what gets measured is the whole block from avatar to
 * date. Moving them to another element would change the point at which the screen's title fades
 * in.
 */
function Head({ transaction, thresholdElementProps }: Pick<Props, 'transaction' | 'thresholdElementProps'>) {
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', transaction.currencyCode, 'exceptZero');
  // Where the time can't be read, NaN is passed below in place of a moment. JavaScript's own date
  // formatting takes undefined as now and null as the start of 1970, and either would look like a
  // real date.
  const formatDate = useDateFormatter('custom', { day: 'numeric', month: 'long', year: 'numeric', hour: '2-digit', minute: '2-digit' });
  // Decides both the colour and the line through the amount. An amount that hasn't cleared is grey
  // and struck through, whichever its direction; a cleared one is 'positive' if it raises the
  // balance and plain text otherwise.
  const hasMoved = hasClearedTransactionAmount(transaction);
  return (
    <CoreView alignItems="center" marginBottom={15} {...thresholdElementProps}>
      <MerchantAvatar merchant={transaction.merchant} size={60} />
      <ValueText
        Text={CoreText.Master}
        fontSize={42}
        weight={420}
        lineHeight={52}
        marginTop={8}
        monospacedDigits
        color={!hasMoved ? 'text2' : isTransactionIncreasingBalance(transaction) ? 'positive' : 'text1'}
        textDecorationLine={hasMoved ? undefined : 'line-through'}
        testID="transaction-amount"
      >
        {format(getDisplayedTransactionAmount(transaction))}
      </ValueText>
      <CoreText.ContentStrong plain role="heading" textAlign="center" lineHeight="compact">
        {getMerchantName(t, transaction)}
      </CoreText.ContentStrong>
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {formatDate.format(readMoment(transaction.timeCreated) ?? NaN)}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}

/** What the payment has brought into a pie. */
function Invested({ pieId, amount, currencyCode }: { pieId: number; amount: number; currencyCode: string }) {
  // The currency is the round-up's own, passed in beside the amount, and not taken from the
  // payment.
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', currencyCode, 'exceptZero');
  // Opens over the details as a modal, so the payment is still there when the pie is closed.
  const openPie = pieScreen.useOpen({ pieId, sourceUI: 'card-transaction-details' }, { strategy: 'modal' });
  // A pie that is gone keeps its chart, name and amount here, but the row loses its press handler
  // and its arrow together. Any other status leaves the row open to presses.
  const isGone = usePieStatus(pieId) === 'gone';
  return (
    <CoreRow
      gap={12}
      padding={12}
      borderRadius={20}
      backgroundColor="altBackground"
      onPress={isGone ? undefined : openPie}
      testID="transaction-round-up"
    >
      <RoundUpsActivePieChart pieId={pieId} size={PieSize.Small} />
      <CoreView flex={1}>
        <CoreText.ContentLight plain lineHeight="compact" numberOfLines={1}>
          {useShownPieName(pieId)}
        </CoreText.ContentLight>
        <CoreText.Caption color="text2">{t('cards.round-ups.spare-change')}</CoreText.Caption>
      </CoreView>
      <CoreText.ContentStrong color="positive" monospacedDigits lineHeight="compact">
        {format(amount)}
      </CoreText.ContentStrong>
      {!isGone && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />}
    </CoreRow>
  );
}

/**
 * Shared by the rounded frame and the map inside it, which must stay equally high for the map to
 * fill the frame.
 */
const MAP_HEIGHT = 120;

/**
 * The map lies over a location icon and is transparent until it has loaded. If it doesn't load,
 * the icon simply stays, and a press on the frame opens the address all the same, because the
 * embed lets touches through.
 */
function Place({ address }: { address: string }) {
  const t = useTranslate();
  // The embed writes its background into a page's CSS, so it needs the colour's value, where the
  // views here take a colour's name.
  const { altBackground } = useColors();
  // Kept here and handed to the embed, which reports the end of loading but holds no state of its
  // own. Nothing sets it back to false while this place is mounted.
  const [isLoaded, setIsLoaded] = useState(false);
  // Shared by the map and the text button, so both lead to the same address.
  const open = () => openAddressInExternalApp(address);
  // Asks the platform first and opens the flyout when the answer is in, so that its content knows
  // from the start whether to offer the external app.
  const openActions = async () => addressActionsFlyout.open({ address, showOpenInExternalApp: await canOpenAddressInExternalApp() });
  return (
    <CoreView gap={8}>
      <CoreView
        height={MAP_HEIGHT}
        borderRadius={20}
        overflow="hidden"
        backgroundColor="altBackground"
        onPress={open}
        aria-label={t('cards.transaction-details.open-map')}
      >
        <CoreView {...fillParent} alignItems="center" justifyContent="center">
          <Icon name="location" size={28} color="brand" />
        </CoreView>
        <GoogleMapsEmbed
          address={address}
          width="100%"
          height={MAP_HEIGHT}
          backgroundColor={altBackground}
          isLoaded={isLoaded}
          onLoadEnd={() => setIsLoaded(true)}
        />
      </CoreView>
      <CoreRow justifyContent="space-between" gap={12}>
        <CoreView flex={1} onPress={openActions} testID="merchant-address">
          <CoreText.DescriptionLight plain lineHeight="compact">
            {address}
          </CoreText.DescriptionLight>
        </CoreView>
        <CoreButton.TextMedium paddingHorizontal={0} text={t('cards.transaction-details.open-map')} onPress={open} testID="open-map" />
      </CoreRow>
    </CoreView>
  );
}

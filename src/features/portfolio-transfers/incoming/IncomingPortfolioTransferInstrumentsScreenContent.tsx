import { memo, useRef, useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { GroupHeader } from '@/core/ui/GroupHeader';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { useTitleScroll } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ScrollMask, ScrollMaskDefaultScrollContentContainerStyle } from '@/core/ui/ScrollMask';
import { HorizontalSeparator } from '@/core/ui/separators';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { useOneAtATime } from '@/core/util/hooks';
import { Dash } from '@/core/util/symbols';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentPriceFormatter, useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';
import { incomingPortfolioTransferInstrumentDetailsScreen } from '../incomingPortfolioTransferInstrumentDetailsScreen';
import {
  updateCurrentIsaTaxYearSubscription,
  updatePreviousIsaTaxYearsSubscription,
  useIncomingPortfolioTransferFlowStore,
} from '../incomingTransferFlow';
import { incomingPortfolioTransferAddInstrumentScreen } from '../incomingTransferScreens';
import type { IncomingTransferInstrument } from '../transferRecords';
import { CashItem } from './CashItem';
import { useHoldingValue, useTotalValue } from './holdingValues';
import { useOpenIncomingPortfolioTransferFormReviewScreen } from './submission';

const SIZE = 40;

const HoldingItem = memo(function HoldingItem({ holding }: { holding: IncomingTransferInstrument }) {
  const translate = useTranslate();
  const { ticker, quantity, price } = holding;
  const instrument = useInstrument(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatQuantity = useInstrumentQuantityFormatter(instrument);
  const format = useAccountCurrencyFormatter('precision-2');
  const formatResult = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const { value, result } = useHoldingValue(holding);
  return (
    <CoreRow
      gap={12}
      minHeight={64}
      paddingVertical={10}
      paddingHorizontal={DefaultScrollViewPadding}
      hoverPressBaseColor="hover"
      onPress={() => incomingPortfolioTransferInstrumentDetailsScreen.open({ ticker })}
      testID={`transfer-holding-${ticker}`}
    >
      <InstrumentAvatar ticker={ticker} size={SIZE} />
      <CoreView flex={1} gap={2}>
        <CoreText.ContentRegular plain lineHeight="compact" numberOfLines={1}>
          {instrument?.fullName ?? ticker}
        </CoreText.ContentRegular>
        <CoreText.Caption plain monospacedDigits color="text2">
          {price === undefined
            ? formatQuantity(quantity)
            : translate('portfolio-transfer.incoming.holding.at-price', { quantity: formatQuantity(quantity), price: formatPrice(price) })}
        </CoreText.Caption>
      </CoreView>
      <CoreView alignItems="flex-end" gap={2}>
        <CoreText.ContentRegular monospacedDigits lineHeight="compact">
          {value === undefined ? Dash : format(value)}
        </CoreText.ContentRegular>
        {result !== undefined && (
          <CoreText.Caption monospacedDigits color={getThemeColorNameForNumber(result, 2, 'text1')}>
            {formatResult(result)}
          </CoreText.Caption>
        )}
      </CoreView>
      <HorizontalSeparator position="absolute" bottom={0} left={DefaultScrollViewPadding + SIZE + 12} right={DefaultScrollViewPadding} />
    </CoreRow>
  );
});

const renderHolding = ({ item }: { item: IncomingTransferInstrument }) => <HoldingItem holding={item} />;

/** What stands beneath it, cash included. */
function Total({ instruments, cash }: { instruments: readonly IncomingTransferInstrument[]; cash: number }) {
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  const currency = useAccountCurrencyCode() ?? 'GBP';
  const value = useTotalValue(instruments);
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={4}>
      <CoreText.DescriptionLight color="text2">
        {translate('portfolio-transfer.incoming.instruments.total', { account: translate(`Account.${tradingType ?? 'UNKNOWN'}`) })}
      </CoreText.DescriptionLight>
      {value === undefined ? (
        <CoreText.Heading color="text2">{Dash}</CoreText.Heading>
      ) : (
        <CurrencyAmount.ExtraLarge value={value + cash} currency={currency} precision={2} signDisplay="never" testID="transfer-total" />
      )}
    </CoreView>
  );
}

/** Cash of an ISA's tax years that moves with its holdings. */
function useTaxYearCash() {
  const translate = useTranslate();
  const current = useIncomingPortfolioTransferFlowStore((flow) => flow.currentIsaTaxYearSubscription);
  const previous = useIncomingPortfolioTransferFlowStore((flow) => flow.previousIsaTaxYearsSubscription);
  const years = [
    { key: 'current', subscription: current, update: updateCurrentIsaTaxYearSubscription },
    { key: 'previous', subscription: previous, update: updatePreviousIsaTaxYearsSubscription },
  ] as const;
  const inputs = { current: useRef<FormFieldHandle>(null), previous: useRef<FormFieldHandle>(null) };
  const [selected, setSelected] = useState({ current: current?.amount !== undefined, previous: previous?.amount !== undefined });
  const isIsa = useAccountTradingType() === 'ISA';
  return {
    cash: isIsa ? (current?.amount ?? 0) + (previous?.amount ?? 0) : 0,
    validate: () => !years.map(({ key }) => !selected[key] || inputs[key].current?.validate()).includes(false),
    items:
      isIsa &&
      years.map(({ key, subscription, update }) => (
        <CashItem
          key={key}
          ref={inputs[key]}
          title={translate(`portfolio-transfer.incoming.cash.${key}.title`)}
          description={translate(`portfolio-transfer.incoming.cash.${key}.description`)}
          taxYearsSubscription={subscription}
          isCashOptionSelected={selected[key]}
          toggleCashOptionSelected={() => setSelected({ ...selected, [key]: !selected[key] })}
          onCashChange={(amount) => update({ amount })}
        />
      )),
  };
}

/** All that the customer brings along. */
export function IncomingPortfolioTransferInstrumentsScreenContent() {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const onScroll = useTitleScroll();
  const instruments = useIncomingPortfolioTransferFlowStore((flow) => flow.instruments);
  const requestedAmount = useIncomingPortfolioTransferFlowStore(({ sippDetails }) => sippDetails?.requestedAmount ?? 0);
  const { cash, validate, items } = useTaxYearCash();
  const add = incomingPortfolioTransferAddInstrumentScreen.useOpen({
    mode: 'add-to-portfolio-transfer',
    sourceUI: 'portfolio-transfer',
    folderNavigationHistory: [],
    showOnlyTradableInstruments: true,
  });
  const review = useOpenIncomingPortfolioTransferFormReviewScreen();
  const isEmpty = instruments.length === 0;
  const goOn = useOneAtATime(async () => {
    if (isEmpty) await add.open();
    else if (validate()) await review.open({ isaCashTransferSellSharesDisclaimerAccepted: false });
  });
  return (
    <CoreView flex={1} pointerEvents={review.isLoading ? 'none' : 'auto'}>
      <CoreFlatList
        data={instruments}
        renderItem={renderHolding}
        keyExtractor={({ ticker }) => ticker}
        onScroll={onScroll}
        contentContainerStyle={ScrollMaskDefaultScrollContentContainerStyle}
        ListHeaderComponent={
          <>
            <Total instruments={instruments} cash={cash + requestedAmount} />
            <GroupHeader
              marginTop={10}
              title={translate('portfolio-transfer.incoming.instruments.holdings')}
              RightButtonComponent={CoreButton.SecondaryTiny}
              rightButtonText={translate('portfolio-transfer.incoming.instruments.add')}
              onRightButtonPress={add}
              rightButtonTestID="add-holding"
            />
          </>
        }
        ListEmptyComponent={
          <CoreText.ContentLight marginHorizontal={DefaultScrollViewPadding} marginVertical={10}>
            {translate('portfolio-transfer.incoming.instruments.empty')}
          </CoreText.ContentLight>
        }
        ListFooterComponent={<CoreView marginTop={10}>{items}</CoreView>}
      />
      <ScrollMask paddingHorizontal={DefaultScrollViewPadding}>
        <CoreButton.Primary
          text={translate(isEmpty ? 'portfolio-transfer.incoming.instruments.add-first' : 'portfolio-transfer.incoming.instruments.button')}
          onPress={goOn}
          loading={review.isLoading}
          testID="see-transfer-form"
        />
      </ScrollMask>
    </CoreView>
  );
}

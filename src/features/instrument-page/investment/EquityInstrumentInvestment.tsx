import { useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTradingTypeOrDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { ResultText } from '@/core/ui/components/ResultText';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { repeat } from '@/core/ui/repeat';
import { Dash } from '@/core/util/symbols';
import { capitalise } from '@/core/util/text';
import type { Instrument } from '@/features/instruments/instrument';
import { getInstrumentUnitLocalizationKey } from '@/features/instruments/instrumentFacts';
import {
  useInstrumentPriceFormatter,
  useInstrumentQuantityFormatter,
  useInstrumentQuantityWithShortNameFormatter,
} from '@/features/instruments/instrumentFormatters';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { ShareLendingEstimatedIncomeOffer } from '@/features/share-lending/ShareLendingEstimatedIncomeOffer';
import { useAccountTradingDataFailedWithNoData } from '@/store/account/accountTradingData';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { useEquityPositionForInstrument } from '@/store/account/positions';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { equityInstrumentInvestmentReturnFlyout, equityInstrumentInvestmentSharesFlyout } from './investmentFlyouts';

/** As it is drawn in the chart. */
function AveragePriceLine() {
  return (
    <CoreView flexDirection="row" alignSelf="center" gap={3} marginLeft={6}>
      {repeat(3, <CoreView width={6} height={1} backgroundColor="strongStroke" />)}
    </CoreView>
  );
}

function Return({ ticker, textAlign, numberOfLines, underline }: CoreTextProps & { ticker: string }) {
  const position = useEquityPositionForInstrument(ticker);
  const currency = useAccountCurrencyCode();
  const oldValue = position?.investment ?? 0;
  const newValue = useInstrument(ticker)?.tradable === false ? undefined : position && oldValue + position.ppl;
  return <ResultText {...{ newValue, oldValue, currency, underline }} allowOptionalPercent textProps={{ textAlign, numberOfLines }} />;
}

/** What the customer holds of it, where it isn't a CFD. */
export function EquityInstrumentInvestment({ instrument }: { instrument: Instrument }) {
  const { ticker, category, currency, digitsPrecision } = instrument;
  const translate = useTradingTypeOrDealerSpecificTranslate();
  const accountCurrency = useAccountCurrencyCode();
  const position = useEquityPositionForInstrument(ticker);
  const formatAmount = useCurrencyFormatter('precision-2', accountCurrency);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  // A price in pence has two digits more in pounds.
  const formatConverted = useCurrencyFormatter('const-precision', accountCurrency, digitsPrecision + (currency === 'GBX' ? 2 : 0));
  const formatQuantity = useInstrumentQuantityFormatter(instrument);
  const formatCoins = useInstrumentQuantityWithShortNameFormatter(instrument);
  const openReturn = equityInstrumentInvestmentReturnFlyout.useOpen(() => ({ ticker }));
  const openShares = equityInstrumentInvestmentSharesFlyout.useOpen(() => ({ ticker }));
  const isDrawn = useLocalStorageValue(appLocalStorage, 'shouldShowPositionsOnChart');
  const isUnknown = useAccountTradingDataFailedWithNoData();
  // Else each price would put another text under the finger, and before who has it read out.
  const ReturnText = useMemo(() => (props: CoreTextProps) => <Return {...props} ticker={ticker} />, [ticker]);
  if (category === 'CFD') return null;
  if (!position) {
    return (
      isUnknown && (
        <InstrumentScreenSection sectionId="investment" title={translate('Instrument.yourPosition.sectionTitle') ?? ''}>
          <AccountTradingDataRetryComponent />
        </InstrumentScreenSection>
      )
    );
  }

  const { value, investment, fxPpl, quantity, averagePrice, averagePriceConverted } = position;
  const isReturnExplained = !!investment && fxPpl != null && !!instrument.tradable;
  const converted = averagePriceConverted && accountCurrency !== currency ? ` (${formatConverted(averagePriceConverted)})` : '';
  return (
    <InstrumentScreenSection sectionId="investment" title={translate('Instrument.yourPosition.sectionTitle') ?? ''}>
      <CoreView
        marginHorizontal={InstrumentScreenPaddingHorizontal}
        paddingHorizontal={25}
        paddingVertical={12}
        borderWidth={1}
        borderColor="stroke"
        borderRadius={20}
      >
        <KeyValueItem.HorizontalV2
          keyText={translate('UIControls.value')}
          valueText={value == null || !instrument.tradable ? Dash : formatAmount(value)}
          ValueComponent={CoreText.ContentTitle}
        />
        <KeyValueItem.HorizontalV2
          keyText={translate('EquityPosition.return')}
          valueText=" "
          valueUnderline={isReturnExplained}
          onValueAreaPress={isReturnExplained ? openReturn : undefined}
          ValueComponent={ReturnText}
        />
        <KeyValueItem.HorizontalV2
          keyText={
            category === 'CRYPTO' ? translate('label.amount') : capitalise(translate(getInstrumentUnitLocalizationKey(instrument)) ?? '')
          }
          valueText={category === 'CRYPTO' ? formatCoins(quantity) : formatQuantity(quantity)}
          valueUnderline={category !== 'CRYPTO'}
          onValueAreaPress={category === 'CRYPTO' ? undefined : openShares}
        />
        <KeyValueItem.HorizontalV2
          keyText={translate('UIControls.averageNoColon')}
          KeyRightComponent={isDrawn ? AveragePriceLine : undefined}
          valueText={formatPrice(averagePrice) + converted}
        />
      </CoreView>
      <ShareLendingEstimatedIncomeOffer ticker={ticker} />
    </InstrumentScreenSection>
  );
}

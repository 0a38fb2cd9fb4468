/*
 * Shows a closed CFD position in two tabs, one with its result and facts, the other with the list
 * of its records. The parameters reach the scenes through a context, because the tab view hands
 * them no more than their route. The history context around both supplies the account and the
 * currency. Info fetches the position, and Position lays it out once FetchedRecord has the data.
 */
import { createContext, useContext, useState } from 'react';
import { TradingDirectionBadge } from '@/core/ui/components/TradingDirectionBadge';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { TavoTabView, type TavoTabSceneProps } from '@/core/ui/tabView/TavoTabView';
import { useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useGetCfdHistoryPosition } from '../cfdHistoryEndpoints';
import type { CfdHistoryPosition } from '../cfdHistorySchemas';
import { CfdHistoryContextProvider, useCfdHistoryContext } from './CfdHistoryContext';
import { CfdHistoryList } from './CfdHistoryList';
import { CfdHistoryResultDetails } from './CfdHistoryResultDetails';
import type { CfdClosedPositionParams } from './cfdHistoryScreens';
import { useSizeFormatter } from './historyFormatters';
import { FactsBox } from './KeyValueBox';
import { useInstrumentTexts, useMomentFormatter } from './recordDetails';
import { CfdHistoryDetailsHeader, FetchedRecord, RecordScroll } from './RecordFrame';

/**
 * The order counts: the initial index in CfdClosedPositionContent is a place in this list, 0 for
 * info and 1 for history.
 */
const tabs = [
  { key: 'info', tabLocalizationKey: 'UIControls.info' },
  { key: 'history', tabLocalizationKey: 'UIControls.history' },
] as const;
type Tab = (typeof tabs)[number];

/**
 * Null outside CfdClosedPositionContent. Scene and Info read it without a check, so they may be
 * drawn only below its provider.
 */
const ParamsContext = createContext<CfdClosedPositionParams | null>(null);

/** What a position came to, and all that had happened to it. */
export function CfdClosedPositionContent(params: CfdClosedPositionParams) {
  // Any other value, or none, opens the info tab. The parameter is read on the first render alone;
  // after that the tab is the customer's choice.
  const [index, setIndex] = useState(params.initialTab === 'history' ? 1 : 0);
  return (
    <CfdHistoryContextProvider sourceUI={params.sourceUI} isShowingMigratedAccountData={params.isShowingMigratedAccountData}>
      <ParamsContext.Provider value={params}>
        <TavoTabView routes={tabs} index={index} onIndexChange={setIndex} SceneComponent={Scene} lazy testID="cfd-closed-position" />
      </ParamsContext.Provider>
    </CfdHistoryContextProvider>
  );
}

/**
 * A component of the module rather than one made inside the parent: a new function on each render
 * would make React mount the scenes afresh and lose their state.
 */
function Scene({ route: { key } }: TavoTabSceneProps<Tab>) {
  const { positionId, ticker } = useContext(ParamsContext)!;
  return key === 'info' ? <Info /> : <CfdHistoryList historyType="position" positionId={positionId} ticker={ticker} />;
}

function Info() {
  const { positionId, eventId, isShowingMigratedAccountData } = useContext(ParamsContext)!;
  const { migration } = useCfdHistoryContext();
  // Sent only when the earlier account's data is asked for. For the present account it stays
  // undefined, even if the customer has a migration.
  const migratedAccountId = isShowingMigratedAccountData ? migration?.accountId : undefined;
  // The event id goes along with the position id, so the query tells which event of the position
  // is meant.
  const position = useGetCfdHistoryPosition({ path: { id: positionId }, query: { eventId, migratedAccountId } });
  return <FetchedRecord record={position}>{(data) => <Position {...data} />}</FetchedRecord>;
}

/**
 * Gets the record's fields as props, as Info spreads the data; hence it can call the instrument
 * hooks with a code that is surely there.
 */
function Position(position: CfdHistoryPosition) {
  const { code, direction, quantity, value, price, closePrice, openingTime, time } = position;
  const { currency } = useCfdHistoryContext();
  const { formatPrice, formatRate } = useInstrumentTexts(code);
  const formatQuantity = useInstrumentQuantityWithUnitsFormatter(useInstrument(code));
  const formatValue = useSizeFormatter();
  const formatMoment = useMomentFormatter();
  // A position without a quantity is described by its value instead. The test is for undefined, so
  // a quantity of 0 is still formatted as a quantity. If the formatter returns nothing, the text
  // beside the badge is left out.
  const size = quantity === undefined ? formatValue(value) : formatQuantity(quantity);
  return (
    <RecordScroll>
      <CfdHistoryDetailsHeader amount={position.resultAfterFxFeeAccountCurrency} currency={currency}>
        <CoreRow gap={10}>
          <TradingDirectionBadge direction={direction} />
          {size && <CoreText.DescriptionRegular plain>{size}</CoreText.DescriptionRegular>}
        </CoreRow>
      </CfdHistoryDetailsHeader>
      <CfdHistoryResultDetails
        profitLoss={position.realisedProfitLossAccountCurrency}
        result={position.resultAfterFxFeeAccountCurrency}
        dividends={position.dividendAccountCurrency}
        interest={position.interestAccountCurrency}
        taxes={position.incomeTaxes}
        taxesCorrection={position.incomeTaxesCorrection}
        total={position.netResultAccountCurrency}
      />
      <FactsBox
        facts={[
          ['cfd.position.opened-at-price', formatPrice(price)],
          ['cfd.position.opened-at', formatMoment(openingTime)],
          ['cfd.history.closed-at-price', formatPrice(closePrice)],
          ['PositionHistoryAction.closed', formatMoment(time)],
          ['cfd.history.rate', formatRate(position.instrumentToAccountConversionRate)],
          ['cfd.position.number', position.orderNumber.name],
        ]}
      />
    </RecordScroll>
  );
}

/*
 * Lists instruments by name of list, each with the yearly rate that lending it brings. Two
 * requests follow one another: the first gives the tickers, the second takes them as its body and
 * gives the rates by ticker. Rows are drawn only when both have answered; until then the header
 * stands above a placeholder, an error or an empty state. The same list serves the dashboard tab
 * and a screen of its own, which differ in the title and button of the header.
 */
import { useReduxAction } from '@/core/centralStore/centralStore';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { Missing } from '@/core/ui/components/Missing';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { EarnInterestTypeSharesImage } from '@/core/ui/images/badgeImages';
import { repeat } from '@/core/ui/repeat';
import { Dash } from '@/core/util/symbols';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { shareLendingSlice } from '../opt-in/shareLendingSlice';
import {
  type ShareLendingListType,
  useGetInstrumentsList,
  useGetInstrumentsShareLendingAnnualPercentageYield,
} from '../shareLendingEndpoints';
import { ShareLendingRow, SkeletonShareLendingItem } from './ShareLendingRow';

type Props = {
  listType: ShareLendingListType;
  /**
   * Passed on as the source when the header's button is pressed; it changes nothing in the list
   * itself.
   */
  sourceScreen: 'shareLendingDashboard' | 'shareLendingInstrumentsList';
  shouldShowTitle?: boolean;
  /** Leads to lending one's own. */
  shouldShowButton?: boolean;
};

/**
 * A function and not an element, as it is handed over as the Placeholder component.
 */
const RowsPlaceholder = () => repeat(6, <SkeletonShareLendingItem height={80} />);

/** What others want to borrow, and what lending it brings. */
export function ShareLendingInstrumentsList({ listType, sourceScreen, shouldShowTitle = false, shouldShowButton = false }: Props) {
  const translate = useTranslate();
  const formatRate = usePercentFormatter('const-precision', 2);
  const list = useGetInstrumentsList({ path: { name: listType } });
  // An empty list becomes null just like a missing one, so a single check covers both here. They
  // are told apart further down by looking at list.data.
  const tickers = list.data?.length ? list.data : null;
  // Without tickers this passes null instead of a body, as there is nothing to ask rates for. With
  // ['A', 'B'] the body is that same array, in the list's order.
  const yields = useGetInstrumentsShareLendingAnnualPercentageYield(tickers && { body: tickers });
  // Made once for all the states below, so the title and description are there from the start and
  // don't wait for either request.
  const header = <Header {...{ listType, shouldShowTitle, shouldShowButton, sourceScreen }} />;
  // A list that has loaded with no entries is an answer, and gets the empty state. Anything else
  // here means that one of the two requests has no data yet, so both are given to Missing.
  if (!tickers || !yields.data) {
    return (
      <CoreView flex={1}>
        {header}
        {list.data && !tickers ? (
          <EmptyState textKey="instruments-list.empty" />
        ) : (
          <Missing of={[list, yields]} Placeholder={RowsPlaceholder} />
        )}
      </CoreView>
    );
  }
  // Held in a constant so that the check above still counts inside renderItem: TypeScript drops
  // the narrowing of a property such as yields.data within a callback.
  const rates = yields.data;
  // The ticker is the key, so it must not occur twice in a list. An instrument without a rate
  // keeps its place and shows a dash, while a rate of 0 is formatted like any other.
  return (
    <CoreFlatList
      data={tickers}
      keyExtractor={(ticker) => ticker}
      renderItem={({ item: ticker }) => (
        <ShareLendingRow
          ticker={ticker}
          value={rates[ticker] === undefined ? Dash : formatRate(rates[ticker])}
          valueDescription={translate('share-lending.a-year')}
          onPress={() => void instrumentScreen.open({ ticker, sourceUI: listType, mode: 'trading' })}
        />
      )}
      ListHeaderComponent={header}
      testID="share-lending-instruments-list"
    />
  );
}

/**
 * Required, because the list has already filled in the defaults for the two optional flags.
 */
function Header({ listType, shouldShowTitle, shouldShowButton, sourceScreen }: Required<Props>) {
  const translate = useTranslate();
  // The description goes through the dealer's own wording, while the title uses the common
  // translation. Both keys contain listType, so a new list type needs both texts.
  const translateForDealer = useDealerSpecificTranslate();
  const openOptInOrDashboard = useReduxAction(shareLendingSlice.actions.openOptInFlowOrDashboard);
  return (
    <CoreView
      alignItems="center"
      gap={10}
      paddingHorizontal={20}
      paddingTop={shouldShowTitle ? 0 : 15}
      paddingBottom={shouldShowButton ? 10 : 5}
    >
      {shouldShowTitle && (
        <CoreText.Heading textAlign="center" lineHeight="compact" role="heading">
          {translate(`instruments-list.${listType}.title`)}
        </CoreText.Heading>
      )}
      <CoreText.DescriptionRegular textAlign="center" lineHeight="compact" maxWidth={320}>
        {translateForDealer(`instruments-list.${listType}.description`)}
      </CoreText.DescriptionRegular>
      {shouldShowButton && (
        <CoreButton.OutlinedTiny
          text={translate('UIControls.shareLending')}
          spaceBetweenTextAndIcon={12}
          onPress={() => openOptInOrDashboard({ sourceUI: sourceScreen })}
          marginTop={10}
          style={{ flexDirection: 'row-reverse' }}
          testID="share-lending-list-button"
        >
          <EarnInterestTypeSharesImage forceDimensions={{ width: 26, height: 26 }} />
        </CoreButton.OutlinedTiny>
      )}
    </CoreView>
  );
}

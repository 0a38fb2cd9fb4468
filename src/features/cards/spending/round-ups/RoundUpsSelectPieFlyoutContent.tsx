/*
 * Offers the places that round-ups can be invested in and reports the one picked. Rows of existing
 * pies, the creation of a new pie, the suggested instruments and the instrument search all end in
 * the same select step, which passes a RoundUpsTarget to onSelect and closes the flyout. Creating
 * and searching are asynchronous and may end without a result, in which case the flyout stays open
 * with nothing picked. The pies come from the shared pie store, while the suggestions are fetched
 * by their own list with its own retry.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getIsInstrumentEligibleForPies } from '@/features/instruments/pieEligibility';
import { useFetchAllPies } from '@/features/pies/fetchPies';
import { PieSize } from '@/features/pies/pieSizes';
import { useAllPiesSorted, usePieName, usePieTotalValue } from '@/features/pies/pieStore';
import { SkeletonEquityPortfolioTabInvestmentItem } from '@/features/portfolio/EquityPortfolioInvestmentItem';
import { InstrumentCardListView } from '@/features/search/InstrumentCardListView';
import { SearchCommonValidateInstrumentFn, type ValidateInstrument } from '@/features/search/instrumentValidations';
import { selectInstrumentFromSearch } from '@/features/search/selectInstrumentFromSearch';
import type { RoundUpsTarget } from '../../roundUpsEndpoints';
import { useGetCardsRoundUpsSuggestedInstruments } from '../../roundUpsSuggestedInstruments';
import { CreatePieChart, RoundUpsActivePieChart } from './pieCharts';
import type { SelectTargetProps } from './roundUpsFlyouts';
import { useOpenCreatePieForSpareChange } from './useOpenCreatePieForSpareChange';

/**
 * The instrument list further down sets its own 20, so a change here alone would put the pie rows
 * out of line with it.
 */
export const PieItemPaddingHorizontal = 20;

/**
 * Returning undefined lets the ticker through; returning a function refuses it, and that function
 * shows the reason. A ticker that the instruments store doesn't know is refused just like an
 * ineligible one. It is no component, so it uses translate and not the hook.
 */
const canBeInPie: ValidateInstrument = (ticker) => {
  const instrument = getInstrument(ticker);
  return instrument && getIsInstrumentEligibleForPies(instrument) ? undefined : () => showAlert(translate('create-pie.import.not-in-pies'));
};

/** One of the customer's pies, a new one, or a single instrument. */
export function RoundUpsSelectPieFlyoutContent({ onSelect, close }: FlyoutContentProps<SelectTargetProps>) {
  const t = useTranslate();
  const { error, isLoading, isLoadingWithNoData, refresh } = useFetchAllPies();
  const pies = useAllPiesSorted();
  const createPie = useOpenCreatePieForSpareChange();
  // The one way out with a result: the caller hears of the target first, then the flyout closes.
  const select = (target: RoundUpsTarget) => {
    onSelect(target);
    close();
  };
  // A target's id is a string for both kinds, so pie 42 becomes { type: 'PIE', id: '42' }. Readers
  // such as the settings form turn it back with Number.
  const selectPie = (pieId: PieId) => select({ type: 'PIE', id: String(pieId) });
  const selectInstrument = (ticker: string) => select({ type: 'INSTRUMENT', id: ticker });
  // Both validations are handed to the search, the view-only one first and pie eligibility second.
  // Without an ok result nothing is selected and the customer is back at this list.
  const search = async () => {
    const result = await selectInstrumentFromSearch('round-ups', {
      instrumentValidations: [SearchCommonValidateInstrumentFn.isInstrumentViewOnly, canBeInPie],
    });
    if (result.ok) selectInstrument(result.data.ticker);
  };
  // No id means that no pie came of it, so nothing is selected. The test is against undefined and
  // not for truthiness, so no number is mistaken for a missing id.
  const create = async () => {
    const pieId = await createPie();
    if (pieId !== undefined) selectPie(pieId);
  };
  // Pies already in the store win over loading and errors: skeletons and Retry appear only while
  // the list is empty, so a failed refresh with two known pies still shows those two. With no
  // pies, no error and nothing loading, this part is simply blank. The new-pie row and the
  // instruments below can be used in each of these states.
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {isLoadingWithNoData && pies.length === 0 ? (
        <PiesSkeletons />
      ) : error && pies.length === 0 ? (
        <Retry flex="unset" height={120} isLoading={isLoading} onRetry={refresh} />
      ) : (
        pies.map(({ id }) => <PieRow key={id} pieId={id} onPress={selectPie} />)
      )}
      <Row picture={<CreatePieChart />} title={t('cards.round-ups.new-pie')} onPress={create} testID="round-ups-new-pie" />
      <GroupHeader
        title={t('cards.round-ups.single-instrument')}
        RightButtonComponent={CoreButton.TextMedium}
        rightButtonText={t('cards.round-ups.search')}
        onRightButtonPress={search}
        rightButtonTestID="round-ups-search"
      />
      <RoundUpsSuggestedInstrumentsCardList onInstrumentPress={selectInstrument} />
    </CoreView>
  );
}

/**
 * Retry is offered only when there is an error and no earlier data, so a failed refresh leaves
 * known suggestions in place. Until data arrives the list gets an empty array along with the
 * loading flag.
 */
export function RoundUpsSuggestedInstrumentsCardList({ onInstrumentPress }: { onInstrumentPress: (ticker: string) => void }) {
  const { data, error, isLoadingWithNoData, refresh } = useGetCardsRoundUpsSuggestedInstruments({});
  return (
    <InstrumentCardListView
      size="Nano"
      tickers={data?.data.tickers ?? []}
      isLoading={isLoadingWithNoData}
      shouldShowRetry={!data && !!error}
      retry={() => void refresh()}
      onInstrumentCardPress={onInstrumentPress}
      paddingHorizontal={20}
      testID="roundups-suggested-instruments-list"
    />
  );
}

export const PiesSkeletons = () => repeat(3, <SkeletonEquityPortfolioTabInvestmentItem />);

/**
 * A component of its own because it calls hooks for its pie: called inside the map above, their
 * number would change with the number of pies, which React forbids.
 */
function PieRow({ pieId, onPress }: { pieId: PieId; onPress: (pieId: PieId) => void }) {
  const format = useAccountCurrencyFormatter('precision-2');
  // An unknown total stays undefined so that the row leaves the amount out, whereas a total of 0
  // is formatted and shown.
  const value = usePieTotalValue(pieId);
  return (
    <Row
      picture={<RoundUpsActivePieChart pieId={pieId} size={PieSize.Small} />}
      title={usePieName(pieId) ?? ''}
      value={value === undefined ? undefined : format(value)}
      onPress={() => onPress(pieId)}
      testID={`round-ups-pie-${pieId}`}
    />
  );
}

type RowProps = { picture: React.ReactNode; title: string; value?: string; onPress: () => unknown; testID: string };

/**
 * The picture column is always 52 wide, so titles line up whether a pie's chart or the new-pie
 * picture stands before them. The title takes the remaining width and is cut after two lines.
 */
const Row = ({ picture, title, value, onPress, testID }: RowProps) => (
  <CoreRow
    gap={12}
    minHeight={70}
    paddingHorizontal={PieItemPaddingHorizontal}
    hoverPressBaseColor="hover"
    onPress={onPress}
    testID={testID}
  >
    <CoreView width={52} alignItems="center">
      {picture}
    </CoreView>
    <CoreText.ContentLight plain flex={1} lineHeight="compact" numberOfLines={2}>
      {title}
    </CoreText.ContentLight>
    {value !== undefined && (
      <CoreText.ContentStrong monospacedDigits lineHeight="compact">
        {value}
      </CoreText.ContentStrong>
    )}
  </CoreRow>
);

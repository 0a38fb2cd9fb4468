import { useCallback, useMemo } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId, PieInstrumentIssue } from '@/core/schemas/pies';
import { type PieSlicesSortingType, PieSlicesSortingTypeValues } from '@/core/schemas/pieSlicesSorting';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { openPieInstrumentIssue } from '../openPieInstrumentIssue';
import { getPieGoalStatusColor, getPieGoalStatusLocalisationKey, usePieGoalStatus } from '../pieGoalStatus';
import { PieInstrumentHoldingItem } from '../PieInstrumentHoldingItem';
import { openPieMinInvestFlyout } from '../pieMinInvestmentFlyout';
import { pieDividendDetailsFlyout, pieGoalFlyout } from '../pieSettingsFlyouts';
import { type PieSliceListType, getPieSlicesSortingTypes, sortPieSlices } from '../pieSlices';
import { useHasPieValue, usePie, usePieHoldings, usePieInstitutionalPieId, usePieResult } from '../pieStore';
import { choosePieSlicesSorting, usePieSlicesSortingConfigurationForPie } from './pieSlicesSorting';

const lists: readonly PieSliceListType[] = ['with-issues', 'tradable', 'removed'];

/** What the pie holds: first what needs the customer, last what has left the pie and is still held. */
export function PieHoldingsList({ pieId }: { pieId: PieId }) {
  const slices = usePieHoldings(pieId) ?? [];
  const sorting = usePieSlicesSortingConfigurationForPie(pieId);
  const instruments = useInstrumentsByTicker();
  const composition = slices
    .map(
      ({ ticker, expectedShare, currentShare, ownedQuantity, issues }) =>
        `${ticker} ${expectedShare} ${currentShare > 0} ${ownedQuantity} ${issues.length > 0}`,
    )
    .join();
  const orders = useMemo(
    () => lists.map((listType) => sortPieSlices(slices, listType, sorting, instruments).map(({ originalIndex }) => originalIndex)),
    // oxlint-disable-next-line react/exhaustive-deps -- prices move all shares, and the rows keep their places
    [composition, sorting, instruments],
  );
  const hasValue = useHasPieValue(pieId);
  const openInstrument = useCallback(({ ticker }: { ticker: string }) => {
    void instrumentScreen.open({ ticker, mode: 'trading', sourceUI: 'pie', shouldShowEnjoyingTheApp: false });
  }, []);
  const openIssue = useCallback((issue: PieInstrumentIssue, ticker: string) => openPieInstrumentIssue({ pieId, issue, ticker }), [pieId]);
  return (
    <>
      {lists.map((listType, place) => {
        const order = orders[place]!;
        if (order.length === 0) return null;
        return (
          <CoreView key={listType} marginBottom={10}>
            <ListHeader pieId={pieId} listType={listType} canSort={order.length > 1} />
            {order.map((index) => (
              <PieInstrumentHoldingItem
                key={slices[index]!.ticker}
                slice={slices[index]!}
                index={index}
                mode={hasValue ? 'regular' : 'target'}
                onPress={openInstrument}
                onIssuePress={openIssue}
              />
            ))}
          </CoreView>
        );
      })}
      <Cash pieId={pieId} />
      <Settings pieId={pieId} />
    </>
  );
}

type ListHeaderProps = { pieId: PieId; listType: PieSliceListType; canSort: boolean };

function ListHeader({ pieId, listType, canSort }: ListHeaderProps) {
  const translate = useTranslate();
  const chosen = getPieSlicesSortingTypes(usePieSlicesSortingConfigurationForPie(pieId), listType);
  const open = selectableList.useOpen(
    () => ({
      title: translate('pies.sorting.title'),
      items: PieSlicesSortingTypeValues.map((id) => ({ id, title: translate(`pies.sorting.${id}`) })),
      initialSelectedItemId: chosen,
      insertInitialSelectedItemAtTop: false,
      onItemSelect: (id) => choosePieSlicesSorting(pieId, listType, id as PieSlicesSortingType),
    }),
    { preferredAlignment: 'end' },
  );
  return (
    <CoreRow justifyContent="space-between" gap={12} paddingHorizontal={20} paddingVertical={13}>
      <CoreText.ContentTitle lineHeight="compact" flexShrink={1} role="heading">
        {translate(`pies.holdings.${listType}`)}
      </CoreText.ContentTitle>
      {canSort && (
        <CoreView onPress={open} hitSlop={10} testID={`pie-sorting-${listType}`}>
          <CoreText.DescriptionRegular lineHeight="compact" underline textDecorationColor="underlineNeutral">
            {translate(`pies.sorting.${chosen}`)}
          </CoreText.DescriptionRegular>
        </CoreView>
      )}
    </CoreRow>
  );
}

function Cash({ pieId }: { pieId: PieId }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const cash = usePieResult(pieId)?.cash ?? 0;
  if (cash <= 0) return null;
  return (
    <ListItem.RightArrow
      title={translate('AutoInvest.details.cash')}
      rightText={format(cash)}
      rightTextColor="text1"
      rightTextMonospacedDigits
      bottomSeparator
      onPress={() => openPieMinInvestFlyout({ sourceUI: 'pie-cash-holding-item', pieId })}
      testID="pie-cash"
    />
  );
}

function Settings({ pieId }: { pieId: PieId }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  const settings = usePie(pieId)?.settings;
  const status = usePieGoalStatus(pieId);
  const institutionalPieId = usePieInstitutionalPieId(pieId);
  const openGoal = pieGoalFlyout.useOpen(() => ({ pieId, institutionalPieId, sourceUI: 'pie' }));
  const openDividends = pieDividendDetailsFlyout.useOpen(() => ({ pieId }));
  const goal = settings?.goal ? format(settings.goal) : translate('pies.goal.none');
  const action = settings?.dividendCashAction;
  return (
    <>
      <ListItem.RightArrow
        title={translate('pies.goal')}
        rightText={status ? `${goal} · ${translate(getPieGoalStatusLocalisationKey(status))}` : goal}
        rightTextColor={status && getPieGoalStatusColor(status)}
        bottomSeparator
        onPress={openGoal}
        testID="pie-goal"
      />
      <ListItem.RightArrow
        title={translate('pies.dividends')}
        rightText={action && translate(`pies.dividends.${action}`)}
        onPress={openDividends}
        testID="pie-dividends"
      />
    </>
  );
}

import { memo, useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { usePieImportExportSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { BottomActions } from '@/core/ui/BottomActions';
import { InstrumentIssueTile } from '@/core/ui/components/InstrumentIssueTile';
import { type CheckBoxState, CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { openPieInstrumentIssue } from '@/features/pies/openPieInstrumentIssue';
import { useHasPie } from '@/features/pies/pieStore';
import { useCloseOnceGone } from '@/features/pies/useCloseOnceGone';
import { pieImportExportSelectSharesScreen } from '../pieImportExportScreens';
import { type AvailableItem, PiesImportExportActions, getPiesImportExportValue, usePiesImportExportSelector } from './importExportStore';
import { getNextSelection, getSelectionState } from './selection';

export function PiesImportExportSelectInstrumentsScreenContent({ pieId, navigation }: ScreenProps<{ pieId: PieId }>) {
  useCloseOnceGone(useHasPie(pieId), navigation);
  usePieImportExportSetFocusedScreen();
  const translate = useTranslate();
  const mode = usePiesImportExportSelector('mode');
  const items = usePiesImportExportSelector('availableItems');
  const selected = usePiesImportExportSelector('selectedTickers');
  const next = pieImportExportSelectSharesScreen.useOpen();
  const state = getSelectionState(items, selected);
  const toggleAll = () => PiesImportExportActions.setSelectedTickers(getNextSelection(mode, items, state));
  return (
    <CoreView flex={1}>
      <CoreFlatList
        data={items}
        keyExtractor={getKey}
        renderItem={renderItem}
        ListHeaderComponent={
          <>
            <CoreText.ContentLight color="text2" textAlign="center" padding={20}>
              {translate(`AutoInvest.${mode}.selectInvestments`)}
            </CoreText.ContentLight>
            <CoreRow justifyContent="space-between" height={70} paddingHorizontal={20}>
              <CoreText.ContentTitle role="heading" onPress={toggleAll}>
                {translate(`AutoInvest.${mode}.available`)}
              </CoreText.ContentTitle>
              {items.some(({ selectable }) => selectable) && (
                <CoreCheckBox
                  state={state}
                  aria-label={translate('create-pie.move.all')}
                  onPress={toggleAll}
                  testID="select-all-checkbox"
                />
              )}
            </CoreRow>
          </>
        }
      />
      <BottomActions
        primaryButton={{
          text: translate('UIControls.next'),
          disabled: selected.length === 0,
          onPress: next,
          testID: 'move-instruments-next',
        }}
      />
    </CoreView>
  );
}

const getKey = ({ ticker }: AvailableItem): string => ticker;
const renderItem = ({ item }: { item: AvailableItem }) => <PieImportExportSelectInstrumentItem item={item} />;

const PieImportExportSelectInstrumentItem = memo(function PieImportExportSelectInstrumentItem({ item }: { item: AvailableItem }) {
  const { ticker, selectable } = item;
  const translate = useTranslate();
  const isSelected = usePiesImportExportSelector('selectedTickers').includes(ticker);
  const state: CheckBoxState = isSelected ? 'checked' : 'unchecked';
  const Content = useCallback(() => <PieImportExportSelectInstrumentItemContent ticker={ticker} />, [ticker]);
  const toggle = () => {
    const selected = getPiesImportExportValue('selectedTickers');
    PiesImportExportActions.setSelectedTickers(isSelected ? selected.filter((one) => one !== ticker) : [...selected, ticker]);
  };
  return (
    <CoreView paddingHorizontal={20}>
      <CoreCheckBox
        state={state}
        disabled={!selectable}
        onPress={toggle}
        LeftContentComponent={Content}
        centerCheckBoxVertically
        testID={`move-${ticker}`}
      />
      {!selectable && (
        <CoreText.DescriptionLight color="text2" lineHeight="compact" marginLeft={65} marginBottom={10}>
          {translate('create-pie.import.not-in-pies')}
        </CoreText.DescriptionLight>
      )}
      <PiesImportExportSelectInstrumentsIssues item={item} />
    </CoreView>
  );
});

export function PieImportExportSelectInstrumentItemContent({ ticker }: { ticker: string }) {
  const instrument = useInstrument(ticker);
  return (
    <CoreRow flex={1} gap={15} paddingVertical={10}>
      <InstrumentAvatar ticker={ticker} size={50} />
      <CoreText.ContentLight plain numberOfLines={1} flex={1}>
        {instrument?.fullName ?? ticker}
      </CoreText.ContentLight>
    </CoreRow>
  );
}

/** What speaks for moving it out of the pie. */
function PiesImportExportSelectInstrumentsIssues({ item: { ticker, typeIssues, issues } }: { item: AvailableItem }) {
  const pieId = usePiesImportExportSelector('pieId');
  if (usePiesImportExportSelector('mode') === 'import' || typeIssues === 'nonSelectableReasons') return null;
  return issues.map((issue) => (
    <InstrumentIssueTile
      key={issue.name}
      issue={issue}
      ticker={ticker}
      marginBottom={10}
      onPress={(pressed) => openPieInstrumentIssue({ pieId, ticker, issue: pressed, isChangingPie: true })}
    />
  ));
}

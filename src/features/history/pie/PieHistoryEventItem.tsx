/*
 * Draws one event of a pie's history as a row with icon, title, main text and arrow, and decides
 * where a press leads. An event with readable metadata and a pie found in the store opens the
 * round-up transaction screen; another opens the event's own details, if it has them. The row is
 * memoised, so it renders again when its event, its pie id or something its hooks read changes.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { PieId } from '@/core/schemas/pies';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { writeOutCode } from '@/core/util/text';
import { spareChangeInvestingTransactionDetailsScreen } from '@/features/cards/roundUpsTransactionDetailsScreen';
import { usePie } from '@/features/pies/pieStore';
import { type PieHistoryEvent, getPieHistoryEventTypeTranslationText } from '../pieHistoryEndpoints';
import { pieHistoryDetailsScreen } from '../pieHistoryScreens';
import { HistoryText } from '../records/HistoryText';
import { PieHistoryEventIcon } from './PieHistoryEventIcon';
import { PieHistoryItemArrow } from './PieHistoryItemArrow';

/** Of the compact one. */
export const ApproximatePieHistoryItemHeight = 56;

type Props = { event: PieHistoryEvent; pieId: PieId };

export const PieHistoryEventItem = memo(function PieHistoryEventItem({ event, pieId }: Props) {
  const t = useTranslate();
  const { type, mainInfo, hasAdditionalDetails, metadata } = event;
  // The key is built from the raw type, so where the translation gives nothing the code itself is
  // written out.
  const title = t([getPieHistoryEventTypeTranslationText(type)]) ?? writeOutCode(type);
  const openDetails = useBoundScreenOpener(pieHistoryDetailsScreen.open);
  const openRoundUp = useBoundScreenOpener(spareChangeInvestingTransactionDetailsScreen.open);
  // The pie named in the metadata goes before the one whose history is being shown.
  const pie = usePie(metadata?.pieId ?? pieId);
  const open = () => {
    // Metadata wins over additional details: with both, the round-up screen opens.
    if (!metadata || !pie) return void openDetails({ title, pieId, event });
    const { name, icon, iconType } = pie.settings;
    const source = type === 'CASHBACK_DEPOSIT' ? 'CASHBACK' : 'SPARE_CHANGE';
    return void openRoundUp({ type: source, transaction: { ...metadata, pie: { name, icon, iconType, slices: pie.instruments } } });
  };
  // The second half mirrors the test in open, so an event that lacks metadata or a pie can be
  // pressed only if it has additional details.
  const leadsOn = hasAdditionalDetails || (metadata !== undefined && pie !== undefined);
  return (
    <CoreRow
      gap={12}
      minHeight={ApproximatePieHistoryItemHeight}
      paddingHorizontal={20}
      paddingVertical={8}
      hoverPressBaseColor={leadsOn ? 'hover' : undefined}
      onPress={leadsOn ? open : undefined}
      testID={`pie-event-${event.id}`}
    >
      <PieHistoryEventIcon type={type} />
      <CoreText.ContentLight flex={1} lineHeight="compact">
        {title}
      </CoreText.ContentLight>
      {mainInfo && <HistoryText text={mainInfo} Text={CoreText.ContentRegular} lineHeight="compact" monospacedDigits />}
      <PieHistoryItemArrow showArrow={leadsOn} maintainArrowSpacing />
    </CoreRow>
  );
});

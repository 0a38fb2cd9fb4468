/*
 * Holds what stands in for a list's instruments: placeholder bones while they load, and a centred
 * message when there are none.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';

/** For an instruments table: its header and as many rows as fit. */
export function InstrumentListTableRowsSkeletons() {
  // A bone of 30 with margins of 10 above and below takes 50, the height of a row in
  // InstrumentsListTable. A height of 844 gives 16.88, rounded up to 17 for the range; what sticks
  // out at the bottom is cut off by the hidden overflow.
  const { height } = useContainerDimensions();
  return (
    <CoreView flex={1} overflow="hidden" testID="instruments-table-skeleton">
      <Skeleton.Bone height={30} marginTop={13.5} marginHorizontal={13.5} marginBottom={10} />
      {range(1, Math.ceil(height / 50)).map((index) => (
        <Skeleton.Bone key={index} height={30} marginVertical={10} marginHorizontal={13.5} />
      ))}
    </CoreView>
  );
}

/** The service has nothing for it now. */
export function InstrumentsListEmptyState() {
  // The block grows into the room its parent has left, and keeps a height of 200 where there is
  // less.
  const translate = useTranslate();
  return (
    <CoreView flexGrow={1} minHeight={200} alignItems="center" justifyContent="center" padding={20} testID="instruments-list-empty">
      <CoreText.ContentTitle textAlign="center" lineHeight="compact">
        {translate('instruments-list.empty')}
      </CoreText.ContentTitle>
      <CoreText.DescriptionLight textAlign="center" color="text2" marginTop={5}>
        {translate('instruments-list.empty.description')}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}

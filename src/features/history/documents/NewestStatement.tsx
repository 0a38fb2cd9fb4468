/*
 * Offers the newest monthly statement as a card that opens it on a press. Its month is the end of
 * the allowed range, from the same endpoint that the monthly view uses. A bone stands in until the
 * answer is here, and without a range nothing is shown. While the paper is being opened, a loader
 * takes the place of the arrow.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Loader } from '@/core/ui/Loader';
import { Skeleton } from '@/core/ui/Skeleton';
import { useBusy } from '@/core/util/hooks';
import { useGetAllowedMonthsForMonthlyStatement } from '../documentCentral';
import { getStatementFileName, toMonthPeriod } from './allowedMonths';
import { openStatement } from './statements';

/**
 * Shared by the bone and the card, so the rows below don't jump when the month arrives. For the
 * card it is a minimum, and longer text can stretch it.
 */
const HEIGHT = 90;
/**
 * Widths of the lines on the drawn paper. Its width of 46, less padding and border on both sides,
 * leaves 28, so 26 is close to a full line.
 */
const lines = [26, 18, 26, 22, 26, 14];

/** What most customers come for is one press away. */
export function NewestStatement() {
  const t = useTranslate();
  const { format } = useDateFormatter('custom', { month: 'long', year: 'numeric' });
  const { data: months, isLoadingWithNoData } = useGetAllowedMonthsForMonthlyStatement({});
  const month = months?.to;
  const title = month ? format(month) : '';
  // Hooks have to run in the same order at each render, so this stands above the early returns and
  // month may still be missing; then nothing is opened. For 2024-02-01 the period runs to
  // 2024-02-29.
  const [isLoading, open] = useBusy(
    () => month && openStatement('MONTHLY_STATEMENT', { title, fileName: getStatementFileName(month), period: toMonthPeriod(month) }),
  );
  if (isLoadingWithNoData) return <Skeleton.Bone height={HEIGHT} borderRadius={20} marginHorizontal={20} marginBottom={10} />;
  if (!month) return null;
  return (
    <CoreRow
      gap={15}
      minHeight={HEIGHT}
      padding={15}
      marginHorizontal={20}
      marginBottom={10}
      borderRadius={20}
      backgroundColor="altBackground"
      hoverPressBaseColor="hover"
      onPress={open}
      testID="newest-statement"
    >
      <Paper />
      <CoreView flex={1} gap={2}>
        <CoreText.ContentTitle lineHeight="compact">{title}</CoreText.ContentTitle>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {t('documents.newest-statement')}
        </CoreText.DescriptionLight>
      </CoreView>
      {isLoading ? <Loader flex="unset" /> : <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />}
    </CoreRow>
  );
}

/** White in the dark, too, as paper is. */
function Paper() {
  // The bar of 4, six lines of 2 and six gaps of 4 fill 40 of the 42 left inside the padding and
  // border. It is only a drawing, hence hidden from screen readers.
  return (
    <CoreView
      width={46}
      height={60}
      borderRadius={4}
      borderWidth={1}
      borderColor="stroke"
      backgroundColor="white"
      paddingVertical={8}
      paddingHorizontal={8}
      gap={4}
      aria-hidden
    >
      <CoreView width={18} height={4} borderRadius={2} backgroundColor="brand" />
      {lines.map((width, index) => (
        <CoreView key={index} width={width} height={2} borderRadius={1} backgroundColor="#C9CBD6" />
      ))}
    </CoreView>
  );
}

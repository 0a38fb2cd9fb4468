import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { readMoment } from '@/core/util/calendarDate';
import type { HistoryDetailsResponse, HistoryLocalizedText, HistoryRecord } from '../historyRecords';
import { HistoryBox, HistoryDetailsSections } from './HistoryDetails';
import { HistoryRecordAvatar } from './HistoryRecordAvatar';
import { getAmountSign, isDone, useAmountColor } from './HistoryRecordRow';
import { getHistoryText } from './HistoryText';

type Props = {
  /** As the pressed row had it: it stands at once. */
  record?: HistoryRecord;
  heading?: HistoryLocalizedText;
  details: { data: HistoryDetailsResponse | null | undefined; error: unknown; isLoading: boolean; refresh: () => unknown };
  sourceUI: string;
};

/** What happened, how much it was, and how that came about. */
export function RecordDetails({ record, heading, details: { data, error, isLoading, refresh }, sourceUI }: Props) {
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, gap: 20, paddingTop: 15 }}>
      {record ? <Head record={record} /> : <Title text={data?.heading ?? heading} />}
      {error && !data ? (
        <Retry onRetry={refresh} isLoading={isLoading} />
      ) : (
        <CoreAnimations.FadeInOut condition={!!data} FalseComponent={Bones}>
          {data && <HistoryDetailsSections sections={data.sections} sourceUI={sourceUI} />}
        </CoreAnimations.FadeInOut>
      )}
    </CoreScrollView>
  );
}

function Title({ text }: { text?: HistoryLocalizedText }) {
  const t = useDealerSpecificTranslate();
  return (
    <CoreText.Subheading plain role="heading" lineHeight="compact" marginHorizontal={20}>
      {text && getHistoryText(text, t)}
    </CoreText.Subheading>
  );
}

function Head({ record }: { record: HistoryRecord }) {
  const t = useDealerSpecificTranslate();
  const color = useAmountColor(record);
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  const { amount, description, heading, status } = record;
  return (
    <CoreView flexDirection="row" gap={12} paddingHorizontal={20}>
      <CoreView flex={1} gap={4}>
        {amount && (
          <CurrencyAmount.Large
            value={amount.amount}
            currency={amount.currency}
            precision={2}
            signDisplay={getAmountSign(record)}
            color={color}
            testID="record-amount"
          />
        )}
        <CoreText.ContentTitle plain role="heading" lineHeight="compact">
          {getHistoryText(heading, t)}
        </CoreText.ContentTitle>
        <CoreText.DescriptionLight plain lineHeight="compact" color="text2">
          {[description && getHistoryText(description, t), isDone(record) ? '' : t(`history.status.${status}`)].filter(Boolean).join(' · ')}
        </CoreText.DescriptionLight>
        <CoreText.DescriptionLight lineHeight="compact" color="text2">
          {formatDate(readMoment(record.date) ?? NaN)}
        </CoreText.DescriptionLight>
      </CoreView>
      <HistoryRecordAvatar {...record} badge={undefined} />
    </CoreView>
  );
}

const Bones = () => (
  <CoreView gap={20} paddingHorizontal={20}>
    {[3, 2].map((rows) => (
      <HistoryBox key={rows} borderColor="transparent">
        {Array.from({ length: rows }, (_, row) => (
          <CoreRow key={row} justifyContent="space-between" height={36}>
            <Skeleton.Wurst width={90 + row * 16} height={14} />
            <Skeleton.Wurst width={70} height={14} />
          </CoreRow>
        ))}
      </HistoryBox>
    ))}
  </CoreView>
);

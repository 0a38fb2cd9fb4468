/*
 * Gives the pages of single records their common frame: waiting and retrying, the scrolling body,
 * and the header with amount, title, time and avatar. FetchedRecord calls its children with data
 * that is certain to be there, so pages needn't deal with null. The header takes plain values
 * rather than a record, which lets different kinds share it.
 */
import type { ReactNode } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { CurrencyAmountV2WithBgnEurConversion } from '@/core/ui/components/CurrencyAmountV2WithBgnEurConversion';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import type { Paint } from '@/core/ui/palettes';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readMoment } from '@/core/util/calendarDate';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';

/**
 * Null stands for not there yet; it is what the loader and the retry go by.
 */
type Fetched<Data> = { data: Data | null; error: unknown; isLoading: boolean; refresh: () => Promise<void> };

/** One record once it is there, or the way to ask for it again. */
export function FetchedRecord<Data extends object>({
  record: { data, error, isLoading, refresh },
  children,
}: {
  record: Fetched<Data>;
  children: (data: Data) => ReactNode;
}) {
  // An error counts only while there is nothing to show. If a refresh fails later, the record
  // already there stays.
  if (error && data === null) return <Retry isLoading={isLoading} onRetry={refresh} />;
  // The check inside isn't superfluous beside the condition: the children are evaluated before
  // FadeInOut gets them, so without it they would be called with null.
  return (
    <CoreAnimations.FadeInOut flex={1} condition={data !== null} FalseComponent={LargeLoader}>
      {data !== null && children(data)}
    </CoreAnimations.FadeInOut>
  );
}
const LargeLoader = () => <Loader indicatorSize="large" />;

/**
 * The gap stands between the blocks a page puts inside, so they need no outer margins of their
 * own.
 */
export const RecordScroll = ({ children }: { children: ReactNode }) => (
  <CoreScrollView contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 20 }}>{children}</CoreScrollView>
);

type HeaderProps = {
  /**
   * NaN means that it couldn't be read and is drawn as a dash, without a currency.
   */
  amount: number;
  currency: string | undefined;
  title?: string;
  /**
   * Left out, or not readable as a moment, it draws no line.
   */
  time?: string | number;
  /**
   * Without it there is no picture, as for records that aren't about an instrument.
   */
  avatarTicker?: string;
  color?: Paint;
  children?: ReactNode;
};

/** First the amount, as in the row that was pressed. */
export function CfdHistoryDetailsHeader({ amount, currency, title, time, avatarTicker, color, children }: HeaderProps) {
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  // Accepts what the record holds, text or number, and gives nothing usable for a time that is
  // missing, hence the check before it is formatted.
  const date = readMoment(time);
  return (
    <CoreView flexDirection="row" justifyContent="space-between" gap={6}>
      <CoreView flex={1} gap={5}>
        {Number.isNaN(amount) ? (
          <CoreText.Heading>-</CoreText.Heading>
        ) : (
          <CurrencyAmountV2WithBgnEurConversion
            type="Large"
            value={amount}
            currency={currency}
            precision={2}
            signDisplay="exceptZero"
            color={color ?? 'text1'}
            testID="record-amount"
          />
        )}
        {title && (
          <CoreText.ContentStrong plain lineHeight="compact">
            {title}
          </CoreText.ContentStrong>
        )}
        {date && (
          <CoreText.DescriptionRegular color="text2" lineHeight="compact">
            {formatDate(date)}
          </CoreText.DescriptionRegular>
        )}
        {children}
      </CoreView>
      {avatarTicker && <InstrumentAvatar ticker={avatarTicker} size={50} />}
    </CoreView>
  );
}

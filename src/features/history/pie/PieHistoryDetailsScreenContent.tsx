import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { useColors } from '@/core/ui/theme';
import { readMoment } from '@/core/util/calendarDate';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { type PieHistoryInstrumentRow, useGetPieHistoryDetails } from '../pieHistoryEndpoints';
import type { PieHistoryDetailsParams } from '../pieHistoryScreens';
import { HistoryDetailsSections } from '../records/HistoryDetails';
import { HistoryText, getHistoryText } from '../records/HistoryText';
import { PieHistorySkeletons } from './PieHistorySkeletons';

/** How much an event was about, and what each holding had of it. */
export function PieHistoryDetailsScreenContent({ pieId, event }: ScreenProps<PieHistoryDetailsParams>) {
  const t = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  const { data, error, isLoading, refresh } = useGetPieHistoryDetails({
    path: { pieId, eventId: event.id },
    query: { additionalDetailsType: event.type },
  });
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, gap: 15, paddingTop: 10 }}>
      <CoreView paddingHorizontal={20} gap={2}>
        {event.mainInfo && (
          <CoreText.Heading plain monospacedDigits lineHeight="compact" fontSize={36}>
            {getHistoryText(event.mainInfo, t)}
          </CoreText.Heading>
        )}
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {formatDate(readMoment(event.date) ?? NaN)}
        </CoreText.DescriptionLight>
      </CoreView>
      {!data && error?.statusCode === 404 ? (
        <EmptyState textKey="social.post.gone" />
      ) : error && !data ? (
        <Retry onRetry={refresh} isLoading={isLoading} />
      ) : (
        <CoreAnimations.FadeInOut flex={1} condition={!!data} FalseComponent={PieHistorySkeletons}>
          {data?.sections.map((section, index) =>
            section.type === 'INFO' ? (
              <HistoryDetailsSections key={index} sections={[{ ...section, footer: undefined }]} sourceUI="pie-history" />
            ) : (
              section.subsections.map(({ title, rows }, place) => (
                <CoreView key={`${index}-${place}`} paddingTop={20}>
                  {title && <HistoryText text={title} Text={CoreText.ContentTitle} marginHorizontal={20} marginBottom={5} />}
                  {rows.map((row) => (
                    <InstrumentRow key={row.id} row={row} />
                  ))}
                </CoreView>
              ))
            ),
          )}
        </CoreAnimations.FadeInOut>
      )}
    </CoreScrollView>
  );
}

function InstrumentRow({ row: { avatar, heading, subHeading, mainInfo, additionalInfo } }: { row: PieHistoryInstrumentRow }) {
  const { text2 } = useColors();
  return (
    <CoreRow gap={14} minHeight={72} paddingHorizontal={20} testID={`pie-event-holding-${avatar.ticker}`}>
      <InstrumentAvatar ticker={avatar.ticker} size={50} />
      <CoreView flex={1} gap={2}>
        <HistoryText text={heading} plain lineHeight="compact" numberOfLines={1} />
        {subHeading && (
          <HistoryText text={subHeading} Text={CoreText.DescriptionLight} color={text2} lineHeight="compact" numberOfLines={1} />
        )}
      </CoreView>
      <CoreView alignItems="flex-end" gap={2}>
        {mainInfo && <HistoryText text={mainInfo} Text={CoreText.ContentStrong} lineHeight="compact" monospacedDigits />}
        {additionalInfo && (
          <HistoryText text={additionalInfo} Text={CoreText.DescriptionLight} color={text2} lineHeight="compact" monospacedDigits />
        )}
      </CoreView>
    </CoreRow>
  );
}

import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { readCalendarDate } from '@/core/util/calendarDate';
import { writeOutCode } from '@/core/util/text';
import { type FinishedReport, useGetEquityHistoryExportedReports } from '../historyExportEndpoints';
import { getHistoryTypeLocalizationKey, recordTypeToHeadersCountMap } from '../historyRecords';
import { historyExportFinishedScreen } from './historyExportScreens';

const keyExtractor = ({ reportId }: FinishedReport) => String(reportId);

/** What was made before, the newest first. */
export function ExportedReportsTab() {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetEquityHistoryExportedReports({});
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  if (!data) return <Loader />;
  return (
    <CoreFlatList
      data={data.finishedReports}
      renderItem={({ item }) => <ReportItem report={item} />}
      keyExtractor={keyExtractor}
      onRefresh={refresh}
      refreshing={isLoading}
      ListEmptyComponent={<CentredPresentationView subtitle={t('history.export.no-files')} />}
    />
  );
}

function ReportItem({ report: { reportId, timeFrom, timeTo, dataIncluded, downloadLink, format } }: { report: FinishedReport }) {
  const t = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  // The days that the customer chose, wherever they are now.
  const formatDay = (day: string) => formatDate(readCalendarDate(day) ?? NaN);
  const flags = Object.keys(dataIncluded).filter((flag) => dataIncluded[flag]);
  const types = flags.map((flag) => flag.replace(/^include(.)/, (_, first: string) => first.toLowerCase()));
  const isAll = Object.values(dataIncluded).every(Boolean) && types.length >= Object.keys(recordTypeToHeadersCountMap).length;
  const names = types.map((type) => t([getHistoryTypeLocalizationKey(type)]) ?? writeOutCode(type));
  return (
    <ListItem.RightArrow
      title={t('history.export.report-period', { from: formatDay(timeFrom), to: formatDay(timeTo) })}
      description={isAll ? t('history.export.contents.everything') : names.join(', ')}
      leftIcon="doc"
      bottomSeparator
      onPress={historyExportFinishedScreen.useOpen({ url: downloadLink, format }, { strategy: 'modal' })}
      testID={`history-report-${reportId}`}
    />
  );
}

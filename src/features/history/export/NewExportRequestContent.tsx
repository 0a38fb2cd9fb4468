import { useReducer, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { showToast } from '@/core/ui/components/showToast';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { getToday } from '@/core/util/calendarDate';
import { useCustomerFact } from '@/core/util/customerFacts';
import { writeOutCode } from '@/core/util/text';
import { awaitBriefly } from '@/core/util/time';
import { useCustomerCountryOfResidence } from '@/store/customer/customer';
import { useFirstDay } from '../documents/PeriodRows';
import { DateRow } from '../filters/DateRow';
import {
  useGetEquityHistoryExportedReports,
  useGetEquityHistoryRecordTypes,
  useRequestEquityHistoryExport,
} from '../historyExportEndpoints';
import {
  formatHistoryPeriodDate,
  getExportHistoryTypeFromHistoryType,
  getHistoryTypeLocalizationKey,
  usualHistoryTypes,
} from '../historyRecords';
import { hasNewReport, noteRequested } from './exportedReports';
import { getExportPeriods } from './exportPeriods';
import { reportSettingsReducer } from './reportSettingsReducer';

export function NewExportRequestContent() {
  const t = useTranslate();
  const today = getToday();
  const first = useFirstDay();
  const periods = getExportPeriods(first, useCustomerCountryOfResidence());
  const [{ from, to }, setPeriod] = useState(periods[0]!);
  const types = useGetEquityHistoryRecordTypes({ query: { dealer: useCustomerFact('dealer') } }).data ?? usualHistoryTypes;
  const [ticked, dispatch] = useReducer(reportSettingsReducer, types, (all) => Object.fromEntries(all.map((type) => [type, true])));
  // What the service offers may come later than the form.
  const added = types.find((type) => ticked[type] === undefined);
  if (added !== undefined) dispatch({ type: 'toggle', payload: added });
  const { execute, isLoading } = useRequestEquityHistoryExport();
  const included = types.filter((type) => ticked[type]);
  const chosen = periods.find((period) => period.from === from && period.to === to);

  const request = async () => {
    if (included.length === 0) return showToast(t('history.export.choose-contents'));
    if (!ensureHasNetworkConnection()) return;
    const known = useGetEquityHistoryExportedReports.getData({});
    const result = await execute({
      body: {
        timeFrom: formatHistoryPeriodDate(from, 'start'),
        timeTo: formatHistoryPeriodDate(to, 'end'),
        reportFormat: 'CSV',
        dataIncluded: Object.fromEntries(types.map((type) => [getExportHistoryTypeFromHistoryType(type), !!ticked[type]])),
      },
    });
    const isUnknown = !result.ok && isOutcomeUnknown(result.error);
    if (!result.ok) {
      if (!isUnknown) result.error.handle();
    }
    // Where the files made so far couldn't be had, the form stays.
    else if (!useGetEquityHistoryExportedReports.getData({})) showToast(t('history.export.processing'));
    else noteRequested(result.data.reportId);
    // Also after a refusal: another device may have asked for one.
    await awaitBriefly(useGetEquityHistoryExportedReports.execute({}, { staleAfterMs: 0 }));
    if (isUnknown && !hasNewReport(known)) result.error.handle();
  };
  return (
    <CoreScrollView
      bottomActionsProps={{
        description: t('history.export.format'),
        primaryButton: {
          text: t('history.export.make'),
          loading: isLoading,
          faded: included.length === 0,
          onPress: request,
          testID: 'history-export-request-button',
        },
      }}
    >
      <GroupHeader title={t('history.export.period')} />
      <TagsHorizontalList
        tags={periods.map(({ id }) => ({ id, props: { text: t([`history.export.period.${id}`]) ?? id } }))}
        selectedTagId={chosen?.id}
        onTagPress={({ id }) => setPeriod(periods.find((period) => period.id === id)!)}
        testID="history-export-period"
      />
      <CoreView marginTop={10}>
        <DateRow
          title={t('history.export.from')}
          date={from}
          minDate={first}
          maxDate={to}
          onDateSelected={(date) => setPeriod({ id: '', from: date, to })}
          bottomSeparator
          testID="history-export-from"
        />
        <DateRow
          title={t('history.export.to')}
          date={to}
          minDate={from}
          maxDate={today}
          onDateSelected={(date) => setPeriod({ id: '', from, to: date })}
          testID="history-export-to"
        />
      </CoreView>
      <GroupHeader title={t('history.export.contents')} marginTop={10} />
      {types.map((type, index) => (
        <ReportSetting
          key={type}
          recordType={type}
          selected={!!ticked[type]}
          hasTopSeparator={index > 0}
          onPress={() => dispatch({ type: 'toggle', payload: type })}
        />
      ))}
    </CoreScrollView>
  );
}

type ReportSettingProps = { recordType: string; selected: boolean; hasTopSeparator: boolean; onPress: () => void };

const ReportSetting = ({ recordType, hasTopSeparator, ...props }: ReportSettingProps) => (
  <ListItem.Master
    title={useTranslate()([getHistoryTypeLocalizationKey(recordType)]) ?? writeOutCode(recordType)}
    checkbox
    topSeparator={hasTopSeparator}
    testID={`history-export-${recordType}`}
    {...props}
  />
);

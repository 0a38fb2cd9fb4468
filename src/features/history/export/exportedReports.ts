import { socketLayerEvents } from '@/core/socket/connection';
import { awaitBriefly } from '@/core/util/time';
import {
  type EquityHistoryExportReport,
  equityHistoryWsClient,
  isFinishedReport,
  useCancelExportEquityHistoryRequest,
  useGetEquityHistoryExportedReports,
} from '../historyExportEndpoints';

/** A report that is made shows at once; the list that is asked for then ends what an older answer on its way would bring back. */
export function followExports(): void {
  equityHistoryWsClient.subscribe('report-export-finished', async ({ payload: report }) => {
    useGetEquityHistoryExportedReports.updateData({}, (state) => addFinished(state, report));
    if (useGetEquityHistoryExportedReports.getData({})) await useGetEquityHistoryExportedReports.execute({}, { staleAfterMs: 0 });
  });
  // It may have been made while nobody could tell.
  socketLayerEvents.on('settled', () => {
    const isAwaited = useGetEquityHistoryExportedReports.getData({})?.processingReportId !== undefined;
    if (isAwaited) void useGetEquityHistoryExportedReports.execute({}, { staleAfterMs: 0 });
  });
}

type State = NonNullable<ReturnType<typeof useGetEquityHistoryExportedReports.getData>>;

export function addFinished(state: State, report: EquityHistoryExportReport): void {
  state.processingReportId = undefined;
  if (!isFinishedReport(report)) return;
  state.finishedReports = [report, ...state.finishedReports.filter(({ reportId }) => reportId !== report.reportId)];
}

/** Shows at once, whether or not the list can be read again. */
export const noteRequested = (reportId: number): void =>
  void useGetEquityHistoryExportedReports.updateData({}, (state) => {
    if (state.finishedReports.every((report) => report.reportId !== reportId)) state.processingReportId = reportId;
  });

/** The reports count up. */
export const getNewestFinished = (state: State | null) => (state ? (state.finishedReports[0]?.reportId ?? 0) : undefined);

/** Whether one is being made, or has been made since `known`: the socket may tell before the list does. */
export function hasNewReport(known: State | null): boolean {
  const now = useGetEquityHistoryExportedReports.getData({});
  return now?.processingReportId !== undefined || (getNewestFinished(now) ?? 0) > (getNewestFinished(known) ?? Infinity);
}

export async function cancelExport(): Promise<void> {
  const reportId = useGetEquityHistoryExportedReports.getData({})?.processingReportId;
  if (reportId === undefined) return;
  const result = await useCancelExportEquityHistoryRequest.execute({ path: { reportId } });
  if (result.ok) {
    useGetEquityHistoryExportedReports.updateData({}, (state) => void (state.processingReportId = undefined));
  } else {
    // Perhaps it has just been made, or only the answer was lost.
    await awaitBriefly(useGetEquityHistoryExportedReports.execute({}, { staleAfterMs: 0 }));
    if (useGetEquityHistoryExportedReports.getData({})?.processingReportId === reportId) result.error.handle();
  }
}

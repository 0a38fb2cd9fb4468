import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { sortHistoryTypes } from './historyRecords';

/** The kinds of records of an account. */
export const useGetEquityHistoryRecordTypes = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEquityHistoryRecordTypes',
      method: 'GET',
      path: '/rest/history/types',
      payload: { query: { dealer: z.string().optional() } },
      response: z.array(z.string()).overwrite(sortHistoryTypes),
    },
  },
});

export const EquityHistoryExportReportSchema = z.object({
  reportId: z.number(),
  timeFrom: z.string(),
  timeTo: z.string(),
  format: z.literal('CSV'),
  dataIncluded: z.record(z.string(), z.boolean()),
  downloadLink: z.string().nullish(),
  status: z.enum(['Processing', 'Finished']),
});
export type EquityHistoryExportReport = z.output<typeof EquityHistoryExportReportSchema>;
/** One whose file is there. */
export type FinishedReport = EquityHistoryExportReport & { downloadLink: string };

export const isFinishedReport = (report: EquityHistoryExportReport): report is FinishedReport =>
  report.status === 'Finished' && !!report.downloadLink;

export const useGetEquityHistoryExportedReports = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEquityHistoryExportedReports',
      method: 'GET',
      path: '/rest/v1/report-exports',
      response: z.array(EquityHistoryExportReportSchema).transform((reports) => ({
        /** The newest first. */
        finishedReports: reports.filter(isFinishedReport).toSorted((a, b) => b.reportId - a.reportId),
        processingReportId: reports.find(({ status }) => status === 'Processing')?.reportId,
      })),
    },
  },
});

export const useRequestEquityHistoryExport = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'requestEquityHistoryExport',
      method: 'POST',
      path: '/rest/v1/report-exports',
      payload: {
        body: z.object({
          timeFrom: z.string(),
          timeTo: z.string(),
          reportFormat: z.literal('CSV'),
          dataIncluded: z.record(z.string(), z.boolean()),
        }),
      },
      response: z.object({ reportId: z.number() }),
    },
  },
});

export const useCancelExportEquityHistoryRequest = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelExportEquityHistoryRequest',
      method: 'DELETE',
      path: '/rest/v1/report-exports/:reportId',
      payload: { path: { reportId: z.number() } },
    },
    options: { isIdempotent: true },
  },
});

export const equityHistoryWsClient = createDirectClient({
  events: { incoming: { 'report-export-finished': { schema: EquityHistoryExportReportSchema } } },
});

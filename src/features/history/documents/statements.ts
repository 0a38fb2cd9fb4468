import { getBaseUrlOfAccount } from '@/core/api/apiConfiguration';
import { openDocument } from '@/core/documents/openDocument';
import { openPdfPreview } from '@/core/documents/openPdfPreview';
import type { CalendarDate } from '@/core/util/calendarDate';
import { isUrlToPdfFile } from '@/core/util/urls';

/** The service makes them when they are asked for, each at an address of its own. */
const paths = {
  CONFIRMATION_OF_HOLDINGS: '/rest/document-central/v1/confirmation-of-holdings/confirmation.pdf',
  TRANSACTIONS_STATEMENT: '/rest/document-central/v1/transactions-statement/transactions.pdf',
  MONTHLY_STATEMENT: '/rest/document-central/v1/monthly-statement/statement.pdf',
};

type Period = { from?: CalendarDate; to?: CalendarDate };
type Paper = { title: string; fileName: string; period: Period };

/** One that isn't ready yet says so; what was chosen stays, and another press asks again. */
export function openStatementAt(address: string, { title, fileName, period: { from, to } }: Paper) {
  const url = new URL(address.startsWith('/') ? `${getBaseUrlOfAccount()}${address}` : address);
  if (from) url.searchParams.set('from', from);
  if (to) url.searchParams.set('to', to);
  if (!isUrlToPdfFile(url.href)) return openDocument({ type: 'webview', url: url.href, title });
  return openPdfPreview({ url: url.href, title, fileName, async: true });
}

export const openStatement = (kind: keyof typeof paths, paper: Paper) => openStatementAt(paths[kind], paper);

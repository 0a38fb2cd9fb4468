import { getBaseUrlOfAccount } from '@/core/api/apiConfiguration';
import { openPdfPreview } from '@/core/documents/openPdfPreview';
import type { CalendarDate } from '@/core/util/calendarDate';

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
  const url = new URL(address, getBaseUrlOfAccount());
  if (from) url.searchParams.set('from', from);
  if (to) url.searchParams.set('to', to);
  return openPdfPreview({ url: url.href, title, fileName, async: true });
}

export const openStatement = (kind: keyof typeof paths, paper: Paper) => openStatementAt(`${getBaseUrlOfAccount()}${paths[kind]}`, paper);

/*
 * Opens document screens as modals for links. Each handler first brings the customer to a fitting
 * account and stops if that doesn't succeed, so no screen opens over the wrong one.
 */
import { call } from '@/core/centralStore/effects';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import {
  DocumentCentralMainCategory,
  documentCentralListScreen,
  documentCentralOnDemandTabScreen,
  useGetDocumentCentralSubcategories,
} from '@/features/history/documentCentral';
import { documentCentralScreen } from '@/features/history/documentCentralScreen';
import { getCustomerAccount } from '@/store/customer/customer';
import { switchAccount } from '@/store/session/switchAccount';
import { leavePractice } from './accountLinks';

const modal = { strategy: 'modal' } as const;

/** Practice accounts have no documents. */
export function* handleDocumentCentralUrl(tab: 'document-central-main-tab' | 'monthly-statements-tab') {
  // This is also false when there is no current account or the accounts couldn't be read.
  if (!(yield* leavePractice())) return;
  if (tab === 'monthly-statements-tab') yield* call(documentCentralOnDemandTabScreen.open, { tabName: 'MONTHLY_STATEMENT' }, modal);
  else yield* call(documentCentralScreen.open, {}, modal);
}

export function* handleSippDocumentsUrl() {
  const current = getCustomerAccount();
  // Having no current account counts as being elsewhere, so the switch is tried then too.
  if (current?.type !== 'LIVE' || current.tradingType !== 'SIPP') {
    const config = { type: 'by-trading-type', tradingType: 'SIPP', subSystem: 'LIVE', sourceUI: 'deep-link' } as const;
    if (!(yield* call(switchAccount, config))) return;
  }
  // The list screen needs the category's id, which is looked up here by name. It comes after the
  // switch, so that it is asked for in the new account.
  const categories = yield* call(() =>
    coverWhileSlow(useGetDocumentCentralSubcategories.execute({ path: { categoryId: DocumentCentralMainCategory } })),
  );
  if (!categories.ok) return categories.error.handle();
  const category = categories.data?.find(({ name }) => name === 'SIPP_DOCUMENTS');
  if (category) yield* call(documentCentralListScreen.open, { tabName: category.name, categoryId: category.id }, modal);
  // Nothing was sent yet.
  else yield* call(documentCentralScreen.open, {}, modal);
}

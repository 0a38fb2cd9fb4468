import { call } from '@/core/centralStore/effects';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import {
  DocumentCentralMainCategory,
  documentCentralListScreen,
  documentCentralOnDemandTabScreen,
  documentCentralScreen,
  useGetDocumentCentralSubcategories,
} from '@/features/history/documentCentral';
import { getCustomerAccount } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { switchAccount } from '@/store/session/switchAccount';

const modal = { strategy: 'modal' } as const;

/** Practice accounts have no documents: they open in a real-money account, of the same kind when there is one. */
export function* handleDocumentCentralUrl(tab: 'document-central-main-tab' | 'monthly-statements-tab') {
  const current = getCustomerAccount();
  if (!current) return;
  if (current.type === 'DEMO') {
    const accounts = yield* call(() => coverWhileSlow(retrieveCustomerAccounts()));
    if (!accounts.ok) return accounts.error.handle();
    const types = accounts.data?.LIVE.map(({ tradingType }) => tradingType) ?? [];
    const tradingType = types.includes(current.tradingType) ? current.tradingType : (types[0] ?? current.tradingType);
    const config = { type: 'by-trading-type', tradingType, subSystem: 'LIVE', sourceUI: 'deep-link' } as const;
    if (!(yield* call(switchAccount, config))) return;
  }
  if (tab === 'monthly-statements-tab') yield* call(documentCentralOnDemandTabScreen.open, { tabName: 'MONTHLY_STATEMENT' }, modal);
  else yield* call(documentCentralScreen.open, {}, modal);
}

export function* handleSippDocumentsUrl() {
  const current = getCustomerAccount();
  if (current?.type !== 'LIVE' || current.tradingType !== 'SIPP') {
    const config = { type: 'by-trading-type', tradingType: 'SIPP', subSystem: 'LIVE', sourceUI: 'deep-link' } as const;
    if (!(yield* call(switchAccount, config))) return;
  }
  const categories = yield* call(() =>
    coverWhileSlow(useGetDocumentCentralSubcategories.execute({ path: { categoryId: DocumentCentralMainCategory } })),
  );
  if (!categories.ok) return categories.error.handle();
  const category = categories.data?.find(({ name }) => name === 'SIPP_DOCUMENTS');
  if (category) yield* call(documentCentralListScreen.open, { tabName: category.name, categoryId: category.id }, modal);
  // Nothing was sent yet.
  else yield* call(documentCentralScreen.open, {}, modal);
}

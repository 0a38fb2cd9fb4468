import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { loadersSlice, prepareFlowStepLoader, withLoader } from '@/core/centralStore/loaders';
import type { AccountSetupCoolingOffVideoConfigurations, AccountSetupRejectReason } from '@/core/schemas/accountSetup';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import type { Country } from '@/core/schemas/countries';
import { createCustomerStore } from '@/core/util/stores';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import { assertIsFlow, flowsSlice, getFlow } from '@/features/flows/flowsSlice';
import { type AppropriatenessData, useGetAppropriatenessTestDataEndpoint } from './appropriatenessTest';
import { fetchCoolingOff, setSetupDeadline } from './cooling-off/coolingOff';
import { getCddRecheckDetails } from './setupEndpoints';

declare module '@/features/flows/flowState' {
  interface FlowRecords {
    countries: Readonly<Record<string, Country>>;
    appropriatenessData: AppropriatenessData;
  }
}

// What the steps need of the service. The open flow keeps it until it closes; what can't be fetched is thrown.

const actions = flowsSlice.actions;

/** The driver turns it off, once the step is prepared. */
const startPreparing = () => dispatch(loadersSlice.actions.startLoading(prepareFlowStepLoader));

function getAccountSetup() {
  const state = getReduxState(getFlow);
  assertIsFlow(state, 'account-setup');
  return state;
}

/** Also for identity verification. */
export async function fetchOrReuseCountries(): Promise<Readonly<Record<string, Country>>> {
  const state = getReduxState(getFlow);
  const isKept = state.flow === 'account-setup' || state.flow === 'identity-verification';
  const known = isKept ? state.customFlowData.external.countries : undefined;
  if (known) return known;
  startPreparing();
  const countries = await useGetCountries.execute({}, { staleAfterMs: 0 });
  if (!countries.ok) throw countries.error;
  dispatch(actions.accountSetupSetCountries(countries.data));
  return countries.data;
}

export async function accountSetupFetchOrReuseAppropriatenessData(): Promise<AppropriatenessData> {
  const { customFlowData, customFlowSaveableData } = getAccountSetup();
  const known = customFlowData.external.appropriatenessData;
  if (known) return known;
  startPreparing();
  const data = await useGetAppropriatenessTestDataEndpoint.execute(
    { query: { accountSetupMode: customFlowSaveableData.mode }, headers: {} },
    { staleAfterMs: 0 },
  );
  if (!data.ok) throw data.error;
  dispatch(actions.accountSetupSetAppropriatenessData(data.data));
  // Each fetch draws other questions: the answers that are kept belong to the first draw.
  if (!customFlowSaveableData.cfdQuestionPool) dispatch(actions.accountSetupSetCfdQuestionPool(data.data.cfdQuestionPool));
  return data.data;
}

/** What keeps the customer from going on, as the service has just said. */
export function setCoolingOff({
  coolingOffDeadline,
  reason,
  videos,
}: {
  coolingOffDeadline?: string | null;
  reason?: AccountSetupRejectReason;
  videos?: AccountSetupCoolingOffVideoConfigurations | null;
}): void {
  const isTest = reason === 'APPROPRIATENESS_TEST_FAILED' || reason === 'KNOWLEDGE_TEST_FAILED';
  setSetupDeadline({ coolingOffDeadline, videos });
  dispatch(actions.accountSetupSetCfdCoolingOffDeadline(coolingOffDeadline ?? null));
  dispatch(actions.accountSetupSetCoolingOffReason(reason ?? null));
  dispatch(actions.accountSetupSetCoolOffVideoConfigurations((isTest && videos) || null));
}

/** Videos that the customer has watched to the end since they last failed, in case the service hasn't heard of one. */
export const useWatchedStore = createCustomerStore<{ videoIds: readonly string[] }>(() => ({ videoIds: [] }));

/** Asked anew each time: neither a clock nor a request that failed ends a cooling-off. */
export async function accountSetupFetchOrReuseCoolingOffConfiguration(): Promise<{
  coolingOffDeadline: string;
  videos?: AccountSetupCoolingOffVideoConfigurations | null;
} | null> {
  const { tradingType } = getAccountSetup().customFlowSaveableData.modeParams;
  const context = await withLoader(prepareFlowStepLoader, () => fetchCoolingOff(tradingType));
  if (!context) {
    useWatchedStore.setState({ videoIds: [] });
    dispatch(actions.accountSetupSetCfdCoolingOffDeadline(null));
    return null;
  }
  setCoolingOff(context);
  return { coolingOffDeadline: context.coolingOffDeadline, videos: context.videos };
}

/** What is on record of a customer whose due diligence is repeated. */
export async function fetchCddRecheckData(): Promise<CddRecheckDetails> {
  const known = getAccountSetup().customFlowData.external.cddRecheckDetails;
  if (known) return known;
  const details = await getCddRecheckDetails.execute({});
  if (!details.ok) throw details.error;
  dispatch(actions.accountSetupSetCddRecheckDetails(details.data));
  return details.data;
}

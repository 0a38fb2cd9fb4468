import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getMaxInstrumentsPerPie } from '@/features/instruments/pieCreationLimits';
import { getIsInstrumentEligibleForPies } from '@/features/instruments/pieEligibility';
import { getMayInstrumentBeBought } from '@/features/instruments/viewOnly';
import {
  ChoosePieTypeToCreateScreenId,
  CopyInstitutionalPieScreenId,
  CreateCustomPieScreenId,
  StartInvestingWithPiesScreenId,
} from '@/features/pies/createPieScreenIds';
import { ensureAccountCanHoldPies } from '@/features/pies/ensureAccountCanHoldPies';
import { useGetInstitutionalPie, useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import { navigateToPie } from '@/features/pies/navigateToPie';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';
import { ensureIsCustomerReadyToDeposit } from '@/store/onboarding/readyToTrade';
import { choosePieTypeToCreateScreen } from '../choose-pie-type/choosePieTypeToCreateScreen';
import { createCustomPieScreen } from '../choose-pie-type/createCustomPieScreen';
import { copyInstitutionalPieOverviewScreen } from '../copy-ready-made/copyInstitutionalPieOverviewScreen';
import { startCopyingSocialPie } from '../copy-social/startCopyingSocialPie';
import { CreatePieStateManagerActions, getCreatePieStateManagerValue } from '../createPieState';
import type { CreatePieFlowOptions, CreatePieMode, CreatePieNavigationOptions } from '../openCreatePieFlow';
import { ensureCustomerHasAcceptedInstitutionalPiesDisclaimer } from '../ready-made/institutionalPiesDisclaimer';
import { startInvestingWithPiesScreen } from '../start-investing/startInvestingWithPiesScreen';
import { pickTickers } from '../targetShares';
import { runCreatePieFlow, waitForCreatedPie } from './createPieFlow';
import { CreatePieActions } from './createPieStore';

const { setMainScreen, setRootScreen, setSourceUI, setDisableDepositingThroughTheFlow, setShouldResetInstitutionalEndpointsData } =
  CreatePieStateManagerActions;

const refusals: Record<CreatePieMode, 'create' | 'copy' | 'view'> = {
  'create-custom-pie': 'create',
  'choose-pie-type': 'create',
  'copy-institutional-pie': 'copy',
  'copy-social-pie': 'copy',
  'start-investing-with-pies': 'copy',
  'overview-and-copy-social-pie': 'view',
};

export function ensureOnlyOneCreatePieFlowIsInProgress(mode: CreatePieMode): boolean {
  if (getCreatePieStateManagerValue('mainScreen') === undefined) return true;
  showAlert({ title: translate(`pies.cant-${refusals[mode]}-pie-modal.title`), buttons: [{ text: translate('social.label.ok') }] });
  return false;
}

/** Every way to a new pie begins here. Answers whether the first screen was shown. */
export async function openCreatePie(options: CreatePieFlowOptions): Promise<boolean> {
  const { mode, sourceUI = 'unknown' } = options;
  if (!mode || !ensureAccountCanHoldPies() || !ensureIsCustomerReadyToDeposit('pies')) return false;
  if (!ensureOnlyOneCreatePieFlowIsInProgress(mode)) return false;
  // Whoever only looks at one is told once they copy it.
  if (refusals[mode] !== 'view' && !(await continuePress(ensureAccountHasUnrestrictedTrading()))) return false;
  return runCreatePieFlow(() => {
    setSourceUI(sourceUI);
    return starts[mode](options);
  });
}

export async function openCreateAndNavigateToPie(
  options: CreatePieFlowOptions,
  { pieNavigation = 'portfolio' }: CreatePieNavigationOptions = {},
): Promise<boolean> {
  const isStarted = await openCreatePie(options);
  if (isStarted && pieNavigation === 'portfolio') void showPieOnceCreated();
  return isStarted;
}

async function showPieOnceCreated(): Promise<void> {
  const pieId = await waitForCreatedPie();
  if (pieId !== undefined) await navigateToPie({ pieId, sourceUI: 'create-pie', shouldSelectInitialTab: true });
}

/** Shows that something is coming, should the first screen take a while. */
async function open(openScreen: () => Promise<{ ok: boolean }>): Promise<boolean> {
  const stopLoader = startGlobalLoaderDebounced('with-mask', 300);
  try {
    return (await openScreen()).ok;
  } finally {
    stopLoader();
  }
}

/** Lists and pages also show what only other accounts may hold, or what isn't sold in fractions. */
function getCanBeHeld(ticker: string): boolean {
  const instrument = getInstrument(ticker);
  return !instrument || (getMayInstrumentBeBought(instrument) && getIsInstrumentEligibleForPies(instrument));
}

const starts: Record<CreatePieMode, (options: CreatePieFlowOptions) => Promise<boolean>> = {
  'start-investing-with-pies'({ disableDepositingThroughTheFlow = false }) {
    setMainScreen(StartInvestingWithPiesScreenId);
    setDisableDepositingThroughTheFlow(disableDepositingThroughTheFlow);
    return open(() => startInvestingWithPiesScreen.open());
  },

  async 'choose-pie-type'({ initialTab }) {
    if (!(await ensureCustomerHasAcceptedInstitutionalPiesDisclaimer())) return false;
    setMainScreen(ChoosePieTypeToCreateScreenId);
    setRootScreen(ChoosePieTypeToCreateScreenId);
    return open(() => choosePieTypeToCreateScreen.open({ initialTab }, { strategy: 'modal' }));
  },

  async 'copy-institutional-pie'({ institutionalPieGroup, overrideInstitutionalPie: override }) {
    if (!(await ensureCustomerHasAcceptedInstitutionalPiesDisclaimer())) return false;
    return open(async () => {
      CreatePieActions.setInstitutionalPieGroup(override ? await overrideInstitutionalPieData(override) : institutionalPieGroup);
      setMainScreen(CopyInstitutionalPieScreenId.overview);
      setShouldResetInstitutionalEndpointsData(override !== undefined);
      return copyInstitutionalPieOverviewScreen.open();
    });
  },

  'copy-social-pie': startCopyingSocialPie,
  'overview-and-copy-social-pie': startCopyingSocialPie,

  async 'create-custom-pie'({ initialTickers = [] }) {
    const most = getMaxInstrumentsPerPie();
    const tickers = initialTickers.filter(getCanBeHeld);
    const leftOut = initialTickers.filter((ticker) => !tickers.includes(ticker));
    if (initialTickers.length > 0 && tickers.length === 0) {
      showAlert({ title: translate('AutoInvest.create.selectedInstruments.nonTradableInstrument') });
      return false;
    }
    CreatePieActions.setCustomPieSlices(pickTickers([], tickers.slice(0, most)));
    setMainScreen(CreateCustomPieScreenId);
    const isOpen = await open(() => createCustomPieScreen.open({}, { strategy: 'modal' }));
    // A watchlist may be longer.
    if (isOpen && tickers.length > most)
      showAlert({ title: translate('AutoInvest.create.selectedInstruments.limitReached', { count: String(most) }) });
    if (isOpen && leftOut.length > 0) {
      const names = leftOut.map((ticker) => getInstrument(ticker)?.fullName).join(', ');
      showAlert({ title: translate('create-pie.left-out.title'), message: translate('create-pie.left-out.message', { names }) });
    }
    return isOpen;
  },
};

/** Lets the given version stand in for the service's, until the flow has ended. */
async function overrideInstitutionalPieData(pie: InstitutionalPie): Promise<{ id: number; selectedPieId: number }> {
  const { groupId: id, groupName, brandName, providerName } = pie;
  const payload = { path: { groupId: id }, query: {} };
  const result = await useGetInstitutionalPieGroup.execute(payload);
  const group = result.ok && result.data ? result.data : { id, groupName, brandName, providerName, pieVariants: [] };
  const { pieVariants } = group;
  const isKnown = pieVariants.some((variant) => variant.id === pie.id);
  useGetInstitutionalPieGroup.setData(payload, {
    ...group,
    defaultPieId: pie.id,
    pieVariants: isKnown
      ? pieVariants.map((variant) => (variant.id === pie.id ? pie : variant))
      : pieVariants.length > 1
        ? [...pieVariants, pie].toSorted((a, b) => a.id - b.id)
        : [pie],
  });
  if (result.ok) useGetInstitutionalPie.setData({ path: { pieId: pie.id }, query: {} }, pie);
  return { id, selectedPieId: pie.id };
}

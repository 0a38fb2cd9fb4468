/*
 * Registers the screens for setting up round-ups and for looking at what they invested. An
 * optional onboarding, the settings, the terms and a success page form one stack of steps, and the
 * dashboard can lead into the same steps. Contents are imported when needed, so other code can
 * import these screens to open them without loading the pages. The settings screens check in
 * onWillOpen whether they may open at all.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { getCardsScreenIds } from '../../dashboard/cardsScreenIds';
import type { RoundUpsSettings, RoundUpsTarget } from '../../roundUpsEndpoints';

/**
 * Tells the success pages whether round-ups were switched on or only changed.
 */
export type SaveMode = 'enable' | 'edit';
/**
 * With a selectedTarget the page opens with that pie or instrument already chosen; without one the
 * customer picks it there.
 */
export type SettingsParams = { selectedTarget?: RoundUpsTarget; sourceUI: string };

/** What follows one another while they are set up. */
const stepIds = [
  'spareChangeInvestingSettings',
  'cashbackInvestingSettings',
  'spareChangeInvestingTerms',
  'spareChangeInvestingSuccess',
  'cashbackInvestingSuccess',
];
/** A stack begins with the first. */
const linkSteps = (leading: string) => LayoutPresets.SingleColumn([leading, ...stepIds.filter((id) => id !== leading)]);

/**
 * One import for both types, as their contents are in the same module. The same goes for the
 * settings and success pages.
 */
const loadOnboarding = () => import('./RoundUpsOnboardingScreenContents');
const loadSettings = () => import('./RoundUpsSettingsScreenContents');

/**
 * Its id isn't among the steps, so the stack is this one followed by all five.
 */
export const spareChangeInvestingOnboardingScreen = registerScreen<SettingsParams>({
  id: 'spareChangeInvestingOnboarding',
  header: { getLabel: (translate) => translate('cards.round-ups.spare-change') },
  layouts: linkSteps('spareChangeInvestingOnboarding'),
  content: lazy(() => loadOnboarding().then((module) => module.SpareChangeInvestingOnboardingScreenContent)),
});

export const cashbackInvestingOnboardingScreen = registerScreen<SettingsParams>({
  id: 'cashbackInvestingOnboarding',
  header: { getLabel: (translate) => translate('cards.round-ups.cashback') },
  layouts: linkSteps('cashbackInvestingOnboarding'),
  content: lazy(() => loadOnboarding().then((module) => module.CashbackInvestingOnboardingScreenContent)),
});

/**
 * This id is one of the steps. It is moved to the front and not repeated, so the stack has five
 * ids, not six.
 */
export const spareChangeInvestingSettingsScreen = registerScreen<SettingsParams>({
  id: 'spareChangeInvestingSettings',
  header: { getTitle: (translate) => translate('cards.round-ups.spare-change') },
  layouts: linkSteps('spareChangeInvestingSettings'),
  content: lazy(() => loadSettings().then((module) => module.SpareChangeInvestingSettingsScreenContent)),
  // Runs before the page is shown, and an answer with continue false keeps it closed.
  async onWillOpen() {
    const { ensureCanBeInvested, loadRoundUpsTerms } = await import('./loadRoundUpsTerms');
    const isReady = await loadRoundUpsTerms();
    // The order counts: if the terms or settings couldn't be read, their error has been handled
    // and that answer is passed on, without a second message about trading. Only after that is it
    // checked whether the customer may buy.
    return isReady.continue ? ensureCanBeInvested('SPARE_CHANGE') : isReady;
  },
});

export const cashbackInvestingSettingsScreen = registerScreen<SettingsParams>({
  id: 'cashbackInvestingSettings',
  header: { getTitle: (translate) => translate('cards.round-ups.cashback') },
  layouts: linkSteps('cashbackInvestingSettings'),
  content: lazy(() => loadSettings().then((module) => module.CashbackInvestingSettingsScreenContent)),
  // Cashback loads no terms beforehand. What remains is the check that lets settings already on be
  // opened, and asks for unrestricted trading otherwise.
  onWillOpen: async () => (await import('./loadRoundUpsTerms')).ensureCanBeInvested('CASHBACK'),
});

/** Exactly one of its functions is called, once. */
export const spareChangeInvestingTermsScreen = registerScreen<{ type: RoundUpsSettingsType; onAccept: () => void; onClose: () => void }>({
  id: 'spareChangeInvestingTerms',
  header: { getTitle: (translate) => translate('cards.round-ups.terms.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./RoundUpsTermsScreenContent').then((module) => module.RoundUpsTermsScreenContent)),
});

const loadSuccess = () => import('./RoundUpsSuccessScreenContents');

/**
 * The multiplier is needed for the text, such as 5 times the change. The cashback page has no such
 * number and takes none.
 */
export const spareChangeInvestingSuccessScreen = registerScreen<{ pieId: number; mode: SaveMode; multiplier: number }>({
  id: 'spareChangeInvestingSuccess',
  header: { getLabel: (translate) => translate('cards.round-ups.spare-change') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => loadSuccess().then((module) => module.SpareChangeInvestingSuccessScreenContent)),
});

export const cashbackInvestingSuccessScreen = registerScreen<{ pieId: number; mode: SaveMode }>({
  id: 'cashbackInvestingSuccess',
  header: { getLabel: (translate) => translate('cards.round-ups.cashback') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => loadSuccess().then((module) => module.CashbackInvestingSuccessScreenContent)),
});

/**
 * Takes the settings themselves and not just their id, so the title can be chosen at once from
 * their type.
 */
export type DashboardParams = { sourceUI: string; roundUpsSettings: RoundUpsSettings };

/** Where they go, and what has come of them. */
export const roundUpsDashboardScreen = registerScreen<DashboardParams>({
  id: 'roundUpsDashboard',
  header: {
    // Anything other than SPARE_CHANGE gets the cashback title, so a further type would need a
    // case of its own here.
    getTitle: (translate, { roundUpsSettings: { type } }) =>
      type === 'SPARE_CHANGE' ? translate('cards.round-ups.spare-change') : translate('cards.round-ups.cashback'),
  },
  layouts: LayoutPresets.SingleColumn([
    ...getCardsScreenIds({ withLeading: 'roundUpsDashboard' }),
    ...stepIds,
    'spareChangeInvestingTransactions',
    'spareChangeInvestingTransactionDetails',
  ]),
  content: lazy(() => import('./RoundUpsDashboardScreenContent').then((module) => module.RoundUpsDashboardScreenContent)),
});

/**
 * The id decides which investments are listed. The type isn't used for that: it is passed down to
 * the rows, which hand it to the details screen.
 */
export const spareChangeInvestingTransactionsScreen = registerScreen<{ settingsId: number; type: RoundUpsSettingsType }>({
  id: 'spareChangeInvestingTransactions',
  header: { getTitle: (translate) => translate('cards.round-ups.investments') },
  layouts: LayoutPresets.SingleColumn(['spareChangeInvestingTransactionDetails']),
  content: lazy(() => import('./RoundUpsTransactionsScreenContent').then((module) => module.RoundUpsTransactionsScreenContent)),
});

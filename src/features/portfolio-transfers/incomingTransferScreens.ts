/*
 * Registers the screens and the two flyouts that lead through a new incoming transfer.
 * Registration happens when the module is imported, while each content sits behind a lazy import
 * and loads apart from it. The intro, the brokers and the search bring layouts that name the
 * screens belonging with them; the other steps rely on being named in those lists by id. Little
 * travels in params: the queue, the form and an accepted disclaimer do, while the store in
 * incomingTransferFlow has room for the customer's answers.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { ScrolledTitle } from '@/core/ui/pages/pageTitle';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import type { SearchScreenParams } from '@/features/search/searchParams';
import {
  IncomingPortfolioTransferInstrumentWithoutAddScreenIds,
  IncomingPortfolioTransferWithoutIntroScreenIds,
} from './incomingTransferFlow';
import type { PortfolioTransferQueue } from './transferRecords';

// The steps of a new transfer, from the intro to the signature

export const incomingPortfolioTransferIntroScreen = registerScreen<{ sourceUI: string }>({
  id: 'incomingPortfolioTransferIntro',
  header: { getLabel: (translate) => translate('portfolio-transfer.incoming.intro.title') },
  layouts: LayoutPresets.SingleColumn(IncomingPortfolioTransferWithoutIntroScreenIds),
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferIntroScreenContent').then((module) => module.IncomingPortfolioTransferIntroScreenContent),
  ),
});

/** A pension takes more care: what the customer gives up by moving it. */
export const incomingPortfolioTransferSippConfirmationFlyout = registerFlyout<{ onContinue: () => void }>({
  id: 'incomingPortfolioTransferSippConfirmation',
  // Logged on opening, so the event also counts customers who close the flyout without going on.
  onDidOpen: () => AmplitudeLogger.logEvent('incoming-portfolio-transfer-confirmation'),
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferSippConfirmationFlyoutContent').then(
      (module) => module.IncomingPortfolioTransferSippConfirmationFlyoutContent,
    ),
  ),
});

/** Some brokers move nothing unless their customer has asked them, too. */
export const incomingPortfolioTransferRequestRequiredFlyout = registerFlyout<{ onConfirm: () => void }>({
  id: 'incomingPortfolioTransferRequestRequired',
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferRequestRequiredFlyoutContent').then(
      (module) => module.IncomingPortfolioTransferRequestRequiredFlyoutContent,
    ),
  ),
});

/**
 * Its layout takes the shared list without the first entry, which is this screen itself: of ten
 * ids, nine remain, from the account info to the submitted screen. The slice goes by position, so
 * the brokers have to stay first in that list. Unlike at the intro, sourceUI may be left out here.
 */
export const incomingPortfolioTransferBrokersScreen = registerScreen<{ sourceUI?: string }>({
  id: 'incomingPortfolioTransferBrokers',
  header: { getTitle: (translate) => translate('portfolio-transfer.incoming.brokers.title'), TitleComponent: ScrolledTitle },
  layouts: LayoutPresets.SingleColumn(IncomingPortfolioTransferWithoutIntroScreenIds.slice(1)),
  content: lazy(() =>
    import('./brokers/IncomingPortfolioTransferBrokersScreenContent').then(
      (module) => module.IncomingPortfolioTransferBrokersScreenContent,
    ),
  ),
});

/**
 * The id has to match its entry in IncomingPortfolioTransferWithoutIntroScreenIds, from which the
 * layouts of the intro and the brokers are built. That list holds plain strings, so renaming the
 * screen here alone raises no type error there.
 */
export const incomingPortfolioTransferAccountInfoScreen = registerScreen({
  id: 'incomingPortfolioTransferAccountInfo',
  header: { getTitle: (translate) => translate('portfolio-transfer.incoming.account.title'), TitleComponent: ScrolledTitle },
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferAccountInfoScreenContent').then(
      (module) => module.IncomingPortfolioTransferAccountInfoScreenContent,
    ),
  ),
});

/**
 * Takes no params. The category, the road and the subscriptions of an ISA have their place in the
 * flow store, where a change of category also clears the road and the sort code.
 */
export const incomingPortfolioTransferIsaDetailsScreen = registerScreen({
  id: 'incomingPortfolioTransferIsaDetails',
  header: { getTitle: (translate) => translate('portfolio-transfer.incoming.isa.title'), TitleComponent: ScrolledTitle },
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferIsaDetailsScreenContent').then(
      (module) => module.IncomingPortfolioTransferIsaDetailsScreenContent,
    ),
  ),
});

/**
 * The pension's counterpart of the ISA step. In the store, updateSippDetails drops earlier details
 * once the road changes: with IN_SPECIE and a requestedAmount of 500, a switch to CASH leaves
 * nothing but the new transferType.
 */
export const incomingPortfolioTransferSippDetailsScreen = registerScreen({
  id: 'incomingPortfolioTransferSippDetails',
  header: { getTitle: (translate) => translate('label.transfer-details'), TitleComponent: ScrolledTitle },
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferSippDetailsScreenContent').then(
      (module) => module.IncomingPortfolioTransferSippDetailsScreenContent,
    ),
  ),
});

/**
 * The defaults cover the queue alone, with position 1000 and 10 estimated days; the disclaimer
 * flag has none.
 */
export const incomingPortfolioTransferQueueDisclaimerScreen = registerScreen<{
  queue: PortfolioTransferQueue;
  /**
   * May be undefined here, whereas the form review requires a boolean, so a caller that passes it
   * on has to settle the missing case.
   */
  isaCashTransferSellSharesDisclaimerAccepted?: boolean;
}>({
  id: 'incomingPortfolioTransferQueueDisclaimer',
  header: { getLabel: (translate) => translate('portfolio-transfer.incoming.queue.label') },
  defaultParams: { queue: { position: 1000, estimatedDays: 10 } },
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferQueueDisclaimerScreenContent').then(
      (module) => module.IncomingPortfolioTransferQueueDisclaimerScreenContent,
    ),
  ),
});

/**
 * This step and the next come from one module, sippCashSteps, so loading either brings the code of
 * both.
 */
export const incomingPortfolioTransferSippAnyUninvestedCashScreen = registerScreen({
  id: 'incomingPortfolioTransferSippAnyUninvestedCash',
  header: { getLabel: (translate) => translate('portfolio-transfer.incoming.sipp.cash.title') },
  content: lazy(() =>
    import('./incoming/sippCashSteps').then((module) => module.IncomingPortfolioTransferSippAnyUninvestedCashScreenContent),
  ),
});
export const incomingPortfolioTransferSippCashAmountScreen = registerScreen({
  id: 'incomingPortfolioTransferSippCashAmount',
  header: { getTitle: (translate) => translate('portfolio-transfer.incoming.sipp.cash-amount.title'), TitleComponent: ScrolledTitle },
  content: lazy(() => import('./incoming/sippCashSteps').then((module) => module.IncomingPortfolioTransferSippCashAmountScreenContent)),
});

/**
 * The search and the instrument details that go with this step aren't in the shared list of steps;
 * they have lists of their own in incomingTransferFlow.
 */
export const incomingPortfolioTransferInstrumentsScreen = registerScreen({
  id: 'incomingPortfolioTransferInstruments',
  header: { getTitle: (translate) => translate('portfolio-transfer.incoming.instruments.title'), TitleComponent: ScrolledTitle },
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferInstrumentsScreenContent').then(
      (module) => module.IncomingPortfolioTransferInstrumentsScreenContent,
    ),
  ),
});

/** The search, in which a pick is asked how much of it there is. */
export const incomingPortfolioTransferAddInstrumentScreen = registerScreen<SearchScreenParams>({
  id: 'incomingPortfolioTransferAddInstrument',
  header: {
    // The title component is lazy like the content, so registering this screen doesn't load the
    // search feature. SearchScreenParams is a type import and leaves nothing behind at run time.
    getLabel: (translate) => translate('portfolio-transfer.incoming.add-asset.title'),
    textAlignment: 'left',
    TitleComponent: lazy(() => import('@/features/search/SearchScreenHeaderTitle').then((module) => module.SearchScreenTitleComponent)),
  },
  layouts: LayoutPresets.SingleColumn([
    ...IncomingPortfolioTransferInstrumentWithoutAddScreenIds,
    ...InstrumentScreenIds,
    ...SocialScreenIds,
  ]),
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferAddInstrumentScreenContent').then(
      (module) => module.IncomingPortfolioTransferAddInstrumentScreenContent,
    ),
  ),
});

/**
 * Both params are required and have no defaults, so the form must have been drawn up before this
 * screen is opened.
 */
export const incomingPortfolioTransferFormReviewScreen = registerScreen<{
  formUrl: string;
  isaCashTransferSellSharesDisclaimerAccepted: boolean;
}>({
  id: 'incomingPortfolioTransferFormReview',
  header: { getTitle: (translate) => translate('portfolio-transfer.form.title') },
  content: lazy(() =>
    import('./incoming/IncomingPortfolioTransferFormReviewScreenContent').then(
      (module) => module.IncomingPortfolioTransferFormReviewScreenContent,
    ),
  ),
});

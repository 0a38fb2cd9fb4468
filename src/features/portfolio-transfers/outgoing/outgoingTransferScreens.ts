import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ScrolledTitle } from '@/core/ui/pages/pageTitle';
import { startPensionFlow } from '../pension/pensionTransferFlow';
import type { SippOutgoingPortfolioTransferOptedOut } from '../transferRecords';

// Another broker has asked for the customer's holdings: what leaves, and the signature without which nothing does

export const OutgoingPortfolioTransferScreenIds = [
  'outgoingPortfolioTransferIntro',
  'outgoingPortfolioTransferDetails',
  'outgoingPortfolioTransferReview',
  'portfolioTransferSubmitted',
  'sippOutgoingPortfolioTransferDetails',
  'sippOutgoingPortfolioTransferStrongerNudge',
  'sippOutgoingPortfolioTransferPensionWise',
  'sippOutgoingPortfolioTransferBookAppointmentPrompt',
  'sippOutgoingPortfolioTransferBookAppointment',
  'sippOutgoingPortfolioTransferReview',
];

export type OutgoingTransferParams = { transferId: number; sourceUI: string };

export const outgoingPortfolioTransferIntroScreen = registerScreen<OutgoingTransferParams>({
  id: 'outgoingPortfolioTransferIntro',
  header: { getLabel: (translate) => translate('portfolio-transfer.out.intro.title') },
  layouts: LayoutPresets.SingleColumn(OutgoingPortfolioTransferScreenIds),
  content: lazy(() =>
    import('./OutgoingPortfolioTransferIntroScreenContent').then((module) => module.OutgoingPortfolioTransferIntroScreenContent),
  ),
});

export const outgoingPortfolioTransferDetailsScreen = registerScreen<OutgoingTransferParams>({
  id: 'outgoingPortfolioTransferDetails',
  header: { getTitle: (translate) => translate('portfolio-transfer.out.details.title'), TitleComponent: ScrolledTitle },
  content: lazy(() =>
    import('./OutgoingPortfolioTransferDetailsScreenContent').then((module) => module.OutgoingPortfolioTransferDetailsScreenContent),
  ),
});

export const outgoingPortfolioTransferReviewScreen = registerScreen<OutgoingTransferParams>({
  id: 'outgoingPortfolioTransferReview',
  header: { getTitle: (translate) => translate('portfolio-transfer.form.title') },
  content: lazy(() =>
    import('./OutgoingPortfolioTransferReviewScreenContent').then((module) => module.OutgoingPortfolioTransferReviewScreenContent),
  ),
});

// A pension: with guidance for whoever wants it

export const sippOutgoingPortfolioTransferDetailsScreen = registerScreen<OutgoingTransferParams>({
  id: 'sippOutgoingPortfolioTransferDetails',
  header: { getTitle: (translate) => translate('portfolio-transfer.out.details.title'), TitleComponent: ScrolledTitle },
  onDidOpen: startPensionFlow,
  content: lazy(() =>
    import('../pension/SippOutgoingPortfolioTransferDetailsScreenContent').then(
      (module) => module.SippOutgoingPortfolioTransferDetailsScreenContent,
    ),
  ),
});

const guidance = () => import('../pension/guidanceSteps');

export const sippOutgoingPortfolioTransferStrongerNudgeScreen = registerScreen({
  id: 'sippOutgoingPortfolioTransferStrongerNudge',
  header: { getLabel: (translate) => translate('portfolio-transfer.sipp.withdrawal.title') },
  content: lazy(() => guidance().then((module) => module.SippOutgoingPortfolioTransferStrongerNudgeScreenContent)),
});
export const sippOutgoingPortfolioTransferPensionWiseScreen = registerScreen({
  id: 'sippOutgoingPortfolioTransferPensionWise',
  header: { getLabel: (translate) => translate('portfolio-transfer.sipp.guidance.title') },
  content: lazy(() => guidance().then((module) => module.SippOutgoingPortfolioTransferPensionWiseScreenContent)),
});
export const sippOutgoingPortfolioTransferBookAppointmentPromptScreen = registerScreen({
  id: 'sippOutgoingPortfolioTransferBookAppointmentPrompt',
  header: { getLabel: (translate) => translate('portfolio-transfer.sipp.appointment-prompt.title') },
  content: lazy(() => guidance().then((module) => module.SippOutgoingPortfolioTransferBookAppointmentPromptScreenContent)),
});
export const sippOutgoingPortfolioTransferBookAppointmentScreen = registerScreen({
  id: 'sippOutgoingPortfolioTransferBookAppointment',
  header: { getLabel: (translate) => translate('portfolio-transfer.sipp.appointment.title') },
  content: lazy(() => guidance().then((module) => module.SippOutgoingPortfolioTransferBookAppointmentScreenContent)),
});

export const sippOutgoingPortfolioTransferReviewScreen = registerScreen<{
  formUrl: string;
  transferId: number;
  optedOut: SippOutgoingPortfolioTransferOptedOut;
}>({
  id: 'sippOutgoingPortfolioTransferReview',
  header: { getTitle: (translate) => translate('portfolio-transfer.form.title') },
  content: lazy(() =>
    import('../pension/SippOutgoingPortfolioTransferReviewScreenContent').then(
      (module) => module.SippOutgoingPortfolioTransferReviewScreenContent,
    ),
  ),
});

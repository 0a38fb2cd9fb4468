/*
 * Registers the steps from chosen slices to a made pie, with content that is loaded when it is
 * needed. Most steps first run a preparation in onWillOpen, which fills in or fetches what the
 * content relies on. The choices travel through the create-pie store; the manual review is the one
 * screen here that is opened with params.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { BaseCreatePieScreenId } from '@/features/pies/createPieScreenIds';
import type { PieActionReviewBody } from '@/features/pies/pieSchemas';
import { createReceiptLook } from '@/features/pies/receiptLook';
import type { EditedSlice } from './createPieStore';

// What every way to a new pie leads through, once its slices are chosen

const prepare = () => import('./prepareCreatePieScreens');

/**
 * createPieFlow knows its screens by CreatePieScreenIds. When no open screen has an id from that
 * list, the flow ends and the choices are reset, so a new step's id belongs there too.
 */
export const choosePieInvestingPlanTypeScreen = registerScreen({
  id: BaseCreatePieScreenId.chooseInvestingPlanType,
  header: { getTitle: (translate) => translate('AutoInvest.create.investingOptions') },
  layouts: LayoutPresets.SingleColumn(),
  // import() loads the module once; the later steps that call prepare get the same one.
  onWillOpen: async () => (await prepare()).takeSlices(),
  content: lazy(() => import('./ChoosePieInvestingPlanTypeScreenContent').then((module) => module.ChoosePieInvestingPlanTypeScreenContent)),
});

export const createPiePersonaliseScreen = registerScreen({
  id: BaseCreatePieScreenId.personalise,
  header: { getTitle: (translate) => translate('UIControls.personalise') },
  layouts: LayoutPresets.SingleColumn(),
  // A name that still equals the suggested one is dropped when the customer goes back to choosing
  // a type of pie.
  onWillOpen: async () => (await prepare()).suggestName(),
  content: lazy(() => import('./CreatePiePersonaliseScreenContent').then((module) => module.CreatePiePersonaliseScreenContent)),
});

export const createPieSetUpInvestmentPlanScreen = registerScreen({
  id: BaseCreatePieScreenId.setUpInvestmentPlan,
  header: { getTitle: (translate) => translate('UIControls.investingPlan') },
  layouts: LayoutPresets.SingleColumn(),
  // A prepared plan isn't sent by itself: getPlanFields leaves it out unless the type is
  // AUTOINVEST.
  onWillOpen: async () => (await prepare()).preparePlan(),
  content: lazy(() =>
    import('./CreatePieSetUpInvestmentPlanScreenContent').then((module) => module.CreatePieSetUpInvestmentPlanScreenContent),
  ),
});

export const createPieManualInvestScreen = registerScreen({
  id: BaseCreatePieScreenId.manualInvest,
  header: { getTitle: (translate) => translate('AutoInvest.details.initialDeposit') },
  onWillOpen: async () => (await prepare()).fetchMinInvestment(),
  content: lazy(() => import('./CreatePieManualInvestScreenContent').then((module) => module.CreatePieManualInvestScreenContent)),
});

/**
 * Nothing is prepared here, and the content renders nothing without a plan and a name, so both
 * must be in the store before this opens.
 */
export const reviewCreateAutoInvestPieScreen = registerScreen({
  id: BaseCreatePieScreenId.reviewAutoInvest,
  ...createReceiptLook((translate) => translate('AutoInvest.create.ready')),
  content: lazy(() => import('./ReviewCreateAutoInvestPieScreenContent').then((module) => module.ReviewCreateAutoInvestPieScreenContent)),
});

export type ManualInvestReviewParams = {
  actionReviewRequestData: PieActionReviewBody;
  totalAmount: number;
  name: string;
  icon?: string;
  slices: readonly EditedSlice[];
};

export const createPieManualInvestReviewScreen = registerScreen<ManualInvestReviewParams>({
  id: BaseCreatePieScreenId.reviewManualInvest,
  ...createReceiptLook((translate) => translate('AutoInvest.create.ready')),
  // The review needs the request alone; the other params are for the content.
  onWillOpen: async ({ actionReviewRequestData }) =>
    (await import('@/features/pies/pieReview')).handlePieReviewScreenOpen({
      actionReviewRequestData,
      sourceUI: 'create-pie-manual-invest',
    }),
  content: lazy(() =>
    import('./CreatePieManualInvestReviewScreenContent').then((module) => module.CreatePieManualInvestReviewScreenContent),
  ),
});

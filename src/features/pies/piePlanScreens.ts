import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieAutoInvestRecurringPayment, PieId } from '@/core/schemas/pies';
import { continuePress } from '@/core/util/unansweredPresses';
import { TrueLayerConnectScreenIds } from '@/features/payments/depositScreenIds';
import { BaseCreatePieScreenId } from './createPieScreenIds';
import type { EditedPiePlan } from './PieInvestmentPlanEditor';
import { getPieInstitutionalPieId, getPieName } from './pieStore';
import { createReceiptLook } from './receiptLook';

// The plan of a pie, and how it is paid

type Params = { pieId: PieId; sourceUI: string };

const prepare = () => continuePress(import('./auto-invest/preparePlanScreens'));

/** Changes the plan that a pie has. */
export const editPieInvestmentPlanScreen = registerScreen<Params>({
  id: 'editPieInvestmentPlanScreen',
  header: { getTitle: (translate) => translate('UIControls.investingPlan'), getDescription: (_, { pieId }) => getPieName(pieId) },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen: async ({ pieId }) => (await prepare()).preparePlan(pieId),
  onDidOpen: ({ pieId, sourceUI }) =>
    AmplitudeLogger.logEvent('pie-edit-investment-plan-open', { pieId, institutionalPieId: getPieInstitutionalPieId(pieId), sourceUI }),
  content: lazy(() =>
    import('./auto-invest/EditPieInvestmentPlanScreenContent').then((module) => module.EditPieInvestmentPlanScreenContent),
  ),
});

/** Gives a pie its first plan: the plan, its review, and the payment of its first deposit. */
export const setUpPieInvestmentPlanScreen = registerScreen<Params>({
  id: 'setUpPieInvestmentPlanScreen',
  header: { getTitle: (translate) => translate('UIControls.investingPlan'), getDescription: (_, { pieId }) => getPieName(pieId) },
  layouts: LayoutPresets.SingleColumn(['setUpPieInvestmentPlanReviewScreen', 'selectInitialPiePaymentMethodScreen']),
  onWillOpen: async ({ pieId }) => (await prepare()).preparePlan(pieId),
  onDidOpen: ({ pieId, sourceUI }) =>
    AmplitudeLogger.logEvent('pie-set-up-autoinvest-open', { pieId, institutionalPieId: getPieInstitutionalPieId(pieId), sourceUI }),
  content: lazy(() =>
    import('./auto-invest/SetUpPieInvestmentPlanScreenContent').then((module) => module.SetUpPieInvestmentPlanScreenContent),
  ),
});

export const setUpPieInvestmentPlanReviewScreen = registerScreen<Params & { plan: EditedPiePlan }>({
  id: 'setUpPieInvestmentPlanReviewScreen',
  ...createReceiptLook((translate) => translate('pies.plan.review.title')),
  content: lazy(() =>
    import('./auto-invest/SetUpPieInvestmentPlanReviewScreenContent').then((module) => module.SetUpPieInvestmentPlanReviewScreenContent),
  ),
});

/** Pays the first deposit of a plan, which goes on with the same method. */
export const selectInitialPiePaymentMethodScreen = registerScreen<Params>({
  id: 'selectInitialPiePaymentMethodScreen',
  header: { getLabel: (translate) => translate('label.select-deposit-method') },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen: async () => (await prepare()).preparePaymentMethods(),
  content: lazy(() =>
    import('./deposit/SelectInitialPiePaymentMethodScreenContent').then((module) => module.SelectInitialPiePaymentMethodScreenContent),
  ),
});

/** The same for the pie that has just been made: the end of its making. */
export const createPieSelectPaymentMethodScreen = registerScreen<{ pieId: PieId }>({
  id: BaseCreatePieScreenId.selectPaymentMethod,
  header: { getLabel: (translate) => translate('label.select-deposit-method') },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen: async () => (await prepare()).preparePaymentMethods(),
  content: lazy(() =>
    import('./deposit/CreatePieSelectPaymentMethodScreenContent').then((module) => module.CreatePieSelectPaymentMethodScreenContent),
  ),
});

/** With what the payments of a pie's plan are collected from now on. */
export const selectPiePaymentMethodScreen = registerScreen<{ pieId: PieId; recurringPayment: PieAutoInvestRecurringPayment }>({
  id: 'selectPiePaymentMethod',
  header: {
    getTitle: (translate, { recurringPayment }) =>
      translate(recurringPayment.paymentMethodId ? 'EditRecurringPayment.title' : 'UIControls.addPaymentMethod'),
    getDescription: (_, { pieId }) => getPieName(pieId),
  },
  layouts: LayoutPresets.SingleColumn([...TrueLayerConnectScreenIds, 'selectInitialPiePaymentMethodScreen']),
  onWillOpen: async () => (await prepare()).prepareMethodChange(),
  content: lazy(() => import('./deposit/SelectPiePaymentMethodScreenContent').then((module) => module.SelectPiePaymentMethodScreenContent)),
});

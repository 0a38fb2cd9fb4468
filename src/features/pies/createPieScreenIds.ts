// Plain texts: they are read while screens register

export const StartInvestingWithPiesScreenId = 'startInvestingWithPies';
export const ChoosePieTypeToCreateScreenId = 'choosePieTypeToCreate';
export const CreateCustomPieScreenId = 'createCustomPie';

export const CopyInstitutionalPieScreenId = {
  overview: 'copyInstitutionalPieOverview',
  holdingsOverview: 'copyInstitutionalPieHoldingsOverview',
} as const;

export const CopySocialPieScreenId = {
  overview: 'copySocialPieOverview',
  adjustAllocation: 'copySocialPieAdjustAllocation',
} as const;

/** What every way to a new pie leads through, in this order. */
export const BaseCreatePieScreenId = {
  chooseInvestingPlanType: 'createPieChooseInvestingPlanType',
  setUpInvestmentPlan: 'createPieSetUpInvestmentPlan',
  manualInvest: 'createPieManualInvest',
  personalise: 'createPiePersonalise',
  reviewAutoInvest: 'createPieReviewAutoInvest',
  reviewManualInvest: 'createPieReviewManualInvest',
  selectPaymentMethod: 'createPieSelectPaymentMethod',
} as const;

/**
 * `Object.values` keeps the order in which the properties are written, so this list runs in the
 * order of the flow, from choosing the plan type to selecting the payment method. Moving a
 * property moves its step.
 */
export const BaseCreatePieScreenIds: readonly string[] = Object.values(BaseCreatePieScreenId);

/**
 * The grouped ids are spread, so one added to a group is included by itself, but a new single id
 * must be entered here. Typed as plain strings, so that `includes` accepts any screen id.
 */
export const CreatePieScreenIds: readonly string[] = [
  StartInvestingWithPiesScreenId,
  ChoosePieTypeToCreateScreenId,
  CreateCustomPieScreenId,
  ...Object.values(CopyInstitutionalPieScreenId),
  ...Object.values(CopySocialPieScreenId),
  ...BaseCreatePieScreenIds,
];

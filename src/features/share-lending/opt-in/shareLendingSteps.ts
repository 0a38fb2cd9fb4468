import { createStepTable } from '@/features/flows/stepTable';

/** Whoever only wants to be told stops before the projection. The risks come last, so that nobody agrees with anything else in mind. */
export const shareLendingSteps = createStepTable<void, {}, 'share-lending'>('share-lending')({
  'how-it-works': { next: [['collateral']] },
  collateral: { next: [['fully-automatic']] },
  'fully-automatic': { next: [['no-trading-restrictions']] },
  'no-trading-restrictions': { next: [['transparency']] },
  transparency: { next: [['no-commitments']] },
  'no-commitments': { next: [['projection']] },
  projection: { next: [['risks-overview']] },
  'risks-overview': { next: [['voting-rights']] },
  'voting-rights': { next: [['shorting']] },
  shorting: { next: [['dividend-taxation']] },
  'dividend-taxation': { next: [['confirmation']] },
  confirmation: { next: [['success']] },
  success: {},
});
export type ShareLendingStepName = (typeof shareLendingSteps.names)[number];

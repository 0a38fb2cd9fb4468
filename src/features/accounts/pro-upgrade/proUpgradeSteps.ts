/*
 * Lays down which step follows which: a straight line up to the criteria, then evidence if a
 * criterion is chosen and 'pending' if not, so the entry without a condition must stay last.
 */
import { createStepTable } from '@/features/flows/stepTable';
import type { ProAccountCriterion } from '../proAccountCalls';

type Facts = { criterion?: ProAccountCriterion };

/** From evidence the customer comes back to the criteria. */
export const proUpgradeSteps = createStepTable<Facts, {}, 'pro-upgrade'>('pro-upgrade')({
  intro: { next: [['overview']] },
  overview: { next: [['trading-risks']] },
  'trading-risks': { next: [['knowledge']] },
  knowledge: { next: [['upgrade-criteria']] },
  'upgrade-criteria': { next: [['criteria-evidence', ({ criterion }) => criterion !== undefined], ['pending']] },
  'criteria-evidence': {},
  pending: {},
  approved: {},
  active: {},
  rejected: {},
});
export type ProUpgradeStepName = (typeof proUpgradeSteps.names)[number];

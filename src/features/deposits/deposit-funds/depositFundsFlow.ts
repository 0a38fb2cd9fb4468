import { createAction } from '@reduxjs/toolkit';
import type { DepositMethodType, DepositSourceUI } from '@/core/schemas/depositMethods';
import { createStepTable } from '@/features/flows/stepTable';

// A deposit in steps, for whoever is led through it. The running deposit's store holds what is chosen, as it does for the screen.

type Start = {
  sourceUI: DepositSourceUI;
  skipCanDepositCheck?: boolean;
  showGlobalLoader?: boolean;
  suggestedAmount?: number;
  fixedCurrency?: string;
  customDepositFundsMethodsScreenTitle?: string;
  shouldHideDepositFundsMethodsHeaderTitle?: boolean;
};

/** Opens the flow for who may pay in, and leads everybody else to what is missing. */
export const maybeStart = createAction<Start>('depositFundsFlow/maybeStart');

export type DepositFundsFacts = {
  type?: DepositMethodType;
  /** A method that was used before, or has been connected meanwhile. */
  isSaved: boolean;
  isAuthorised: boolean;
};

export const depositFundsSteps = createStepTable<DepositFundsFacts, object, 'deposit-funds'>('deposit-funds')({
  methods: {
    next: [
      ['bank-transfer', ({ type }) => type === 'BANK'],
      ['instant-banking-authorise', ({ type, isSaved }) => type === 'INSTANT_BANKING' && !isSaved],
      ['amount'],
    ],
  },
  'bank-transfer': {},
  'instant-banking-authorise': { next: [['amount', ({ isAuthorised }) => isAuthorised], ['instant-banking-authorise-error']] },
  'instant-banking-authorise-error': {},
  amount: { next: [['result']] },
  result: {},
});

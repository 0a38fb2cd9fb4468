import type { ComponentType } from 'react';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import type { PromoProgramType } from '@/core/schemas/promotions';
import { createArch } from '@/core/util/arch';
import type { Instrument } from '@/features/instruments/instrument';

/** Filled by the app, so that promotions stand beneath all that they lead to. */
export const injectedPromoCodesAppDependencies = {
  useIsMarketClosed: (_instrument: Instrument | undefined): boolean => false,
  useStartCreateNewCardFlow: (): { start: () => unknown; isLoading: { current: boolean } } => ({
    start() {},
    isLoading: { current: false },
  }),
  openInviteAFriendDashboard: (): unknown => undefined,
  openInviteAFriendTermsAndConditions: (): unknown => undefined,
  openPromoRewardTerms() {},
  openSearchTab() {},
  useStartDepositFlow: (): { start: (params: { sourceUI: DepositSourceUI }) => unknown; isLoading: boolean } => ({
    start() {},
    isLoading: false,
  }),
  useInstrument: (_ticker: string | undefined): Instrument | undefined => undefined,
  /** Nobody could ask yet whether there is one. */
  useIsInstrumentMissing: (_ticker: string | undefined): boolean => false,
  fetchInstrument: async (_ticker: string): Promise<unknown> => undefined,
  InstrumentAvatar: (() => null) as ComponentType<{ ticker: string; size: number }>,
};

export const promoCodesArch = createArch<{ promoInterestBonusAttributed: {} }>();

/** Called whenever a code has brought the customer a higher rate. */
export const registerPromoInterestBonusAttributedListener = (callback: () => void): (() => void) =>
  promoCodesArch.on('promoInterestBonusAttributed', callback);

/** Answers whether the programme has any. */
export function openRewardTerms(programType: PromoProgramType): boolean {
  if (programType === 'PromoCodes') injectedPromoCodesAppDependencies.openPromoRewardTerms();
  else if (programType === 'Referrals') injectedPromoCodesAppDependencies.openInviteAFriendTermsAndConditions();
  else return false;
  return true;
}

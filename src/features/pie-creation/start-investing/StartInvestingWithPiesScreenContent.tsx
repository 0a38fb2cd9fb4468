/*
 * Picks the opening page by what the account may hold: a plain list of choices without ready-made
 * pies, otherwise a vertical or horizontal list by trading type.
 */
import { getAreInstitutionalPiesEnabled } from '@/features/instruments/pieEligibility';
import { useAccountTradingType } from '@/store/customer/customer';
import { ChooseHowToInvestScreenContent } from './ChooseHowToInvestScreenContent';
import { SuggestedPiesHorizontalList } from './SuggestedPiesHorizontalList';
import { SuggestedPiesVerticalList } from './SuggestedPiesVerticalList';

/** Pies to begin with, for somebody whose money has just come. */
export function StartInvestingWithPiesScreenContent() {
  const tradingType = useAccountTradingType();
  if (!getAreInstitutionalPiesEnabled()) return <ChooseHowToInvestScreenContent />;
  if (tradingType === 'EQUITY' || tradingType === 'ISA') return <SuggestedPiesVerticalList />;
  // Any other trading type, or none, shows nothing.
  return tradingType === 'SIPP' ? <SuggestedPiesHorizontalList /> : null;
}

import { useValidateCoolOffPeriod } from '@/core/api/sharedEndpoints';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { AccountSetupRejectReason } from '@/core/schemas/accountSetup';
import { createAccountStore } from '@/core/util/stores';
import { getAccountTradingType } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { fetchOrReuseEligibleTradingTypes } from '@/store/customer/fetchOrReuseEligibleTradingTypes';
import { accountProgress } from '@/store/onboarding/accountProgress';

type CoolingOff = { coolingOffDeadline?: string | null; videos?: object | null };

/** Whoever may watch videos instead goes on at once. */
const getDeadline = (coolingOff: CoolingOff | null) => (coolingOff?.videos ? null : coolingOff?.coolingOffDeadline);

/** Until when the customer can't go on with the setup of the current account, as the service last said. */
export const useSetupDeadline = createAccountStore<{ deadline?: string | null }>(() => ({}));
export const setSetupDeadline = (coolingOff: CoolingOff | null): void => useSetupDeadline.setState({ deadline: getDeadline(coolingOff) });

/** What lies in the product holds nobody back from another: who has failed the test for CFDs may still invest in shares. */
const productsByReason: Partial<Record<AccountSetupRejectReason, readonly TradingType[]>> = {
  INVESTMENT_GOALS: ['CFD', 'SIPP'],
  RISK_TOLERANCE: ['CFD', 'SIPP'],
  KNOWLEDGE_TEST_FAILED: ['CFD'],
};

/** Whether who was refused for that reason may open an Invest account, and has none. */
export async function getMayOpenInvestAccount(reason: AccountSetupRejectReason | null | undefined): Promise<boolean> {
  if (!reason || !productsByReason[reason]) return false;
  const [accounts, offers] = await Promise.all([retrieveCustomerAccounts(), fetchOrReuseEligibleTradingTypes()]);
  const hasInvest = (list?: readonly { tradingType: TradingType }[]) => !!list?.some(({ tradingType }) => tradingType === 'EQUITY');
  return accounts.ok && offers.ok && hasInvest(offers.data.LIVE) && !hasInvest(accounts.data?.LIVE);
}

/** What keeps the customer from an account of this kind; null when nothing does. Rejects when the service doesn't say. */
export async function fetchCoolingOff(tradingType: TradingType) {
  const result = await useValidateCoolOffPeriod.execute({});
  if (!result.ok && result.error.type !== 'CoolingOffPeriodException') throw result.error;
  const context = result.ok || result.error.type !== 'CoolingOffPeriodException' ? null : result.error.info.context;
  const holding = context && productsByReason[context.reason]?.includes(tradingType) !== false ? context : null;
  setSetupDeadline(holding);
  return holding;
}

/** Whether the next step of the current account can't be taken yet. Where that isn't known, it can. */
export async function getIsSetupHeldUp(): Promise<boolean> {
  const tradingType = getAccountTradingType();
  const step = await accountProgress.getCurrentStep();
  if (!tradingType || !step.ok || step.data?.name !== 'SETUP' || step.data.additionalDetails.phase === 'PERSONAL_DETAILS') return false;
  return fetchCoolingOff(tradingType).then(
    (coolingOff) => Boolean(getDeadline(coolingOff)),
    () => false,
  );
}

import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';

export type TradingTypeIntroParams = {
  tradingType: TradingType;
  /** Real money, unless it says so. */
  subSystem?: SubSystem;
  sourceUI: string;
};

/** For a kind of account that the customer doesn't have yet. */
export const tradingTypeIntroFlyout = registerFlyout<TradingTypeIntroParams>({
  id: 'tradingTypeIntro',
  header: {},
  getLabel: (translate, { tradingType }) => translate(`Account.${tradingType}`),
  // Without it nothing could be opened there.
  async onWillOpen() {
    const offers = await coverWhileSlow(useGetEligibleTradingTypesEndpoint.execute({}));
    const isKnown = offers.ok || useGetEligibleTradingTypesEndpoint.getData({}) !== null;
    if (!isKnown) offers.error.handle();
    return { continue: isKnown };
  },
  content: lazy(() => import('./trading-types/TradingTypeIntroFlyoutContent').then((module) => module.TradingTypeIntroFlyoutContent)),
});

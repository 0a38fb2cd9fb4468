import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';

export type TradingTypeIntroParams = {
  tradingType: TradingType;
  /** Real money, unless it says so. */
  subSystem?: SubSystem;
  sourceUI: string;
};

/** For a kind of account that the customer doesn't have yet. */
registerNamedFlyout<TradingTypeIntroParams>('tradingTypeIntro', {
  getLabel: (translate, { tradingType }) => translate(`Account.${tradingType}`),
  content: lazy(() => import('./flyouts/TradingTypeIntroFlyoutContent').then((module) => module.TradingTypeIntroFlyoutContent)),
});

import type { TradingType } from '@/core/schemas/accountKinds';
import { registerTab } from '@/core/layout/tabs';
import { MainTabId } from '@/core/layout/mainTabIds';

export const homeTab = registerTab({ id: MainTabId.home, layoutId: 'home:default' });

/** The first tab of an account. */
export const getStartTabId = (_tradingType: TradingType | undefined): string => MainTabId.home;

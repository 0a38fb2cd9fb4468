import type { ReactNode } from 'react';
import { notBuilt } from '@/core/util/notBuilt';

/** On home, while money is on its way to the customer. */
export const HomeScreenWithdrawalsWidgetGroup = (): ReactNode => notBuilt('withdrawals under way', null);

import type { PieId } from '@/core/schemas/pies';
import { notBuilt } from '@/core/util/notBuilt';

export type CreatePieMode =
  | 'start-investing-with-pies'
  | 'choose-pie-type'
  | 'copy-institutional-pie'
  | 'copy-social-pie'
  | 'overview-and-copy-social-pie'
  | 'create-custom-pie';

export type CreatePieFlowOptions = {
  mode?: CreatePieMode;
  /** Where the customer came from. */
  sourceUI?: string;
  initialTab?: 'institutional' | 'custom';
  initialTickers?: readonly string[];
  institutionalPieGroup?: { id: number; selectedPieId: number };
  disableDepositingThroughTheFlow?: boolean;
};

/** "portfolio", unless told otherwise, shows the new pie there. */
export type CreatePieNavigationOptions = { pieNavigation?: 'portfolio' | 'none' };

/** `open` answers whether the flow has started. */
export const useOpenCreatePie = (_options?: CreatePieFlowOptions, _navigation?: CreatePieNavigationOptions) => ({
  open: async (_more?: CreatePieFlowOptions, _moreNavigation?: CreatePieNavigationOptions): Promise<boolean> =>
    notBuilt('making a pie', false),
  /** The new pie's id, once the flow has ended; nothing when it ended without one. */
  waitForCompletion: async (): Promise<PieId | undefined> => notBuilt('making a pie', undefined),
});

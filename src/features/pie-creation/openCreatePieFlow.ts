import type { PieId } from '@/core/schemas/pies';
import type { SocialPieSlice } from '@/core/schemas/socialPies';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { useEventCallback } from '@/core/util/hooks';
import { continuePress } from '@/core/util/unansweredPresses';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';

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
  /** Stands in for the service's version. */
  overrideInstitutionalPie?: InstitutionalPie;
  socialPieId?: string;
  /** What the caller knows of it. */
  socialPieData?: {
    name?: string;
    slices?: readonly SocialPieSlice[];
    lastUpdated?: number;
    averageAnnualReturn?: number;
  };
  disableDepositingThroughTheFlow?: boolean;
};

/** "portfolio", unless told otherwise, shows the new pie there. */
export type CreatePieNavigationOptions = { pieNavigation?: 'portfolio' | 'none' };

/** For whoever isn't a component. Answers whether the flow has started. */
export const openCreateAndNavigateToPie = async (
  options: CreatePieFlowOptions,
  navigation?: CreatePieNavigationOptions,
): Promise<boolean> => {
  const { openCreateAndNavigateToPie: open } = await continuePress(coverWhileSlow(import('./new-pie/openCreatePie')));
  return open(options, navigation);
};

/** `open` answers whether the flow has started. */
export const useOpenCreatePie = (options?: CreatePieFlowOptions, navigation?: CreatePieNavigationOptions) => ({
  open: useEventCallback((more?: CreatePieFlowOptions, moreNavigation?: CreatePieNavigationOptions) =>
    openCreateAndNavigateToPie({ ...options, ...more }, { ...navigation, ...moreNavigation }),
  ),
  /** The new pie's id, once the flow has ended; nothing when it ended without one, or none is open. */
  waitForCompletion,
});

const waitForCompletion = async (): Promise<PieId | undefined> => (await import('./new-pie/createPieFlow')).waitForCreatedPie();

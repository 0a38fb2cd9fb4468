import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import type { SocialPieSlice } from '@/core/schemas/socialPies';
import { BaseCreatePieScreenIds, CopySocialPieScreenId } from '@/features/pies/createPieScreenIds';

const prepare = () => import('./prepareCopySocialPieScreens');

/** The slices of the copy, before it gets its plan. */
export const copySocialPieAdjustAllocationScreen = registerScreen({
  id: CopySocialPieScreenId.adjustAllocation,
  header: { getTitle: (translate) => translate('AutoInvest.create.search.title') },
  layouts: LayoutPresets.SingleColumn(BaseCreatePieScreenIds),
  onWillOpen: async () => (await prepare()).fetchMinInvestmentOfCopy(),
  content: lazy(() =>
    import('./CopySocialPieAdjustAllocationScreenContent').then((module) => module.CopySocialPieAdjustAllocationScreenContent),
  ),
});

/** What whoever opens it knows of the pie: it may not be shared any more. */
export type CopySocialPieOverviewParams = {
  id: string;
  name: string;
  slices: readonly SocialPieSlice[];
  /** A fraction. */
  averageAnnualReturn?: number;
  lastUpdated?: number;
  sourceUI?: string;
};

/** A pie of the community that may be copied. */
export const copySocialPieOverviewScreen = registerScreen<CopySocialPieOverviewParams>({
  id: CopySocialPieScreenId.overview,
  header: { getTitle: (_translate, { name }) => name, getDescription: (translate) => translate('pies.pie-type.social') },
  layouts: LayoutPresets.SingleColumn([CopySocialPieScreenId.adjustAllocation, ...BaseCreatePieScreenIds, ...SocialScreenIds]),
  onWillOpen: async (params) => (await prepare()).prepareOverview(params),
  content: lazy(() => import('./CopySocialPieOverviewScreenContent').then((module) => module.CopySocialPieOverviewScreenContent)),
});

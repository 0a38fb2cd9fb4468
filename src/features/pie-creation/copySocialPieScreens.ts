import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { SocialPieSlice } from '@/core/schemas/socialPies';
import { fetchPieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { useGetSharedPieById } from '@/features/social/socialPieEndpoints';
import { convertSocialPieSliceToPieSliceWithoutTradingInfo } from '@/features/social/socialPies';
import { SocialScreenIds } from '@/features/social/socialScreenIds';
import { ensureCustomerHasAcceptedSocialDisclaimer } from '@/features/social/socialTerms';
import { BaseCreatePieScreenIds, CopySocialPieScreenId } from './createPieScreenIds';
import { CreatePieStateManagerActions } from './createPieState';
import { getCreatePieValue } from './createPieStore';
import { ensureAccountCanCreateSocialPies } from './ensureAccountCanCreateSocialPies';
import { prepareCreatePieStateForCopySocialPieAdjustAllocation } from './prepareCopyOfSocialPie';

/** The slices of the copy, before it gets its plan. */
export const copySocialPieAdjustAllocationScreen = registerScreen({
  id: CopySocialPieScreenId.adjustAllocation,
  header: { getTitle: (translate) => translate('AutoInvest.create.search.title') },
  layouts: LayoutPresets.SingleColumn(BaseCreatePieScreenIds),
  async onWillOpen() {
    const slices = getCreatePieValue('socialPie')?.slices;
    if (slices) await fetchPieMinInvestmentFromSlices(slices);
  },
  content: lazy(() =>
    import('./copy-social/CopySocialPieAdjustAllocationScreenContent').then((module) => module.CopySocialPieAdjustAllocationScreenContent),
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

/** A pie of the community that may be copied. One that isn't shared any more is copied without a look at it. */
export const copySocialPieOverviewScreen = registerScreen<CopySocialPieOverviewParams>({
  id: CopySocialPieScreenId.overview,
  header: { getTitle: (_translate, { name }) => name, getDescription: (translate) => translate('pies.pie-type.social') },
  layouts: LayoutPresets.SingleColumn([CopySocialPieScreenId.adjustAllocation, ...BaseCreatePieScreenIds, ...SocialScreenIds]),
  async onWillOpen({ id, name, slices, lastUpdated }) {
    if (!ensureAccountCanCreateSocialPies()) return { continue: false };
    if (!(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'pie' }))) return { continue: false };
    const shared = await useGetSharedPieById.execute({ query: { id } });
    if (shared.ok) return { continue: true };
    const copy = { id, name, lastUpdated, slices: slices.map(convertSocialPieSliceToPieSliceWithoutTradingInfo) };
    if (await prepareCreatePieStateForCopySocialPieAdjustAllocation(copy)) {
      CreatePieStateManagerActions.setMainScreen(CopySocialPieScreenId.adjustAllocation);
      await copySocialPieAdjustAllocationScreen.open();
    }
    return { continue: false };
  },
  content: lazy(() =>
    import('./copy-social/CopySocialPieOverviewScreenContent').then((module) => module.CopySocialPieOverviewScreenContent),
  ),
});

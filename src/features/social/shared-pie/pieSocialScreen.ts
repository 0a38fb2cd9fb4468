import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { getPieName } from '@/features/pies/pieStore';
import { useGetOwnPie } from '../socialPieEndpoints';
import { fetchDidAcceptSocialTerms } from '../socialTerms';

export type PieSocialParams = { pieId: string; sourceUI: string };

/** Shares a pie of the customer's with the community. Stays closed to who hasn't agreed to its terms: the opener asks for them. */
export const pieSocialScreen = registerScreen<PieSocialParams>({
  id: 'pieSocialScreen',
  header: {
    getTitle: (translate) => translate('UIControls.sharing'),
    getDescription: (_translate, { pieId }) => getPieName(Number(pieId)),
  },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  onWillOpen: async () => ({ continue: await fetchDidAcceptSocialTerms() }),
  onDidOpen: ({ pieId, sourceUI }) =>
    AmplitudeLogger.logEvent('pie-social-screen-opened', {
      pieId: Number(pieId),
      isShared: useGetOwnPie.getData({ path: { id: pieId }, query: {} })?.data.isShared ?? false,
      sourceUI,
    }),
  content: lazy(() => import('./PieSocialScreenContent').then((module) => module.PieSocialScreenContent)),
});

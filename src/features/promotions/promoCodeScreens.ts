/*
 * Registers the screen for entering a code, the screen for its reward and the flyout for claiming
 * one. Their contents are loaded lazily, so registering them at start doesn't pull in the
 * components.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { continuePress } from '@/core/util/unansweredPresses';
import type { PromoResponse } from './promoCodeEndpoints';

export const enterPromoCodesScreen = registerScreen<{ promoCode?: string }>({
  id: 'enterPromoCodes',
  header: { getLabel: (translate) => translate('promo-code.enter.title') },
  layouts: LayoutPresets.ShortModal(['promoCodesReward']),
  content: lazy(() => import('./promo-codes/EnterPromoCodesScreenContent').then((module) => module.EnterPromoCodesScreenContent)),
});

type Reward = { rewardResponse: PromoResponse };

export const promoCodesRewardScreen = registerScreen<Reward, Reward & { ticker?: string }>({
  id: 'promoCodesReward',
  header: { getLabel: (translate) => translate('promo-code.enter.title') },
  content: lazy(() => import('./promo-codes/PromoCodesRewardScreenContent').then((module) => module.PromoCodesRewardScreenContent)),
  // The ticker is worked out once from the response and kept in the context, where the hooks of
  // the reward screen read it.
  defaultContext: ({ rewardResponse }) => ({ rewardResponse, ticker: getRewardTicker(rewardResponse) }),
});

/**
 * Anything but a string, a missing code included, counts as no ticker.
 */
export const getRewardTicker = ({ context: { instrumentCode } }: PromoResponse): string | undefined =>
  typeof instrumentCode === 'string' ? instrumentCode : undefined;

export const claimRewardFlyout = registerFlyout({
  id: 'claimReward',
  header: {},
  getLabel: (translate) => translate('promo-code.claim.title'),
  content: lazy(() => import('./promo-codes/ClaimRewardFlyoutContent').then((module) => module.ClaimRewardFlyoutContent)),
  // Runs before the flyout appears and can keep it shut: a failed request is handled here and
  // answers continue: false.
  async onWillOpen() {
    const { usePromoCodeRewardInfo } = await continuePress(import('./promoCodeEndpoints'));
    // The endpoint's own data never go stale, so the zero is what makes each opening ask the
    // service again.
    const info = await usePromoCodeRewardInfo.execute({}, { staleAfterMs: 0 });
    if (!info.ok) info.error.handle();
    return { continue: info.ok };
  },
});

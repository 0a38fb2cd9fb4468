/*
 * Opens the social tab, or a single post reached through a shared link. For a link the post is
 * fetched first, since its domain decides whether it opens as a profile's or a community's; the
 * screen is then handed to the modal schedule. If another link comes in meanwhile, the older one
 * is dropped.
 */
import { translate } from '@/core/l10n/translate';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { socialTab } from '@/core/layout/mainTabs';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { showToast } from '@/core/ui/components/showToast';
import { watchForAppLinks } from '@/core/util/appLinking';
import { continuePress } from '@/core/util/unansweredPresses';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';
import { socialPostScreen } from './socialPostScreen';

/** Nothing while the customer may not see the social area. */
export function handleSocialTabOpen(): void {
  if (!useIsSocialVisibleStore.getState()) return;
  closeModallyPresentedUI();
  socialTab.open();
}

/** Opens a post that was shared as a link, once nothing else is on display. */
export async function scheduleSocialPostScreen(postId: string): Promise<void> {
  // Has to start before the first await, or a link that arrives during the import would go
  // unnoticed.
  const hasGoneOn = watchForAppLinks();
  const { getMessageCall } = await continuePress(import('./messageEndpoints'));
  const result = await coverWhileSlow(getMessageCall.execute({ path: { id: postId } }));
  // Stands before the error handling too, so that an abandoned link shows neither a toast nor a
  // screen.
  if (hasGoneOn()) return;
  // A deleted post gets its own words; other failures go to the error's own handler.
  if (!result.ok) return result.error.statusCode === 404 ? showToast(translate('social.post.gone')) : result.error.handle();
  const { logSharedPostOpened } = await continuePress(import('./posts/shareSocialPost'));
  logSharedPostOpened(postId);
  const { domain } = result.data.data;
  // The schedule would take this one for the post of an earlier link.
  socialPostScreen.closeAllModals();
  await socialPostScreen.open(
    {
      postDomainType: domain.type === 'profile' ? 'profile' : 'community',
      commentsDomain:
        domain.type === 'profile'
          ? { type: 'profile', profileId: domain.profileId, postId }
          : { type: 'community', communityId: domain.type === 'community' ? domain.communityId : '', postId },
      shouldFocusInput: false,
      sourceUI: 'website-shared-post',
    },
    { strategy: 'modal', modalLayerPriority: { schedule: true, importance: 'normal', id: 'shared-post-screen' } },
  );
}

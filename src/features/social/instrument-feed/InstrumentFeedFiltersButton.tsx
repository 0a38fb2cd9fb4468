/*
 * Shows the button that opens the feed's filters for a cashtag, and nothing when its community
 * isn't known to have posts.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { useHasCommunityWithPosts } from './instrumentCommunityPosts';
import { instrumentFeedFiltersFlyout } from './instrumentFeedFiltersFlyout';
import type { InstrumentSocialFeedParams } from './instrumentSocialFeedScreen';

export function InstrumentFeedFiltersButton({ cashtag }: ScreenProps<InstrumentSocialFeedParams>) {
  const translate = useTranslate();
  const open = instrumentFeedFiltersFlyout.useOpen(() => ({ cashtag }));
  // This hook is the last one called, so returning early here doesn't change the order of hooks
  // between renders.
  if (!useHasCommunityWithPosts(cashtag)) return null;
  return (
    <CoreButton.Icon
      icon="settings-size-default"
      iconSize={24}
      aria-label={translate('social.instrument-feed.filters')}
      onPress={open}
      testID="instrument-feed-filters"
    />
  );
}

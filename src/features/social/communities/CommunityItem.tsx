/*
 * Draws a community as a tag that reports its id when pressed. It keeps no state: whoever renders
 * it says whether it is selected.
 */
import { memo } from 'react';
import type { Community } from '@/core/schemas/socialCommunities';
import { Tag } from '@/core/ui/Tag';
import { CommunityAvatar } from './CommunityAvatar';

type Props = { community: Community; onPress: (communityId: string) => void; selected: boolean; disabled?: boolean; margin?: number };

/** A community to choose. */
export const CommunityItem = memo(function CommunityItem({ community, onPress, selected, disabled, margin }: Props) {
  // Disabled takes away the press and half the opacity but not the tick, so a community that must
  // stay chosen still looks chosen.
  return (
    <Tag.Large
      text={community.name}
      LeftContentComponent={() => <CommunityAvatar community={community} size={26} />}
      leftContentContainerSize={26}
      selected={selected}
      rightIcon={selected ? 'tick' : undefined}
      disabled={disabled}
      onPress={disabled ? undefined : () => onPress(community.id)}
      margin={margin}
      style={disabled && { opacity: 0.5 }}
      testID={`choose-${community.id}`}
    />
  );
});

import { CoreText } from '@/core/ui/CoreText';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import type { PublicApiToken } from '../publicApiEndpoints';
import { PublicApiCopyField } from './PublicApiCopyField';
import { publicApiTokenDetails } from './publicApiScreens';

export function PublicApiTokenItem({ token: { id, name, created } }: { token: PublicApiToken }) {
  return (
    <PressableCard
      padding={15}
      gap={12}
      borderWidth={1}
      borderRadius={20}
      borderColor="stroke"
      hoverPressBaseColor="hover"
      onPress={publicApiTokenDetails.useOpen({ tokenId: id, tokenName: name, tokenCreatedAt: created })}
      testID="public-api-token-item"
    >
      <PressableCardTitle flexDirection="row" alignItems="center" gap={10}>
        <CoreText.ContentTitle plain flex={1} lineHeight="compact" numberOfLines={2}>
          {name}
        </CoreText.ContentTitle>
        <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />
      </PressableCardTitle>
      <PublicApiCopyField titleKey="public-api.token-details.api-key-id" value={id} shouldTruncate />
    </PressableCard>
  );
}

/*
 * Draws the pressable row that names the original of a pie, and opens the flyout with the details.
 * The flyout opens on a press, or without one when the caller asks for it and the row has
 * something to show. Callers supply the text, the avatar and the decision to hide.
 */
import { type ComponentType, useEffect } from 'react';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useEventCallback } from '@/core/util/hooks';
import { pieLinkInfoFlyout } from './pieLinkInfoFlyout';

export type PieLinkInfoPreviewProps = {
  pieId: PieId;
  /** Shows at once what a press would. */
  shouldOpenLinkInfo?: boolean;
};
type Props = PieLinkInfoPreviewProps & { linkInfo?: string; PieOwnerAvatar: ComponentType; hidden: boolean };

/** Which pie this one follows. */
export function PieLinkInfoPreviewBase({ pieId, shouldOpenLinkInfo = false, linkInfo, PieOwnerAvatar, hidden }: Props) {
  const getProps = () => ({ pieId: String(pieId) });
  const navigation = useOptionalScreenProps()?.navigation;
  // The request is cleared once it has been met, so returning to the tab doesn't open the flyout
  // again. Outside a screen there is no navigation and nothing to clear.
  const openAtOnce = useEventCallback(() => {
    void pieLinkInfoFlyout.open(getProps());
    // This goes with the page's tab, and comes back with it.
    navigation?.setParams({ shouldOpenLinkInfo: false });
  });
  // A request made while the row is hidden isn't lost: with shouldOpenLinkInfo true this stays
  // false until hidden turns false, and that change runs the effect.
  const isAwaited = shouldOpenLinkInfo && !hidden;
  useEffect(() => {
    if (isAwaited) openAtOnce();
  }, [isAwaited, openAtOnce]);
  const open = pieLinkInfoFlyout.useOpen(getProps);
  // This has to come after all the hooks, since hidden can change between renders.
  if (hidden) return null;
  return (
    <CoreRow
      gap={12}
      marginHorizontal={20}
      marginTop={24}
      padding={10}
      paddingRight={15}
      borderRadius={20}
      backgroundColor="altBackground"
      hoverPressBaseColor="hover"
      onPress={open}
      testID="pie-link-info"
    >
      <PieOwnerAvatar />
      <CoreText.ContentLight flex={1} lineHeight="compact" numberOfLines={2}>
        {linkInfo}
      </CoreText.ContentLight>
      <Icon name="direction-direction-forward-thickness-default" size={14} color="icon" />
    </CoreRow>
  );
}

/*
 * Shows the share switch of a pie and, under it, a row with its public address that can be passed
 * on. It holds no state: the switch is drawn from isShared, and a press on it only calls onSwitch.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { getOwnSocialUsername } from '../ownSocialProfile';
import { sharePie } from './sharePie';

type Props = {
  id: string;
  name: string;
  /**
   * May be missing even though the pie is shared; the row with the address stays collapsed then.
   */
  publicUrl?: string;
  isShared: boolean;
  /**
   * Collapses the address only. The switch still reacts, and any check is left to onSwitch.
   */
  isSocialPieShareDisabled: boolean;
  onSwitch: () => void;
};

/** Whether others see the pie, and the address where they do. */
export function SharePieTile({ id, name, publicUrl, isShared, isSocialPieShareDisabled, onSwitch }: Props) {
  const translate = useTranslate();
  // The content of the collapsible is built even while collapsed, so the press handler has to
  // check the address again. The scheme is cut off for display alone; sharePie gets the full
  // address. The username is read at the moment of the press, so the tile need not subscribe to
  // it.
  return (
    <CoreView>
      <ListItem.Master title={translate('social.pie.share')} switch selected={isShared} onPress={onSwitch} testID="share-pie" />
      <CoreAnimations.Collapsible collapsed={!publicUrl || !isShared || isSocialPieShareDisabled}>
        <CoreView paddingHorizontal={20} paddingTop={5} paddingBottom={5} gap={10}>
          <CoreRow
            gap={10}
            minHeight={50}
            paddingHorizontal={15}
            borderRadius={15}
            backgroundColor="highlightBrand"
            aria-label={translate('social.pie.sharing.share-link')}
            onPress={() => (publicUrl ? sharePie(publicUrl, id, name, getOwnSocialUsername()) : undefined)}
            testID="share-pie-link"
          >
            <CoreText.DescriptionRegular plain flex={1} numberOfLines={1} color="brand">
              {publicUrl?.replace(/^https?:\/\//, '')}
            </CoreText.DescriptionRegular>
            <Icon name="share-platform-mobile" size={20} color="brand" />
          </CoreRow>
          <CoreText.Caption lineHeight="compact" color="text2">
            {translate('social.pie.sharing.what-others-see')}
          </CoreText.Caption>
        </CoreView>
      </CoreAnimations.Collapsible>
    </CoreView>
  );
}

/*
 * Shows which pie or instrument round-ups are invested in and opens the flyout to change it.
 * Without a target it draws an inviting tile with a button, and with one it draws a preview of the
 * choice. The section keeps no choice of its own: a pick goes from the flyout to onTargetChange,
 * and the parent passes the new target back in. The parent can also shake the section through
 * shakeableRef, as the settings form does when it is submitted without a target.
 */
import type { Ref } from 'react';
import type { ViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { HighlightedTileContainer } from '@/core/ui/components/HighlightedTileContainer';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { PieSize } from '@/features/pies/pieSizes';
import type { RoundUpsTarget } from '../../roundUpsEndpoints';
import { useGetCardsRoundUpsSuggestedInstruments } from '../../roundUpsSuggestedInstruments';
import { RoundUpsActivePieChart } from './pieCharts';
import { roundUpsSelectTargetFlyout } from './roundUpsFlyouts';
import { useShownPieName } from './useShownPieName';

/**
 * No target means that nothing is chosen yet. The two refs lead to different things: shakeableRef
 * to the handle that plays the shake, ref to the view inside it.
 */
type Props = {
  ref?: Ref<ViewInstance>;
  type: RoundUpsSettingsType;
  target?: RoundUpsTarget;
  onTargetChange: (target: RoundUpsTarget) => void;
  shakeableRef: Ref<ShakeableHandle>;
  parentScrollViewRef: ScrollViewRef;
  testID?: string;
};

/** Where the money goes. */
export function RoundUpsTargetSection({ ref, type, target, onTargetChange, shakeableRef, parentScrollViewRef, testID }: Props) {
  const t = useTranslate();
  // There by the time that the choice opens.
  useGetCardsRoundUpsSuggestedInstruments({});
  // The flyout gets onTargetChange itself as onSelect, so a pick reaches the parent directly and
  // this section is redrawn only through its props.
  const choose = roundUpsSelectTargetFlyout.useOpen(() => ({ type, onSelect: onTargetChange }));
  // The shakeable wrapper surrounds both states, so its ref stays attached when the tile gives way
  // to the preview. In the empty state the tile and its button do the same thing, so a press on
  // either opens the choice.
  return (
    <CoreAnimations.Shakeable ref={shakeableRef} parentScrollViewRef={parentScrollViewRef}>
      <CoreView ref={ref}>
        {target ? (
          <RoundUpsTargetPreview target={target} onPress={choose} testID={testID} />
        ) : (
          <HighlightedTileContainer onPress={choose}>
            <CoreView padding={15} gap={10} alignItems="flex-start">
              <CoreView gap={3}>
                <CoreText.ContentTitle lineHeight="compact">{t('cards.round-ups.settings.where-to-invest')}</CoreText.ContentTitle>
                <CoreText.DescriptionLight color="text2" lineHeight="compact">
                  {t('cards.round-ups.settings.pick-stock-etf-pie')}
                </CoreText.DescriptionLight>
              </CoreView>
              <CoreButton.PrimarySmall
                alignSelf="flex-start"
                text={t('label.choose')}
                onPress={choose}
                testID="roundups-target-section-choose-button"
              />
            </CoreView>
          </HighlightedTileContainer>
        )}
      </CoreView>
    </CoreAnimations.Shakeable>
  );
}

/**
 * Draws a target of either kind. The whole tile can be pressed, and what happens then is up to the
 * caller.
 */
export function RoundUpsTargetPreview({ target, testID, onPress }: { target: RoundUpsTarget; testID?: string; onPress: PressAction }) {
  const t = useTranslate();
  const isPie = target.type === 'PIE';
  // Pie ids travel as strings, so '42' becomes 42 here. For an instrument this stays undefined,
  // which also decides below between the avatar and the pie chart.
  const pieId = isPie ? Number(target.id) : undefined;
  // Hooks can't be called conditionally, so both lookups run on each render and the one for the
  // other kind is given undefined.
  const pieName = useShownPieName(pieId);
  // Undefined while the store has no such instrument; the tile then shows its caption and avatar
  // with no name.
  const instrumentName = useInstrument(isPie ? undefined : target.id)?.fullName;
  return (
    <HighlightedTileContainer onPress={onPress} testID={testID}>
      <CoreRow gap={12} padding={12}>
        {pieId === undefined ? (
          <InstrumentAvatar ticker={target.id} size={50} />
        ) : (
          <RoundUpsActivePieChart pieId={pieId} size={PieSize.Small} />
        )}
        <CoreView flex={1}>
          <CoreText.Caption color="text2">{t('cards.round-ups.settings.invest-in')}</CoreText.Caption>
          <CoreText.ContentLight plain lineHeight="compact" numberOfLines={2}>
            {isPie ? pieName : instrumentName}
          </CoreText.ContentLight>
        </CoreView>
        <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />
      </CoreRow>
    </HighlightedTileContainer>
  );
}

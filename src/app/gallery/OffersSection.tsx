/*
 * Lays out sample promos, hints, feature lists and highlighted tiles on one scrolling screen, with
 * fixed texts and handlers that do nothing. The one working control is the "Bring all back"
 * button, which ties the two halves together: it resets the hidden hints through a Redux action
 * and remounts the promo block through a changed key. Nothing else on the screen reads the local
 * counter.
 */
import { useState } from 'react';
import { useReduxAction } from '@/core/centralStore/centralStore';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { HighlightedTileContainer } from '@/core/ui/components/HighlightedTileContainer';
import { Hint } from '@/core/ui/components/Hint';
import { Promo } from '@/core/ui/components/Promo';
import { PromosContainer } from '@/core/ui/components/PromosContainer';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { hintsSlice } from '@/core/ui/hints';
import { LoadingImage } from '@/core/ui/images/outcomeImages';

const noop = () => {};
/**
 * Base props that are spread first into several promos, so whatever is written after the spread
 * wins. The three container promos use this to replace the text, set their own id such as "gallery
 * A pie", and clear the description with undefined.
 */
const promo = {
  text: 'Move your ISA here and get £100',
  description: 'For £10,000 or more',
  buttonText: 'See how',
  ImageComponent: LoadingImage,
  onPress: noop,
  disableLocalStorage: true,
};

export function OffersSection() {
  // Serves only as the key of the promo block. A new number makes React discard that block and
  // mount it again, which drops any state its components held.
  const [visit, setVisit] = useState(0);
  const showAllHints = useReduxAction(hintsSlice.actions.resetAllHiddenHints);
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 20, gap: 20 }}>
      <CoreView key={visit} gap={20}>
        <Promo {...promo} id="galleryHighlight" highlight="Until 31 January" marginHorizontal={20} />
        <Promo
          id="galleryTiny"
          size="tiny"
          ImageComponent={LoadingImage}
          text="Transfers to your own account don’t count"
          marginHorizontal={20}
          disableLocalStorage
        />
        <PromosContainer
          title="Start with one of these"
          containerOffsetTop={Number.MAX_SAFE_INTEGER}
          promos={['A pie', 'A share', 'A transfer'].map((text) => ({ ...promo, id: `gallery ${text}`, text, description: undefined }))}
        />
        <Promo {...promo} id="galleryXL" size="xl" marginHorizontal={20} />
      </CoreView>
      <CoreView paddingHorizontal={20} gap={12}>
        <Hint category="trade" id="equity-limit-order-buy-share" />
        <Hint category="pie" id="rebalance" showSeparatorWhenHidden />
        <CoreButton.SecondarySmall
          text="Bring all back"
          onPress={() => {
            // Hints sit outside the keyed block, so the remount does not touch them and they
            // depend on this action.
            showAllHints();
            // Moves the key from 0 to 1, then 2 and so on, so each rendered press gives a key not
            // used before.
            setVisit(visit + 1);
          }}
        />
        <FeatureList id="portfolio-transfer-in-no-promo" ordered marginTop={10} />
        <FeatureList id="portfolio-transfer-in-no-promo" listItemIcon="info" />
        {['Most people start here', undefined].map((highlightText) => (
          <HighlightedTileContainer key={highlightText ?? ''} highlightText={highlightText} onPress={noop}>
            <CoreText.ContentLight padding={20}>Round up what you pay by card, and invest the change.</CoreText.ContentLight>
          </HighlightedTileContainer>
        ))}
      </CoreView>
    </CoreScrollView>
  );
}

/*
 * Asks for a thumbs up or down and passes the answer to onRate as true or false. The first press
 * flips isRated, upon which FadeInOut fades the question out and the thanks in.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '../CoreAnimations';
import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';

/** Asks once whether a generated text was of use, and says thank you. */
export function AiRating({ onRate }: { onRate: (isPositive: boolean) => void }) {
  const translate = useTranslate();
  // Nothing sets it back, so the question returns only with a new mount.
  const [isRated, setIsRated] = useState(false);
  // Changes the state first: FadeInOut stops taking presses on the buttons as soon as its
  // condition is false, even while they fade.
  const rate = (isPositive: boolean) => {
    setIsRated(true);
    onRate(isPositive);
  };
  const ThankYou = () => (
    <CoreView height={78} justifyContent="center">
      <CoreText.DescriptionLight color="text2" textAlign="center">
        {translate('UIControls.thankYou')}
      </CoreText.DescriptionLight>
    </CoreView>
  );
  // Both sides are 78 high, so what lies below doesn't move when they change places.
  return (
    <CoreAnimations.FadeInOut condition={!isRated} FalseComponent={ThankYou} height={78}>
      <CoreText.DescriptionLight color="text2" textAlign="center">
        {translate('instrument.ai-summary.was-this-helpful')}
      </CoreText.DescriptionLight>
      <CoreView flexDirection="row" justifyContent="center" gap={20}>
        <CoreButton.Icon
          icon="actions-utilities-thumbs-up"
          iconSize={24}
          iconColor="icon"
          aria-label={translate('UIControls.Yes')}
          onPress={() => rate(true)}
        />
        <CoreButton.Icon
          icon="actions-utilities-thumbs-down"
          iconSize={24}
          iconColor="icon"
          aria-label={translate('UIControls.No')}
          onPress={() => rate(false)}
        />
      </CoreView>
    </CoreAnimations.FadeInOut>
  );
}

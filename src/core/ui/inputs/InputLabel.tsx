import Animated from 'react-native-reanimated';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { growWithFontScale } from '@/platform/fontScale';
import { getMotionDuration } from '../animations/motion';
import { getFontPropertiesForSizeAndWeight } from '../fonts';
import { useFontScale } from '../fontScale';

type Props = {
  label: string;
  /** Small above the value, instead of large in its place. */
  isRaised: boolean;
  color: string;
  testID?: string;
};

export function InputLabel({ label, isRaised, color, testID }: Props) {
  const languageCode = useTranslationLanguageCode();
  const restingOffset = 4 + 10 * useFontScale();
  return (
    <Animated.Text
      numberOfLines={1}
      adjustsFontSizeToFit
      testID={testID}
      style={[
        growWithFontScale({
          ...getFontPropertiesForSizeAndWeight(15, 350, false, languageCode),
          lineHeight: 20,
          fontSize: isRaised ? 12 : 15,
        }),
        {
          color,
          transform: [{ translateY: isRaised ? 0 : restingOffset }],
          transitionProperty: ['fontSize', 'transform'],
          transitionDuration: getMotionDuration(150),
        },
      ]}
    >
      {label}
    </Animated.Text>
  );
}

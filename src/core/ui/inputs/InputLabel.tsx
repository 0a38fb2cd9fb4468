import Animated from 'react-native-reanimated';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { getMotionDuration } from '../animations/motion';
import { getFontPropertiesForSizeAndWeight } from '../fonts';

type Props = {
  label: string;
  /** Small above the value, instead of large in its place. */
  isRaised: boolean;
  color: string;
  testID?: string;
};

export function InputLabel({ label, isRaised, color, testID }: Props) {
  const languageCode = useTranslationLanguageCode();
  return (
    <Animated.Text
      numberOfLines={1}
      adjustsFontSizeToFit
      testID={testID}
      style={[
        getFontPropertiesForSizeAndWeight(15, 350, false, languageCode),
        {
          color,
          lineHeight: 20,
          fontSize: isRaised ? 12 : 15,
          transform: [{ translateY: isRaised ? 0 : 14 }],
          transitionProperty: ['fontSize', 'transform'],
          transitionDuration: getMotionDuration(150),
        },
      ]}
    >
      {label}
    </Animated.Text>
  );
}

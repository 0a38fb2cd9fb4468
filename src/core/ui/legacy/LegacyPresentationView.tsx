import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { useAppContext } from './useAppContext';
import { LegacyImage } from './LegacyImage';

type Words = { text: string; alignCenter?: boolean };

export type LegacyPresentationViewProps = {
  /** By its name among the theme's pictures. */
  headerImage?: string;
  title?: { type: 'text'; text: string };
  subtitle?: Words;
  description?: Words;
  content?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A picture, a heading and a few words. */
export function LegacyPresentationView({ headerImage, title, subtitle, description, content, style }: LegacyPresentationViewProps) {
  const { theme } = useAppContext();
  return (
    <CoreView paddingHorizontal={20} gap={20} style={style}>
      {headerImage ? <LegacyImage source={theme.images[headerImage]} style={{ width: 180, height: 180, alignSelf: 'center' }} /> : null}
      {title ? (
        <CoreText.Heading textAlign="center" lineHeight="compact">
          {title.text}
        </CoreText.Heading>
      ) : null}
      {[subtitle, description].map((words, index) =>
        words ? (
          <CoreText.ContentLight key={index} textAlign={words.alignCenter ? 'center' : 'left'}>
            {words.text}
          </CoreText.ContentLight>
        ) : null,
      )}
      {content}
    </CoreView>
  );
}

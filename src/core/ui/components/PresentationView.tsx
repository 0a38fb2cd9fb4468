import type { ComponentType, ReactNode } from 'react';
import { useFlyoutName } from '@/core/layout/flyouts/useFlyoutName';
import { CoreText, type CoreTextProps } from '../CoreText';
import { CoreView } from '../CoreView';

type Props = {
  ImageComponent?: ComponentType;
  title?: string;
  onTitleLinkPress?: CoreTextProps['onLinkPress'];
  subtitle?: string;
  SubtitleTextComponent?: (props: CoreTextProps) => ReactNode;
  onSubtitleLinkPress?: CoreTextProps['onLinkPress'];
  /** Of the subtitle. */
  alignCenter?: boolean;
};

/** A picture, a heading and a few words: what a confirmation, a warning or an empty state says. */
export function PresentationView({
  ImageComponent,
  title,
  onTitleLinkPress,
  subtitle,
  SubtitleTextComponent: Subtitle = CoreText.ContentLight,
  onSubtitleLinkPress,
  alignCenter = true,
}: Props) {
  useFlyoutName(title);
  return (
    <CoreView gap={20} padding={20} alignItems="center">
      {ImageComponent && <ImageComponent />}
      {title ? (
        <CoreText.Heading
          role="heading"
          textAlign="center"
          lineHeight="compact"
          onLinkPress={onTitleLinkPress}
          testID="presentation-title-text"
        >
          {title}
        </CoreText.Heading>
      ) : null}
      {subtitle ? (
        <Subtitle textAlign={alignCenter ? 'center' : 'left'} onLinkPress={onSubtitleLinkPress} testID="presentation-description">
          {subtitle}
        </Subtitle>
      ) : null}
    </CoreView>
  );
}

/** All that a page or a list has to say, in its middle. */
export const CentredPresentationView = (props: Props) => (
  <CoreView flex={1} justifyContent="center">
    <PresentationView {...props} />
  </CoreView>
);

import type { ReactNode } from 'react';
import type { BottomActionsProps } from '../BottomActions';
import { CoreScrollView } from '../CoreScrollView';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { ValueText } from '../ValueText';
import { useTitleScroll } from './pageTitle';

type Props = {
  /** 60 points or less. */
  picture?: ReactNode;
  name: string;
  /** The one number that matters. */
  figure?: string;
  /** What it means, or how it changed. */
  description?: ReactNode;
  bottomActionsProps?: BottomActionsProps;
  /** Sections, each under its `GroupHeader`. */
  children?: ReactNode;
};

/** One thing: what it is, the number that matters, then the rest in sections. */
export function DetailPage({ picture, name, figure, description, bottomActionsProps, children }: Props) {
  const onScroll = useTitleScroll();
  return (
    <CoreScrollView onScroll={onScroll} bottomActionsProps={bottomActionsProps} contentContainerStyle={{ gap: 20 }}>
      <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={5}>
        {picture ? <CoreView marginBottom={10}>{picture}</CoreView> : null}
        <CoreText.ContentTitle plain role="heading" lineHeight="compact">
          {name}
        </CoreText.ContentTitle>
        {figure !== undefined && (
          <ValueText Text={CoreText.Heading} fontSize={36} monospacedDigits lineHeight="compact">
            {figure}
          </ValueText>
        )}
        {typeof description === 'string' ? <CoreText.DescriptionLight>{description}</CoreText.DescriptionLight> : description}
      </CoreView>
      {children}
    </CoreScrollView>
  );
}

/*
 * Frames a choice of pies in a scroll view: an optional header, a centred title with a
 * description, then the children. It keeps no state; the ref and the scroll props are handed on,
 * so that a parent can follow or steer the scrolling.
 */
import type { ComponentType, ReactNode, Ref } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView, type CoreScrollViewProps } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';

type Props = {
  ref?: Ref<ScrollViewInstance>;
  scrollViewProps?: CoreScrollViewProps;
  /**
   * Rendered without props. It should be a stable component: one defined anew on each render would
   * be mounted afresh each time.
   */
  Header?: ComponentType;
  /** For who follows how far the heading has scrolled away. */
  headingTextThresholdElementProps?: Pick<CoreViewProps, 'onLayout'>;
  children?: ReactNode;
};

/**
 * Lets short content fill the height. The caller's scroll props are spread after it, so a
 * contentContainerStyle among them replaces this one instead of being merged.
 */
const content = { flexGrow: 1, paddingTop: 10 } as const;

/** What pies are for, above a choice of them. */
export function SuggestedPiesContainer({ ref, scrollViewProps, Header, headingTextThresholdElementProps, children }: Props) {
  const translate = useTranslate();
  return (
    <CoreScrollView ref={ref} alwaysBounceVertical={false} contentContainerStyle={content} {...scrollViewProps}>
      {Header && <Header />}
      <CoreView marginHorizontal={20} {...headingTextThresholdElementProps}>
        <CoreText.Heading role="heading" textAlign="center">
          {translate('start-investing-with-pies.title')}
        </CoreText.Heading>
      </CoreView>
      <CoreText.ContentLight color="text2" textAlign="center" marginTop={5} marginBottom={20} marginHorizontal={20}>
        {translate('start-investing-with-pies.description')}
      </CoreText.ContentLight>
      {children}
    </CoreScrollView>
  );
}

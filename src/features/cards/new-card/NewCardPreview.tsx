/*
 * Draws a large card at a width that fits its container, and a scrolling page that centres this
 * card above a title and subtitle. NewCardPage hands its card props on unchanged, and whatever
 * else it gets goes to the scroll view.
 */
import type { ComponentProps } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView, type CoreScrollViewProps } from '@/core/ui/CoreScrollView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { CardPreview } from '../card-picture/CardPreview';

type Props = Omit<ComponentProps<typeof CardPreview>, 'size' | 'width'>;

/** The card that is chosen, as wide as a phone. */
export function NewCardPreview(props: Props) {
  // The padding is taken off on both sides. Were it 20, a container of 360 would give 320, and
  // from 390 upwards the cap of 350 holds.
  const { width } = useContainerDimensions();
  return <CardPreview {...props} size="big" width={Math.min(350, width - 2 * DefaultScrollViewPadding)} />;
}

type PageProps = Pick<CoreScrollViewProps, 'bottomActionsProps' | 'testID'> & { card: Props; title?: string; subtitle?: string };

/** The card and what there is to say of it. */
export const NewCardPage = ({ card, title, subtitle, ...props }: PageProps) => (
  <CoreScrollView
    {...props}
    contentContainerStyle={{
      flexGrow: 1,
      justifyContent: 'center',
      alignItems: 'center',
      paddingHorizontal: DefaultScrollViewPadding,
      paddingTop: DefaultScrollViewPadding,
      gap: 10,
    }}
  >
    <NewCardPreview {...card} />
    <PresentationView title={title} subtitle={subtitle} />
  </CoreScrollView>
);

import { DefaultScrollViewPadding } from '../scrollInsets';
import { HorizontalSeparator } from '../separators';
import { useColors } from '../theme';

/** Parts a screen, across the padding of its scroll view. */
export const SectionSeparator = () => (
  <HorizontalSeparator height={5} color={useColors().altBackground} marginHorizontal={-DefaultScrollViewPadding} />
);

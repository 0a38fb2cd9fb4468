import { DefaultScrollViewPadding } from '../scrollInsets';
import { HorizontalSeparator } from '../separators';

export const SectionSeparatorHeight = 5;

/** Between the sections of a list. */
export const ListSectionSeparator = ({ marginHorizontal }: { marginHorizontal?: number }) => (
  <HorizontalSeparator height={SectionSeparatorHeight} color="altBackground" marginHorizontal={marginHorizontal} />
);

/** Parts a screen, across the padding of its scroll view. */
export const SectionSeparator = () => <ListSectionSeparator marginHorizontal={-DefaultScrollViewPadding} />;

import { CoreRow, type CoreViewProps } from '../CoreView';
import { Icon } from '../Icon';
import { HorizontalSeparator } from '../separators';

/** Between amounts that are added up. */
export const SeparatorWithPlus = (props: Omit<CoreViewProps, 'children'>) => (
  <CoreRow gap={10} {...props}>
    <HorizontalSeparator flex={1} />
    <Icon name="16-plus" size={16} color="altIcon" />
    <HorizontalSeparator flex={1} />
  </CoreRow>
);

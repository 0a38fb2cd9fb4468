import type { ReactNode } from 'react';
import { CoreText, type CoreTextProps } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { GroupHeader, type GroupHeaderProps } from '../GroupHeader';
import { ListSectionSeparator } from './SectionSeparator';

const arrows = {
  collapsed: 'direction-direction-down-thickness-default-size-medium',
  expanded: 'direction-direction-up-thickness-default-size-medium',
  away: 'direction-direction-forward-thickness-default',
};

/** The sum of a section. It stands on one line with the figures beneath it. */
const SectionValueText = (props: CoreTextProps) => <CoreText.ContentTitle plain {...props} />;

type Props = Pick<GroupHeaderProps, 'rightText' | 'RightTextComponent'> &
  Pick<CoreViewProps, 'onLayout'> & {
    title: string;
    hasTopSeparator: boolean;
    /** Absent where there is nothing to fold away. */
    isCollapsed?: boolean;
    onPress?: () => void;
    /** What stays in sight while the section is collapsed. */
    children?: ReactNode;
  };

/** Opens a section of a list, and folds it away. */
export const SectionHeaderRow = ({ title, hasTopSeparator, isCollapsed, onPress, onLayout, children, ...props }: Props) => (
  <CoreView onLayout={onLayout} backgroundColor="mainBackground">
    {hasTopSeparator && <ListSectionSeparator />}
    <GroupHeader
      size="large"
      adjustsTitleFontSizeToFit
      RightTextComponent={SectionValueText}
      {...props}
      title={title}
      titleIcon={isCollapsed === undefined ? onPress && arrows.away : arrows[isCollapsed ? 'collapsed' : 'expanded']}
      onPress={onPress}
      aria-expanded={isCollapsed === undefined ? undefined : !isCollapsed}
    />
    {children}
  </CoreView>
);

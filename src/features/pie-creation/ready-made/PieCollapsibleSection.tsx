import { type ComponentType, type ReactNode, useState } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import type { CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import type { PressAction } from '@/core/ui/pressAction';

type Props = {
  title: string;
  defaultIsCollapsed?: boolean;
  onTitleIconPress?: PressAction;
  disableLeftTitleSpacing?: boolean;
  rightText?: string;
  RightTextComponent?: ComponentType<CoreTextProps>;
  children: ReactNode;
};

/** A section that folds under its title. */
export function PieCollapsibleSection({ defaultIsCollapsed = false, onTitleIconPress, children, ...header }: Props) {
  const [isCollapsed, setIsCollapsed] = useState(defaultIsCollapsed);
  return (
    <CoreView>
      <GroupHeader
        {...header}
        size="large"
        adjustsTitleFontSizeToFit
        titleIcon={onTitleIconPress && 'info-small'}
        onTitleIconPress={onTitleIconPress}
        rightIcon={`direction-direction-${isCollapsed ? 'down' : 'up'}-thickness-default-size-medium`}
        aria-expanded={!isCollapsed}
        onPress={() => setIsCollapsed(!isCollapsed)}
      />
      <CoreAnimations.Collapsible collapsed={isCollapsed}>{children}</CoreAnimations.Collapsible>
    </CoreView>
  );
}

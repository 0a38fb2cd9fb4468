import type { ReactNode } from 'react';
import { BottomActions, type BottomActionsProps } from '@/core/ui/BottomActions';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Portal } from '@/core/ui/Portal';
import { useContainerSafeAreaInsets } from '../container';

export const FLYOUT_HEADER = 'flyout-header';
export const FLYOUT_FOOTER = 'flyout-footer';

type Props = { children?: ReactNode };

/** Draws its children below the flyout's scrolling content: the buttons. */
export const FlyoutFooterPortal = ({ children }: Props) => <Portal name={FLYOUT_FOOTER}>{children}</Portal>;

/** The flyout's main buttons. */
export const FlyoutActions = (props: BottomActionsProps) => (
  <FlyoutFooterPortal>
    <BottomActions {...props} />
  </FlyoutFooterPortal>
);

/** For a footer that is more than `BottomActions`. It knows the phone's own bar only where it is drawn, not where it is written. */
export const FlyoutFooterView = (props: CoreViewProps) => (
  <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())} {...props} />
);

/** Draws its children at the top of the flyout, for contents with a header of their own. */
export const FlyoutHeaderBlackPortal = ({ children }: Props) => <Portal name={FLYOUT_HEADER}>{children}</Portal>;

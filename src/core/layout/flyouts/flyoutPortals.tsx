import type { ReactNode } from 'react';
import { Portal } from '@/core/ui/Portal';

export const FLYOUT_HEADER = 'flyout-header';
export const FLYOUT_FOOTER = 'flyout-footer';

type Props = { children?: ReactNode };

/** Draws its children below the flyout's scrolling content: the buttons. */
export const FlyoutFooterPortal = ({ children }: Props) => <Portal name={FLYOUT_FOOTER}>{children}</Portal>;

/** Draws its children at the top of the flyout, for contents with a header of their own. */
export const FlyoutHeaderBlackPortal = ({ children }: Props) => <Portal name={FLYOUT_HEADER}>{children}</Portal>;

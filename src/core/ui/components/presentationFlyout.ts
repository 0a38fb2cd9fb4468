import type { ComponentProps } from 'react';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { BottomActionsProps } from '../BottomActions';
import type { CoreButtonProps } from '../CoreButton';
import type { PresentationView } from './PresentationView';

/** It closes the flyout only when its handler does. */
export type FlyoutButton = Omit<CoreButtonProps, 'onPress'> & { onPress?: (close: (answer?: unknown) => void) => void };

export type PresentationFlyoutProps = Omit<BottomActionsProps, 'primaryButton' | 'secondaryButton' | 'tertiaryButton'> &
  Pick<ComponentProps<typeof PresentationView>, 'ImageComponent' | 'title' | 'subtitle' | 'alignCenter'> & {
    primaryButton?: FlyoutButton;
    secondaryButton?: FlyoutButton;
    tertiaryButton?: FlyoutButton;
  };

/** A picture, a heading, a few words and up to three buttons: a confirmation, a warning, a notice. */
export const presentationFlyout = registerFlyout<PresentationFlyoutProps>({
  id: 'presentation',
  // Where the only button agrees to something, a dialog needs another way out.
  header: { headerVisibility: ({ secondaryButton, tertiaryButton }) => (secondaryButton || tertiaryButton ? 'never' : 'always') },
  content: lazy(() => import('./PresentationFlyoutContent').then((module) => module.PresentationFlyoutContent)),
});

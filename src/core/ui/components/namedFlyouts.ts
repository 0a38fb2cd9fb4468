import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';
import type { LegacyPresentationViewProps } from '../legacy/LegacyPresentationView';
import type { SelectableItem, SelectableListProps } from './SelectableList';

export type InformationFlyoutParams = {
  title?: string;
  message: string;
  /** Its label; without one there is no button. */
  button?: string;
  buttonType?: 'secondary';
  /** Stays in view below a long message. */
  isButtonDocked?: boolean;
  onButtonPress?: () => void;
  textAlign?: TextStyle['textAlign'];
};
export type CustomFlyoutParams = { content: (close: () => void) => ReactNode };
export type UnoptimizedSelectableListFlyoutParams = {
  title: string;
  selectableListProps: Pick<SelectableListProps, 'items'> & Partial<SelectableListProps>;
  onSelect: (id: string) => void;
};
export type UnoptimizedSelectionFlyoutParams = {
  title: string;
  items: readonly SelectableItem[];
  selectedItemId?: string;
  onSelect: (id: string) => void;
};

export type PresentationFlyoutParams = {
  title?: string;
  presentationViewProps: LegacyPresentationViewProps;
  style?: StyleProp<ViewStyle>;
  /** When the content goes. */
  onClose?: () => void;
};

const header = { getTitle: (_translate: unknown, { title }: { title?: string }) => title };

registerNamedFlyout<InformationFlyoutParams>('information', {
  header,
  content: lazy(() => import('./namedFlyoutContents').then((module) => module.InformationFlyoutContent)),
});

registerNamedFlyout<CustomFlyoutParams>('custom', {
  content: lazy(() => import('./namedFlyoutContents').then((module) => module.CustomFlyoutContent)),
  scrollable: false,
});

registerNamedFlyout<UnoptimizedSelectableListFlyoutParams>('unoptimizedSelectableList', {
  header,
  content: lazy(() => import('./namedFlyoutContents').then((module) => module.UnoptimizedSelectableListFlyoutContent)),
  scrollable: false,
});

registerNamedFlyout<UnoptimizedSelectionFlyoutParams>('unoptimizedSelectionFlyout', {
  header,
  content: lazy(() => import('./namedFlyoutContents').then((module) => module.UnoptimizedSelectionFlyoutContent)),
  scrollable: false,
});

registerNamedFlyout<PresentationFlyoutParams>('presentation', {
  header,
  content: lazy(() => import('./namedFlyoutContents').then((module) => module.NamedPresentationFlyoutContent)),
});

import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { LegacyPresentationViewProps } from '../legacy/LegacyPresentationView';
import type { SelectableItem, SelectableListProps } from './SelectableList';

export type InformationFlyoutParams = {
  title?: string;
  message?: string;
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

export const informationFlyout = registerFlyout<InformationFlyoutParams>({
  id: 'information',
  header,
  content: lazy(() => import('./generalFlyoutContents').then((module) => module.InformationFlyoutContent)),
});

/** @public */
export const customFlyout = registerFlyout<CustomFlyoutParams>({
  id: 'custom',
  content: lazy(() => import('./generalFlyoutContents').then((module) => module.CustomFlyoutContent)),
  scrollable: false,
});

export const selectableListFlyout = registerFlyout<UnoptimizedSelectableListFlyoutParams>({
  id: 'unoptimizedSelectableList',
  header,
  content: lazy(() => import('./generalFlyoutContents').then((module) => module.UnoptimizedSelectableListFlyoutContent)),
  scrollable: false,
});

export const selectionFlyout = registerFlyout<UnoptimizedSelectionFlyoutParams>({
  id: 'unoptimizedSelectionFlyout',
  header,
  content: lazy(() => import('./generalFlyoutContents').then((module) => module.UnoptimizedSelectionFlyoutContent)),
  scrollable: false,
});

export const legacyPresentationFlyout = registerFlyout<PresentationFlyoutParams>({
  id: 'legacyPresentation',
  header,
  content: lazy(() => import('./generalFlyoutContents').then((module) => module.NamedPresentationFlyoutContent)),
});

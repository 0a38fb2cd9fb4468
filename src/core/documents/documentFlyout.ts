import type { ReactNode } from 'react';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

type Common = {
  title?: string;
  /** Fixes the height of the document to its width. */
  aspectRatio?: number;
  /** Keeps the height that the flyout had once the page had loaded. */
  disableResizing?: boolean;
  hideHeaderRightContent?: boolean;
};

export type DocumentFlyoutParams = Common &
  (
    | {
        type: 'webview';
        url: string;
        /** Of a PDF file. */
        fileName?: string;
        /** Beneath the page; told whether it has loaded. */
        renderFooter?: (loaded: boolean) => ReactNode;
      }
    /** The app's own text, with markup. */
    | { type: 'localized'; text: string }
  );

export const documentFlyout = registerFlyout<DocumentFlyoutParams>({
  id: 'document',
  header: { getTitle: (_translate, { title }) => title, titleTestID: 'document-flyout-title' },
  getLabel: (translate) => translate('Accessibility.document'),
  content: lazy(() => import('./DocumentFlyoutContent').then((module) => module.DocumentFlyoutContent)),
  scrollable: false,
});

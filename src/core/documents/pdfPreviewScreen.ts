import type { ReactNode } from 'react';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { getUrlPathLastPart } from '@/core/util/urls';

export type PdfPreviewParams = {
  /** An address or a local file. */
  source: string;
  title?: string;
  /** Under which it is saved or handed on; the last part of its address by default. */
  fileName?: string;
  /** Beneath the document; told whether it has loaded. */
  renderFooter?: (loaded: boolean) => ReactNode;
  hideHeaderRightContent?: boolean;
};

export const getPdfFileName = ({ source, fileName }: PdfPreviewParams): string | undefined => fileName ?? getUrlPathLastPart(source);

const ShareDocumentButton = lazy(() => import('./ShareDocumentButton').then((module) => module.ShareDocumentButton));

export const pdfPreviewScreen = registerScreen<PdfPreviewParams>({
  id: 'pdfPreview',
  header: {
    getTitle: (_translate, { title }) => title ?? '',
    getLabel: (translate) => translate('Accessibility.document'),
    buttons: { use: (params) => (getPdfFileName(params) && !params.hideHeaderRightContent ? [ShareDocumentButton] : []) },
  },
  content: lazy(() => import('./PdfPreviewScreenContent').then((module) => module.PdfPreviewScreenContent)),
  layouts: LayoutPresets.SingleColumn([], [], {
    type: 'condition',
    if: TabletLayoutDimensionsConstraint,
    then: { type: 'modal', staticHeight: true, maxWidth: 900 },
    else: { type: 'full-screen-modal' },
  }),
});

/** For who has acted in a document's footer. */
export const closePfdDocument = pdfPreviewScreen.closeAllModals;

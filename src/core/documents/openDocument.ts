import { isUrlToPdfFile } from '@/core/util/urls';
import { documentFlyout } from './documentFlyout';
import type { DocumentFlyoutParams } from './documentFlyout';
import { pdfPreviewScreen } from './pdfPreviewScreen';

export type DocumentRequest = DocumentFlyoutParams & { shouldAvoidKeyboard?: boolean };

/** Shows a page, a PDF file or a text that the app has. */
export function openDocument(request: DocumentRequest): void {
  if (request.type === 'webview' && isUrlToPdfFile(request.url)) {
    const { url, title, hideHeaderRightContent, renderFooter, fileName } = request;
    void pdfPreviewScreen.open({ source: url, title, hideHeaderRightContent, renderFooter, fileName }, { strategy: 'modal' });
  } else {
    const { shouldAvoidKeyboard, ...params } = request;
    void documentFlyout.open(params, { shouldAvoidKeyboard });
  }
}

export const openWebViewDocument = (url: string): void => openDocument({ type: 'webview', url });

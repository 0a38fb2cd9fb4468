import { logException } from '@/core/analytics/crashReporter';
import { type Result, err, ok } from '@/core/util/result';
import { followPress } from '@/core/util/unansweredPresses';
import { isUrlToPdfFile } from '@/core/util/urls';
import { pdfPreviewScreen } from './pdfPreviewScreen';
import { resolvePdfFileUrl } from './resolvePdfFileUrl';

type Request = {
  url: string;
  title?: string;
  fileName?: string;
  /** For documents that the service makes when they are asked for. */
  async?: boolean;
};

let lastRequest: Request | undefined;

/** Shows a PDF file once it is there. A failure has been told when this answers; another try is the customer's. */
export async function openPdfPreview(request: Request): Promise<Result<undefined, { message: string }>> {
  const { url, title, fileName } = request;
  if (!isUrlToPdfFile(url)) return err({ message: `${url} is not a PDF` });
  lastRequest = request;
  const resolved = await followPress(() => resolvePdfFileUrl(url, request.async));
  // Whoever missed the row they meant has pressed another one since.
  if (!resolved || request !== lastRequest) return err({ message: 'Nobody waits for it any more' });
  if (resolved.ok) {
    await pdfPreviewScreen.open({ source: resolved.data, title, fileName }, { strategy: 'modal' });
    return ok();
  }
  const { type, message, handle } = resolved.error;
  if (type === 'BusinessException') logException(`Error opening PDF: ${message}`, { team: 'reporting', data: request });
  handle();
  return err({ message });
}

import { isServiceUrl } from '@/core/api/apiConfiguration';
import { translate } from '@/core/l10n/translate';
import { fetchFile } from '@/core/storage/files';
import { showAlert, showNoConnectionAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { type Result, err, ok } from '@/core/util/result';
import { getIsOnline } from '@/platform/network';
import { keepDocumentFile } from './documentFiles';

export type PdfError = {
  type: 'NoConnection' | 'NoData' | 'NotGeneratedYet' | 'BusinessException';
  message: string;
  /** Tells the customer. */
  handle: () => void;
};

const showNoDocumentAlert = (): void => showAlert({ title: translate('ChartBaseViewParent.noData') });

const showNotGeneratedYet = (): void =>
  void presentationFlyout.open({
    ImageComponent: LoadingImage,
    title: translate('document-central-generating.title'),
    subtitle: translate('document-central-generating.description'),
    primaryButton: { text: translate('UIControls.close'), onPress: (close) => close() },
  });

/** Asks the service to make the document, if it isn't there yet, instead of waiting for it. */
function toAsyncUrl(url: string): string {
  const [path, query] = url.split('?');
  return `${path}?async=true${query ? `&${query}` : ''}`;
}

/**
 * The address from which the document can be shown, once the service has given it. `isAsync`: for documents that are made when they are
 * asked for. Other hosts aren't asked: they get nothing of ours.
 */
export async function resolvePdfFileUrl(address: string, isAsync = false): Promise<Result<string, PdfError>> {
  if (!getIsOnline()) return err({ type: 'NoConnection', message: 'No Connection', handle: showNoConnectionAlert });
  if (!isServiceUrl(address)) return ok(address);
  const url = isAsync ? toAsyncUrl(address) : address;
  try {
    return await new Promise((resolve, reject) => {
      fetchFile(url, async (response) => {
        if (response.status >= 500) throw new Error(`The document was answered with the status ${response.status}`);
        if (!response.ok) return resolve(err({ type: 'NoData', message: await response.text(), handle: showNoDocumentAlert }));
        if (isAsync && response.status === 202) {
          return resolve(err({ type: 'NotGeneratedYet', message: 'The document is still generating', handle: showNotGeneratedYet }));
        }
        const file = keepDocumentFile(url, response);
        resolve(ok(url));
        // Until it is all there, it ends with its account.
        await file;
      }).catch(reject);
    });
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error);
    return err({ type: 'BusinessException', message, handle: showSomethingWentWrongAlert });
  }
}

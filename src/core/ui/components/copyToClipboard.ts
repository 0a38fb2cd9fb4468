import { translate } from '@/core/l10n/translate';
import { reportError } from '@/core/util/reportError';
import { copyText, isCopyConfirmedBySystem } from '@/platform/clipboard';
import { showSomethingWentWrongAlert } from './alerts';
import { showToast } from './showToast';

type CopyOptions = {
  /** Says nothing. */
  silent?: boolean;
  /** Instead of "Copied". */
  message?: string;
};

/** Copies the text, and says so unless the system does. */
export function copyToClipboard(text: string, { silent, message }: CopyOptions = {}): void {
  copyText(text).then(
    () => {
      if (!silent && !isCopyConfirmedBySystem()) showToast(message ?? translate('UIControls.copied'));
    },
    (error) => {
      reportError(error, 'Copying');
      showSomethingWentWrongAlert();
    },
  );
}

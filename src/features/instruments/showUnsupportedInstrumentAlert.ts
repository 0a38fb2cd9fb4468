import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';

/** For an instrument that the service doesn't know, or no longer. */
export const showUnsupportedInstrumentAlert = (): void => showAlert(translate('instrument.unsupported'));

import { DateFormatters } from '@/core/l10n/dateFormatters';
import { localisationStore } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { readMoment } from '@/core/util/calendarDate';

/** To a customer who has tried to go on before the service lets them. */
export function tellWhenAvailable(deadline: string): void {
  const language = localisationStore.getState().currentTranslationLanguageCode;
  const date = readMoment(deadline);
  if (date) showAlert(translate('UIControls.availableAfterDate', { date: DateFormatters.localised['1 Jan 1970, 00:00'](language)(date) }));
}

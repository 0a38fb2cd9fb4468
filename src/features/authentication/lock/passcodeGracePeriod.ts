import type { Translate } from '@/core/l10n/translate';
import { Time } from '@/core/util/time';

type GracePeriodOption = { value: number; getText: (translate: Translate) => string };

const seconds = (n: number): GracePeriodOption => ({
  value: n * Time.SECOND,
  getText: (translate) => translate('passcode.settings.grace-period-option.n-seconds', { n }),
});
const minutes = (n: number): GracePeriodOption => ({
  value: n * Time.MINUTE,
  getText: (translate) => translate('passcode.settings.grace-period-option.n-minutes', { n }),
});

/** How long the app may be left before it asks for the passcode again. */
export const GracePeriodOptions: readonly GracePeriodOption[] = [
  { value: Time.SECOND, getText: (translate) => translate('passcode.settings.grace-period-option.immediately') },
  seconds(15),
  { value: Time.MINUTE, getText: (translate) => translate('passcode.settings.grace-period-option.1-minute') },
  minutes(5),
  minutes(10),
  minutes(15),
];

export const translateGracePeriodOption = (translate: Translate, value: number): string | undefined =>
  GracePeriodOptions.find((option) => option.value === value)?.getText(translate);

export const getGracePeriodForLogging = (ms: number): number => ms / Time.SECOND;

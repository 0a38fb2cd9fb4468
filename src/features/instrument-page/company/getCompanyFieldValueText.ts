import { DateFormatters } from '@/core/l10n/dateFormatters';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import type { CompanyDetailsRowValue } from '../companyDetails';

const { currency, number, percent } = NumberFormatters.localised;

export function getCompanyFieldValueText(field: CompanyDetailsRowValue, languageCode: string): string {
  switch (field.type) {
    case 'currency': {
      const { precision } = field;
      return field.compact
        ? currency.compact(languageCode, field.currency, undefined, precision, precision)(field.value)
        : currency['const-precision'](languageCode, field.currency, precision)(field.value);
    }
    case 'number': {
      const { precision } = field;
      return field.compact
        ? number.compact(languageCode, undefined, precision, precision)(field.value)
        : number['const-precision'](languageCode, precision)(field.value);
    }
    case 'percent':
      return percent['const-precision'](languageCode, field.precision)(field.value);
    case 'text':
      return field.value;
    case 'localised':
      return translate(field.value, formatServiceValues(field.params)) ?? '';
    case 'datetime':
      return DateFormatters.localised[field.format](languageCode)(field.value);
  }
}

/**
 * Lists the text keys that are put together at run time, with the values that fill their gaps. A
 * search for the full key wouldn't find these uses in the code.
 */
const statuses = ['MARRIED', 'SINGLE'];
const kinds = ['cancel', 'request'];

const periods = ['ALL', 'LAST_FIVE_YEARS', 'LAST_MONTH', 'LAST_YEAR'];

/**
 * With SINGLE, 'tax-exemption.marital-status.{}' gives 'tax-exemption.marital-status.SINGLE', as
 * the marital status row builds it.
 */
export const computedTexts = {
  'isa.chart-period.{}': periods,
  'isa.chart-period.{}.label': periods,
  'sipp.allowance.restriction.{}': ['MPAA'],
  // Only the service has one.
  'sipp.tax-relief.info-url': [],
  // A part of keys of Taxes
  'steuer-id': [],
  'tax-exemption.limit.{}': statuses,
  'tax-exemption.marital-status.{}': statuses,
  'tax-exemption.marital-status.{}.description': statuses,
  'tax-exemption.{}.message': ['changed', 'not-saved', 'unknown'],
  'tax-exemption.{}.title': ['changed', 'not-saved', 'unknown'],
  'tax-exemption.{}-loss-certificate.confirm': kinds,
  'tax-exemption.{}-loss-certificate.description': kinds,
  'tax-exemption.{}-loss-certificate.title': kinds,
  // As many as there are.
  'tax-exemption.{}-loss-certificate.card.description-{}': [],
  'tax-exemption.{}-loss-certificate.card.title-{}': [],
};

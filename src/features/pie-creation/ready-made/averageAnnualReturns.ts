import type { InstitutionalPie } from '@/features/pies/pieSchemas';

export type AverageAnnualReturns = NonNullable<InstitutionalPie['averageAnnualReturns']>;
export type AverageAnnualReturn = AverageAnnualReturns['fields'][number];

const intervals = ['fiveYears', 'threeYears', 'oneYear'];

/** Of several, the longest interval says most. */
export const findMostTellingReturn = (pie: InstitutionalPie | null | undefined): AverageAnnualReturn | undefined =>
  intervals.map((interval) => pie?.averageAnnualReturns?.fields.find(({ key }) => key === interval)).find(Boolean);

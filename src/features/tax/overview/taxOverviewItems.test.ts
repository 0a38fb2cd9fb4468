/*
 * Checks which rows the tax overview gets, in which order, for the ways in which its two sources
 * can load, fail or lack a part.
 */
import type { TaxOverview } from '../taxOverviewEndpoints';
import { getTaxOverviewItems } from './taxOverviewItems';

/**
 * Without a status there is no certificate at all, which differs from one that wasn't requested.
 */
const overview = (status?: 'NOT_REQUESTED' | 'REQUESTED'): TaxOverview => ({
  taxYear: 2026,
  exemption: { limit: 1000, used: 0 },
  lossCertificate: status ? { status, endTimestamp: '2026-12-15T23:59:59+01:00' } : null,
});
/**
 * The period is over by default, so a case has to set isOver to false to keep a certificate that
 * wasn't requested.
 */
const given = { hasOverviewFailed: false, isOver: true, documents: [], haveDocumentsFailed: false };

// Each case overrides the defaults above; the row types are joined by spaces, so order counts too.
// The three documents in the first case are placeholders.
test.each<[string, Partial<Parameters<typeof getTaxOverviewItems>[0]>, string]>([
  ['while all loads', { overview: null, documents: null }, 'exemption loss-certificate document document document'],
  ['neither order nor certificate', { overview: { ...overview(), exemption: null } }, ''],
  ['a certificate that can’t be requested any more', { overview: overview('NOT_REQUESTED') }, 'exemption'],
  ['… up to the end', { overview: overview('NOT_REQUESTED'), isOver: false }, 'exemption loss-certificate'],
  ['a requested one', { overview: overview('REQUESTED') }, 'exemption loss-certificate'],
  ['nothing but the documents', { overview: null, hasOverviewFailed: true }, 'exemption'],
  ['nothing but the overview', { overview: overview(), documents: null, haveDocumentsFailed: true }, 'exemption retry-documents'],
])('%s', (_name, change, expected) =>
  expect(
    getTaxOverviewItems({ overview: null, ...given, ...change })
      .map(({ type }) => type)
      .join(' '),
  ).toBe(expected),
);

import { z } from 'zod';
import { InstrumentCategorySchema } from '@/core/schemas/instrumentCategory';
import { InstrumentTypeSchema } from '@/features/instruments/instrument';
import { buildInstrumentExtendedDescription } from '@/features/instruments/instrumentTexts';
import type { SearchResultInstrument } from '../results/foundInstruments';

const HighlightSchema = z.object({ value: z.string() });

const SearchHitSchema = z.object({
  objectID: z.string(),
  __position: z.number(),
  __queryID: z.string().optional(),
  shortName: z.string(),
  name: z.string(),
  fullName: z.string(),
  exchangeName: z.string(),
  exchangeKey: z.string(),
  type: InstrumentTypeSchema,
  category: InstrumentCategorySchema,
  dealerExclusions: z.array(z.string()).optional(),
  supportedCountriesByDealer: z.record(z.string(), z.array(z.string())).optional(),
  isaIneligible: z.boolean().optional(),
  sippIneligible: z.boolean().optional(),
  _highlightResult: z
    .object({ shortName: HighlightSchema, name: HighlightSchema, fullName: HighlightSchema, exchangeName: HighlightSchema })
    .optional(),
});

const characters: Readonly<Record<string, string>> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: ' ' };
/** An index made of pages has them in its texts. */
const decode = ({ value }: { value: string }) =>
  value.replace(/&(?:(amp|lt|gt|quot|apos|nbsp)|#(\d{1,6})|#x([\dA-Fa-f]{1,5}));/g, (_reference, name, decimal, hex) =>
    name ? characters[name]! : String.fromCodePoint(decimal ? Number(decimal) : parseInt(hex, 16)),
  );

/** What can't be read is left out. */
export function searchTransformItems(hits: readonly unknown[]): SearchResultInstrument[] {
  return hits.flatMap((record) => {
    const read = SearchHitSchema.safeParse(record);
    if (!read.success) return [];
    const { name, _highlightResult: marked, ...hit } = read.data;
    const texts = marked
      ? {
          shortName: decode(marked.shortName),
          name: decode(marked.name),
          fullName: decode(marked.fullName),
          exchangeName: decode(marked.exchangeName),
        }
      : { ...hit, name };
    return {
      ...hit,
      ticker: hit.objectID,
      highlightedShortName: texts.shortName,
      fullName: texts.name,
      tradable: true,
      exchangeName: texts.exchangeName,
      description: buildInstrumentExtendedDescription(texts.shortName, texts.fullName, hit, texts.exchangeName),
    };
  });
}

const readAnswers = new WeakMap<object, SearchResultInstrument[]>();

/** The library asks for the same page several times. */
export function readSearchAnswer(hits: readonly unknown[], { results }: { results: object }): SearchResultInstrument[] {
  let read = readAnswers.get(results);
  if (!read) readAnswers.set(results, (read = searchTransformItems(hits)));
  return read;
}

import { createContext, useMemo } from 'react';
import type { Converter } from '@/core/ui/markup/Componentify';
import { useColors } from '@/core/ui/theme';
import { getSearchMatchConverters } from './createSearchMatchConverters';
import type { SearchPaginatedSection, SearchResultInstrument } from './foundInstruments';

export type SearchResultRow =
  | { type: 'instrument'; data: SearchResultInstrument; converters: readonly Converter[]; isLast: boolean }
  | { type: 'view-only-section-header' | 'tradable-instruments-footer' | 'loading' };

export const getSearchResultRowKey = (row: SearchResultRow): string => (row.type === 'instrument' ? row.data.ticker : row.type);

/** Also while none of it has come. */
export const getHasViewOnlySection = ({ data, isLastPage }: SearchPaginatedSection): boolean => data.length > 0 || !isLastPage;

type Sections = { tradableResults: SearchPaginatedSection; viewOnlyResults: SearchPaginatedSection };

/** Made anew only when a row changes, not while more are on their way. */
export function useSearchResultRows({ tradableResults, viewOnlyResults }: Sections): SearchResultRow[] {
  const converters = getSearchMatchConverters(useColors());
  return useMemo(
    () => createSearchResultRows({ tradableResults, viewOnlyResults }, converters),
    // oxlint-disable-next-line react/exhaustive-deps -- nothing else of the sections is read
    [tradableResults.data, tradableResults.isLastPage, viewOnlyResults.data, viewOnlyResults.isLastPage, converters],
  );
}

/** What can be bought, then the rest under its own heading. Without a rest the list goes on by itself. */
function createSearchResultRows({ tradableResults, viewOnlyResults }: Sections, converters: readonly Converter[]): SearchResultRow[] {
  const toRows = ({ data }: SearchPaginatedSection) =>
    data.map((result, index): SearchResultRow => ({ type: 'instrument', data: result, converters, isLast: index === data.length - 1 }));
  const tradable = toRows(tradableResults);
  const loading = { type: 'loading' } as const;
  if (!getHasViewOnlySection(viewOnlyResults)) return tradableResults.isLastPage ? tradable : [...tradable, loading];
  return [
    ...tradable,
    ...(tradableResults.isLastPage ? [] : [{ type: 'tradable-instruments-footer' } as const]),
    { type: 'view-only-section-header' },
    ...toRows(viewOnlyResults),
    ...(viewOnlyResults.isLastPage ? [] : [loading]),
  ];
}

type Paging = { isLoading: boolean; onLoadMore: () => void; retry?: () => void };

/** For the rows that load more. */
export const PagingContext = createContext<Paging>({ isLoading: false, onLoadMore() {} });

export const usePaging = ({ isLoading, loadMore, retry }: SearchPaginatedSection): Paging =>
  useMemo(() => ({ isLoading, onLoadMore: retry ?? loadMore, retry }), [isLoading, loadMore, retry]);

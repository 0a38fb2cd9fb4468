/*
 * Registers the screen that shows one instrument's feed. Its parameters name the instrument twice:
 * the ticker looks it up for the title, the cashtag stands in where that fails. The content is
 * imported lazily, while the header and its filter button are there from the start.
 */
import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { InstrumentFeedFiltersButton } from './InstrumentFeedFiltersButton';

export type InstrumentSocialFeedParams = { ticker: string; cashtag: string };

/** What customers and newspapers say about an instrument. */
export const instrumentSocialFeedScreen = registerScreen<InstrumentSocialFeedParams>({
  id: 'instrumentSocialFeed',
  header: {
    // An instrument that isn't found, or has no short name, goes by its cashtag.
    getTitle: (translate, { ticker, cashtag }) => `${getInstrument(ticker)?.shortName ?? cashtag} ${translate('label.feed')}`,
    buttons: [InstrumentFeedFiltersButton],
  },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  content: lazy(() => import('./InstrumentFeedScreenContent').then((module) => module.InstrumentFeedScreenContent)),
});

/*
 * Registers a short modal for one cashback, chosen by the `cashbackId` it is opened with. Its
 * content sits behind a dynamic import, apart from the registration itself.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export const cardsCashbackDetailsScreen = registerScreen<{ cashbackId: number }>({
  id: 'cardsCashbackDetails',
  header: { getTitle: (translate) => translate('cards.cashback.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./spending/cashback/CardsCashbackDetailsScreenContent').then((module) => module.CardsCashbackDetailsScreenContent),
  ),
});

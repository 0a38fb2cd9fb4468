import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** What the customers of this device looked at last, in the middle of a wide window. */
export const instrumentsRecentsScreen = registerScreen({
  id: 'instrumentsRecents',
  header: {
    getLabel: (translate) => translate('search.recents'),
    headerVisibility: 'nav-only',
    getNavigationButtonsColor: ({ white }) => white,
  },
  defaultParams: {},
  content: lazy(() => import('./InstrumentsRecentsScreenContent').then((module) => module.InstrumentsRecentsScreenContent)),
});

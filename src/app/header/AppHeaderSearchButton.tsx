/*
 * Shows the header's search as one of three things: a button while the search is closed, a field
 * while it is open and the wide header is available, and otherwise nothing. Hovering over the
 * button loads the search's first data ahead of the press, and a module-level record of the last
 * load keeps repeated hovers from loading again.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { lazy } from '@/core/layout/lazy';
import { searchTab } from '@/core/layout/mainTabs';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { fetchInitialSearchData } from '@/features/search/fetchInitialSearchData';
import { useIsSearchFieldWanted, useIsWideSearchHeaderAvailable } from '@/features/search/wideSearch';
import { getCustomerAccount } from '@/store/customer/customer';

const SearchField = lazy<object>(() => import('@/features/search/AppHeaderSearchField').then((module) => module.AppHeaderSearchField));

/** Opens the search, and is its field while that is open and stands beside its lists. Elsewhere the search has a field of its own. */
export function AppHeaderSearch({ compact }: { compact: boolean }) {
  const isOpen = searchTab.useIsOpened();
  // Read before the early return, since hooks have to run in the same order on every render.
  const isField = useIsWideSearchHeaderAvailable();
  if (!isOpen) return <AppHeaderSearchButton compact={compact} />;
  return isField ? (
    <CoreView flex={1} maxWidth={260}>
      <SearchField />
    </CoreView>
  ) : null;
}

export function AppHeaderSearchButton({ compact = false }: { compact?: boolean }) {
  const translate = useTranslate();
  const label = translate('SearchView.placeholder');
  const isFieldInHeader = useIsWideSearchHeaderAvailable();
  // The flag is written on each press, also as false, so a value left by an earlier press doesn't
  // linger when the header has the field.
  const open = () => {
    searchTab.open();
    useIsSearchFieldWanted.setState(!isFieldInHeader);
  };
  return (
    <CoreRow
      flexShrink={1}
      width={compact ? undefined : '100%'}
      maxWidth={200}
      padding={9}
      gap={9}
      borderRadius={100}
      backgroundColor="altBackground"
      hoverPressBaseColor="stroke"
      onHoverEnter={fetchSearchData}
      onPress={open}
      aria-label={label}
      testID="app-header-search-button"
    >
      <Icon name="search-selected-no" size={24} containerSize={32} color="text1" />
      {!compact && (
        <CoreText.DescriptionLight color="text2" lineHeight="compact" maxFontSizeMultiplier={MostFontScaleInBars}>
          {label}
        </CoreText.DescriptionLight>
      )}
    </CoreRow>
  );
}

/**
 * In milliseconds. After a load at 0 s, a hover at 10 s is skipped and one at 30 s loads again, as
 * does a hover at any time under another account.
 */
const FRESH_FOR = 30_000;
/**
 * With -Infinity the time passed is infinite, so the first call is never taken for a fresh one.
 */
let last = { accountId: 0, at: -Infinity };

/** A pointer over the button is about to press it. */
export function fetchSearchData(): void {
  const account = getCustomerAccount();
  if (!account || (account.id === last.accountId && Date.now() - last.at < FRESH_FOR)) return;
  // Noted before the load begins, so that hovers during it don't start a second one.
  last = { accountId: account.id, at: Date.now() };
  fetchInitialSearchData({ selectedAutomatedListId: appLocalStorage.get('selectedInstrumentList')[account.type][account.id] });
}

/*
 * Shows the app's footer tab bars for two kinds of account, a row of prominent tab buttons and two
 * call-to-action bars, without navigating anywhere. Simple tab handles built on one piece of local
 * state take the place of real ones, so a press only moves the highlight.
 */
import { useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { MainTabId } from '@/core/layout/mainTabIds';
import type { TabHandle } from '@/core/layout/tabs';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow } from '@/core/ui/CoreView';
import { CallToActionBar, FooterTabs, getFooterTabsHeight } from '../tabs/FooterTabs';
import { MainTabButton } from '../tabs/MainTabButton';

const { home, equityPortfolio, search, social, cards, more, cashIsaHome, cashIsaInterestOnCash, cashIsaPortfolioTransfers } = MainTabId;
const accounts = [
  [home, equityPortfolio, search, social, cards, more],
  [cashIsaHome, cashIsaInterestOnCash, cashIsaPortfolioTransfers, more],
];

export function MainTabsSection() {
  const { width } = useContainerDimensions();
  // Shared by both bars and the button row. As "more" is in both lists, opening it marks it in
  // each of them.
  const [openId, setOpenId] = useState<string>(home);
  // They open nothing here.
  const getTab = (id: string): TabHandle => ({
    id,
    open: () => setOpenId(id),
    getIsOpened: () => id === openId,
    // Uses no hook inside: handles are rebuilt on each render with the current openId, and that
    // render is what brings the new answer to the buttons.
    useIsOpened: () => id === openId,
    // Returns an empty function, so a caller can still unsubscribe.
    onDidOpen: () => () => {},
    traceWith() {},
  });
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 20, gap: 24 }}>
      {accounts.map((ids) => (
        <FooterTabs key={ids.join()} tabs={ids.map(getTab)} height={getFooterTabsHeight(width)} />
      ))}
      <CoreRow height={70}>
        {accounts[0]?.map((id) => (
          <MainTabButton key={id} tab={getTab(id)} prominent marginHorizontal={4} />
        ))}
      </CoreRow>
      <CallToActionBar type="practice" title="This is practice money" button={{ text: 'Use real money', onPress() {} }} />
      <CallToActionBar type="set-up" title="Your account isn’t ready yet" button={{ text: 'Start investing', onPress() {} }} />
    </CoreScrollView>
  );
}

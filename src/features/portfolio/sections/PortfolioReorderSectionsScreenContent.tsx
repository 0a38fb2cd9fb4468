import { useEffect } from 'react';
import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import type { PortfolioSection } from '@/core/schemas/portfolioSettings';
import { ReorderItemsDraggableList } from '@/core/ui/components/ReorderItemsDraggableList';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { logEquityPortfolioOptions } from '../equityPortfolioTabStore';
import { getAccountSetting, storeAccountSetting } from './accountSettings';
import { PortfolioTabSectionsTitleKeys, usePortfolioSectionsStore } from './portfolioSections';

/** Once, when the screen closes. */
function storeOrder(): void {
  const { sections } = usePortfolioSectionsStore.getState();
  const stored = getAccountSetting('portfolioSectionsOrderByAccountId');
  if (stored?.length === sections.length && sections.every((section, index) => section === stored[index])) return;
  storeAccountSetting('portfolioSectionsOrderByAccountId', [...sections]);
  logEquityPortfolioOptions('sections-order-changed');
}

export function PortfolioReorderSectionsScreenContent() {
  const translate = useTradingTypeSpecificTranslate();
  const { sections, setSections } = usePortfolioSectionsStore();
  useEffect(() => {
    const session = getSessionStamp();
    // Of another account there is another order in the store.
    return () => {
      if (isCurrentSession(session)) storeOrder();
    };
  }, []);
  return (
    <ReorderItemsDraggableList<PortfolioSection>
      items={sections}
      keyExtractor={(section) => section}
      getItemTitle={(section) => translate(PortfolioTabSectionsTitleKeys[section]) ?? ''}
      onOrderUpdated={setSections}
    />
  );
}

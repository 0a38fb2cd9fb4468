/*
 * Shows the outermost categories in two groups, those made on demand and those already sent, each
 * as rows that open a screen of their own. One request brings both groups, and isOnDemand splits
 * them and later decides which screen a press opens. When monthly statements are among the
 * categories, the newest one gets a card above the groups.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { writeOutCode } from '@/core/util/text';
import {
  type DocumentCentralCategory,
  DocumentCentralMainCategory,
  documentCentralListScreen,
  documentCentralOnDemandTabScreen,
  useGetDocumentCentralSubcategories,
} from '../documentCentral';
import { getDocumentCentralLocalizationKey } from '../documentNames';
import { NewestStatement } from './NewestStatement';

/**
 * Looked up by category name in both groups; a name that isn't here gets the 'doc' icon.
 */
const icons: Partial<Record<string, string>> = {
  MONTHLY_STATEMENT: 'calendar-size-default',
  CONFIRMATION_OF_HOLDINGS: 'portfolio-fill-no',
  TRANSACTIONS_STATEMENT: 'history',
  CARD_STATEMENTS: 'card',
  TAX_DOCUMENTS: 'pdf',
};

/** What can be made, and what was sent. */
export function DocumentCentralScreenContent() {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetDocumentCentralSubcategories({ path: { categoryId: DocumentCentralMainCategory } });
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  if (data?.length === 0) return <EmptyState />;
  // Before the answer is here both groups are empty arrays, so the content below needs no checks
  // of its own: no headers, no rows and no card.
  const made = data?.filter(({ isOnDemand }) => isOnDemand) ?? [];
  const sent = data?.filter(({ isOnDemand }) => !isOnDemand) ?? [];
  return (
    <CoreAnimations.FadeInOut flex={1} condition={!!data} FalseComponent={Bones}>
      <CoreScrollView contentContainerStyle={{ paddingTop: 10 }}>
        {made.some(({ name }) => name === 'MONTHLY_STATEMENT') && <NewestStatement />}
        {made.length > 0 && <GroupHeader title={t('documents.made')} />}
        <Categories categories={made} />
        {sent.length > 0 && <GroupHeader title={t('documents.sent')} marginTop={10} />}
        <Categories categories={sent} />
      </CoreScrollView>
    </CoreAnimations.FadeInOut>
  );
}

/**
 * Draws either group. The last row has no separator, and an empty group draws nothing, which is
 * why the caller leaves out its header as well.
 */
function Categories({ categories }: { categories: readonly DocumentCentralCategory[] }) {
  const t = useTranslate();
  const openList = useBoundScreenOpener(documentCentralListScreen.open);
  const openOnDemand = useBoundScreenOpener(documentCentralOnDemandTabScreen.open);
  return categories.map((category, index) => {
    // Taken from one const, so the test of isOnDemand in onPress also narrows name to the tab
    // names that the on-demand screen accepts.
    const { id, name, isOnDemand } = category;
    return (
      <ListItem.RightArrow
        key={id}
        title={t([getDocumentCentralLocalizationKey(name)]) ?? writeOutCode(name)}
        description={t([`documents.descriptions.${name}`])}
        leftIcon={icons[name] ?? 'doc'}
        bottomSeparator={index < categories.length - 1}
        onPress={() => (isOnDemand ? openOnDemand({ tabName: name, categoryId: id }) : openList({ tabName: name, categoryId: id }))}
        testID={`documents-${name}`}
      />
    );
  });
}

/**
 * Holds the place of the content while it loads: a block as high as the card of the newest
 * statement, then six rows. The title widths repeat as 120, 144 and 168, so row 4 gets 120 + 1 *
 * 24 = 144.
 */
const Bones = () => (
  <CoreView paddingHorizontal={20} paddingTop={10} gap={18}>
    <Skeleton.Bone height={90} borderRadius={20} />
    {Array.from({ length: 6 }, (_, row) => (
      <CoreRow key={row} gap={14} height={54}>
        <Skeleton.Skull diameter={28} />
        <CoreView gap={8}>
          <Skeleton.Wurst width={120 + (row % 3) * 24} height={16} />
          <Skeleton.Wurst width={170} height={12} />
        </CoreView>
      </CoreRow>
    ))}
  </CoreView>
);

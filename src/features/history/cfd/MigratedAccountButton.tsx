/*
 * Offers a button that opens the same kind of history for the account the customer had before the
 * migration. It goes by the context for whether there was one and which account is on display, and
 * renders nothing where the button would lead nowhere new.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { readMoment } from '@/core/util/calendarDate';
import type { CfdHistoryType } from '../cfdHistorySchemas';
import { useCfdHistoryContext } from './CfdHistoryContext';
import { openCfdHistory } from './cfdHistoryScreens';
import { historyKinds } from './historyKinds';

/** Leads to the records from before the customer moved to another dealer. */
export function MigratedAccountButton({ historyType }: { historyType: CfdHistoryType }) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  const { migration, isShowingMigratedAccountData, sourceUI } = useCfdHistoryContext();
  // Nothing to lead to without a migration, when already there, or for a kind that is of the
  // present account either way.
  if (!migration || isShowingMigratedAccountData || historyKinds[historyType].isOfPresentAccount) return null;
  const migratedAt = readMoment(migration.migrationDateTime);
  // If the moment can't be read, it is shown as it was sent. The same text labels the button and
  // goes along as the title of what it opens.
  const title = translate('cfd.history.prior-to-date', { date: migratedAt ? formatDate(migratedAt) : migration.migrationDateTime });
  return (
    <CoreView flexDirection="row" justifyContent="center" margin={20}>
      <CoreButton.SecondarySmall
        text={title}
        onPress={() => openCfdHistory({ sourceUI, historyType, isShowingMigratedAccountData: true, title })}
        testID="cfd-history-migrated-account"
      />
    </CoreView>
  );
}

import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/** In the place of a list's rows. */
export function EmptyListState({ text, testID }: { text: string; testID?: string }) {
  return (
    <CoreView minHeight={55} justifyContent="center" padding={10} borderRadius={15} backgroundColor="altBackground" testID={testID}>
      <CoreText.DescriptionLight color="text2" textAlign="center" lineHeight="compact">
        {text}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}

export const TransactionsEmptyState = ({ testID }: { testID?: string }) => (
  <EmptyListState text={useTranslate()('cards.transactions.empty')} testID={testID} />
);

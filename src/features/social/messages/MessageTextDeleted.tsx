import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';

/** Stands for the service in the place of whoever removed a message. */
const SERVICE = 'Zelvio';

type Props = Pick<CoreViewProps, MarginKey> & {
  /** Who removed it. */
  deletedBy: string;
};

/** In the place of a message that was removed. */
export const MessageTextDeleted = memo(function MessageTextDeleted({ deletedBy, ...margins }: Props) {
  const translate = useTranslate();
  return (
    <CoreView {...margins} backgroundColor="altBackground" borderRadius={10} paddingVertical={10} paddingHorizontal={12}>
      <CoreText.DescriptionLight lineHeight="compact" color="text2">
        {translate(deletedBy === SERVICE ? 'social.comment.deleted-system' : 'social.comment.deleted', { username: deletedBy })}
      </CoreText.DescriptionLight>
    </CoreView>
  );
});

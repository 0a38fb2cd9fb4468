import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useAnnouncement } from '@/core/ui/useAnnouncement';

/** Beneath a field: what is wrong with it, else how to fill it in. */
export function InputError({ id, error, hint }: { id: string; error?: string; hint?: string }) {
  useAnnouncement(error);
  if (!error)
    return hint ? (
      <CoreText.FinePrint id={id} color="text2">
        {hint}
      </CoreText.FinePrint>
    ) : null;
  return (
    <CoreRow gap={5} role="alert">
      <Icon name="status-warning-fill-yes-size-big-shape-circle-color-black" size={16} color="negative" />
      <CoreText.FinePrint id={id} plain flex={1} color="negative">
        {error}
      </CoreText.FinePrint>
    </CoreRow>
  );
}

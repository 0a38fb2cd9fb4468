/*
 * Lets the customer write, change or delete a note in a flyout. What is typed stays a local draft
 * until a button hands it to the opener's onChange and closes the flyout; closing it in another
 * way drops the draft. Deleting is the same as keeping an empty note, but asks first.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { useColors } from '@/core/ui/theme';

/** The field grows with the note, up to three lines. */
const countLines = (text: string): number =>
  Math.min(
    3,
    text.split('\n').reduce((sum, line) => sum + 1 + Math.floor(line.length / LINE_LENGTH), 0),
  );
/**
 * An estimate of the characters that fit in a line, not a measurement. A text of 40 characters
 * counts as 1 + floor(40 / 36) = 2 lines, and an empty one still as 1.
 */
const LINE_LENGTH = 36;

export function PriceAlertNoteFlyoutContent({
  value,
  onChange,
  close,
}: FlyoutContentProps<{ value: string; onChange: (note: string) => void }>) {
  const translate = useTranslate();
  const { mainBackground } = useColors();
  // Starts with the given note. The value itself remains what the draft is compared with, so
  // saving is possible only after a change.
  const [note, setNote] = useState(value);
  const keep = (next: string) => {
    onChange(next);
    close();
  };
  // Only a confirmed removal reaches keep; cancelling returns to the draft.
  const askToDelete = () =>
    showAlert({
      title: translate('price-alert.note.delete.title'),
      buttons: [
        { text: translate('UIControls.remove'), style: 'destructive', onPress: () => keep('') },
        { text: translate('UIControls.cancel'), style: 'cancel' },
      ],
    });
  return (
    <CoreView>
      <CoreView paddingHorizontal={20}>
        <FormInput
          label={translate('price-alerts.note.placeholder')}
          value={note}
          onChange={setNote}
          multiline
          nativeTextInputProperties={{ autoFocus: true, numberOfLines: countLines(note) }}
          testID="price-alert-note-input"
        />
      </CoreView>
      <BottomActions
        primaryButton={{
          text: translate(value ? 'label.save-changes' : 'price-alert.note.add'),
          disabled: note === value,
          faded: note === value,
          onPress: () => keep(note),
        }}
        secondaryButton={
          value
            ? { text: translate('UIControls.delete'), textColor: 'negative', backgroundColor: mainBackground, onPress: askToDelete }
            : undefined
        }
      />
    </CoreView>
  );
}

/*
 * Draws the button that opens the columns menu. It takes the table's id from context and hands it
 * to the menu as a parameter.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '../CoreView';
import { Icon } from '../Icon';
import { coreTableColumnsSettingsMenu } from './coreTableColumnsSettingsMenu';
import { useTableId } from './tableContexts';

/** Stands in the header, as the title of a column of its own. */
export const CoreTableColumnsSettingsButton = memo(function CoreTableColumnsSettingsButton() {
  // The `!` is a precondition: a provider of the table's id has to stand above.
  const tableId = useTableId()!;
  const translate = useTranslate();
  return (
    <CoreView
      width={50}
      height={50}
      alignItems="center"
      justifyContent="center"
      backgroundColor="mainBackground"
      aria-label={translate('table.columns')}
      onPress={coreTableColumnsSettingsMenu.useOpen(() => ({ tableId }), { preferredSide: 'right' })}
    >
      <Icon name="dots-orientation-horizontal-size-default" size={24} color="icon" />
    </CoreView>
  );
});

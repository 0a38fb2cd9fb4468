import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { useColors } from '@/core/ui/theme';
import { Versioning } from '@/core/util/versioning';
import { Customer } from '@/store/customer/customerActions';

export function MoreScreen() {
  const translate = useTranslate();
  const { text2 } = useColors();
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'flex-end', gap: 16, padding: 20 }}>
      <CoreButton.Secondary
        width="100%"
        maxWidth={360}
        alignSelf="center"
        text={translate('MoreViewController.logout')}
        onPress={() => Customer.actions.logOut({ askForConfirmation: true })}
        testID="log-out-button"
      />
      <CoreText.FinePrint color={text2} textAlign="center" testID="app-version">
        {translate('menu.app-version', { version: Versioning.displayVersion })}
      </CoreText.FinePrint>
    </CoreScrollView>
  );
}

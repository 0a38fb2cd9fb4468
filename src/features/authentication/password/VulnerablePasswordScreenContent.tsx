/*
 * Fills the screen that tells of a leaked password and offers two ways on: changing the password
 * or logging out. While it has focus it asks for the password's status again every minute, and the
 * answer that nothing has leaked closes the warning. A password changed elsewhere therefore ends
 * it as well, without a press here.
 */
import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Time } from '@/core/util/time';
import { Customer } from '@/store/customer/customerActions';
import { changePasswordScreen } from '../changePasswordScreen';
import { useCheckPasswordStatus } from '../vulnerablePasswordCheck';
import { vulnerablePasswordScreen } from '../vulnerablePasswordScreens';
import { VulnerablePasswordContent, VulnerablePasswordFooterContent } from './VulnerablePasswordContent';

export function VulnerablePasswordScreenContent({ navigation }: ScreenProps<{ triggerEvent: string }>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const { data } = useCheckPasswordStatus({}, { pollingStrategy: 'while-focused', pollingIntervalMs: Time.MINUTE });
  // Only an explicit `leaked: false` counts. While there is no data yet, `undefined === false`
  // gives false and the warning stays.
  const isSafe = data?.leaked === false;
  useEffect(() => {
    if (isSafe) vulnerablePasswordScreen.closeAllModals();
  }, [isSafe]);
  // The back button is no way around it.
  useEffect(() => navigation?.addBackHandler(({ abort }) => abort()), [navigation]);
  return (
    <>
      <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}>
        <VulnerablePasswordContent layout="screen" />
      </CoreScrollView>
      <CoreView
        width="100%"
        maxWidth={520}
        alignSelf="center"
        paddingHorizontal={20}
        gap={10}
        paddingBottom={getFooterBottomOffset(insets)}
      >
        <VulnerablePasswordFooterContent
          layout="screen"
          onActionClick={() => {
            AmplitudeLogger.logEvent('vulnerable-password-screen-change-password-tapped');
            // The warning isn't closed by this press. It goes when the status no longer says
            // leaked, and usePasswordChangedAlert invalidates that status after a change.
            void changePasswordScreen.open({ sourceUI: 'vulnerable-password' });
          }}
        />
        <CoreButton.TextMedium
          text={translate('MoreViewController.logout')}
          onPress={() => {
            AmplitudeLogger.logEvent('vulnerable-password-screen-logout-tapped');
            // There is a question first, so that a slip of the finger next to the main button
            // doesn't end the session.
            Customer.actions.logOut({ askForConfirmation: true });
          }}
        />
      </CoreView>
    </>
  );
}

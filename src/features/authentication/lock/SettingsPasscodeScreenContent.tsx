import { useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { ListItem } from '@/core/ui/ListItem';
import { loadEnabledBiometricTypes, useIsBiometricsEnabled, useSupportedBiometricTypes } from '../passcodeBiometrics';
import { gracePeriodSelectorFlyout } from '../passcodeScreens';
import { changePasscodeLock, toggleBiometrics, togglePasscodeLock } from '../passcodeSettings';
import { useCustomerPasscodeValue, usePasscodeGracePeriod } from '../passcodeStorage';
import { translateGracePeriodOption } from './passcodeGracePeriod';

export function SettingsPasscodeScreenContent() {
  const translate = useTranslate();
  const hasPasscode = Boolean(useCustomerPasscodeValue());
  const isBiometricsEnabled = useIsBiometricsEnabled();
  const type = useSupportedBiometricTypes();
  const [gracePeriod] = usePasscodeGracePeriod();
  useEffect(() => void loadEnabledBiometricTypes(), []);
  const biometricNames = {
    faceID: translate('passcode.settings.face'),
    touchID: translate('passcode.settings.fingerprint'),
    biometrics: translate('passcode.settings.biometrics'),
  };
  return (
    <CoreScrollView>
      <ListItem.Master
        title={translate('passcode.settings.lock')}
        description={translate('passcode.settings.lock-description')}
        switch
        selected={hasPasscode}
        onPress={togglePasscodeLock}
        bottomSeparator={hasPasscode}
      />
      <CoreAnimations.Collapsible collapsed={!hasPasscode}>
        {type && (
          <ListItem.Master title={biometricNames[type]} switch selected={isBiometricsEnabled} onPress={toggleBiometrics} bottomSeparator />
        )}
        <ListItem.DownArrow
          title={translate('SecurityPinSettingsViewController.requireTitle')}
          rightText={translateGracePeriodOption(translate, gracePeriod)}
          onPress={gracePeriodSelectorFlyout.useOpen()}
          bottomSeparator
        />
        <ListItem.RightArrow title={translate('passcode.settings.change')} onPress={changePasscodeLock} />
      </CoreAnimations.Collapsible>
    </CoreScrollView>
  );
}

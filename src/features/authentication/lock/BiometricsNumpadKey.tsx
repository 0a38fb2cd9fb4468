import { type Ref, useImperativeHandle } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { CustomKeyHandle } from '@/core/ui/numpad/DecimalSeparatorKey';
import { useEnabledBiometricTypes, useIsBiometricsEnabled } from '../passcodeBiometrics';

/** Nothing where the customer doesn't use biometrics. */
export function BiometricsNumpadKey({ ref }: { ref?: Ref<CustomKeyHandle> }) {
  const translate = useTranslate();
  const isEnabled = useIsBiometricsEnabled();
  const type = useEnabledBiometricTypes();
  useImperativeHandle(ref, () => ({ getValue: () => 'custom' }), []);
  if (!isEnabled) return null;
  return (
    <CoreView role="img" aria-label={translate('passcode.enter.use-biometrics')}>
      <Icon name={type === 'faceID' ? 'facial_recognition-fill-default' : 'fingerprint-fill-default'} size={32} />
    </CoreView>
  );
}

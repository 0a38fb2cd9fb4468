import { useRef } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { translateIfComplete } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { LayerProps } from '@/core/layout/layers';
import { ReloadImage } from '@/core/ui/images/outcomeImages';
import { settings } from '@/core/util/buildSettings';
import { openStorePage } from '@/platform/storePage';
import { appSlice, selectApp } from '@/store/customer/appSlice';
import { FullScreenNotice } from './FullScreenNotice';

/** A newer version is there; the customer may go on without it as long as theirs still works. */
export function UpdateAppNotice({ maskOpacity }: LayerProps) {
  const translate = useTranslate();
  const hide = useReduxAction(appSlice.actions.hideUpdateAppVersion);
  const { updateAppVersionConfig } = useReduxState(selectApp);
  // Still drawn while it fades out.
  const last = useRef(updateAppVersionConfig);
  if (updateAppVersionConfig.open) last.current = updateAppVersionConfig;
  const prompt = last.current;
  if (!prompt.open) return null;
  const { isAppVersionUnsupported, descriptionLocalisationKey, descriptionLocalisationParams } = prompt;
  const standardText = isAppVersionUnsupported ? 'AppNotice.update.required' : 'AppNotice.update.recommended';
  return (
    <FullScreenNotice
      maskOpacity={maskOpacity}
      image={ReloadImage}
      title={translate('AppNotice.update.title')}
      text={translateIfComplete([descriptionLocalisationKey ?? standardText, standardText], descriptionLocalisationParams ?? {}) ?? ''}
      primaryButton={{ text: translate('UIControls.update'), onPress: () => openStorePage(settings.appStoreAppId) }}
      secondaryButton={isAppVersionUnsupported ? undefined : { text: translate('UIControls.notNow'), onPress: () => hide() }}
    />
  );
}

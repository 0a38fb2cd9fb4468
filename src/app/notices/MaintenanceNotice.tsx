import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { LayerProps } from '@/core/layout/layers';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { checkForMaintenanceMode } from './checkForMaintenanceMode';
import { FullScreenNotice } from './FullScreenNotice';

export function MaintenanceNotice({ maskOpacity }: LayerProps) {
  const translate = useTranslate();
  const [isChecking, setIsChecking] = useState(false);
  const check = async () => {
    setIsChecking(true);
    await checkForMaintenanceMode();
    setIsChecking(false);
  };
  return (
    <FullScreenNotice
      maskOpacity={maskOpacity}
      image={LoadingImage}
      title={translate('AppNotice.maintenance.title')}
      text={translate('AppNotice.maintenance.text')}
      primaryButton={{ text: translate('UIControls.tryAgain'), onPress: check, loading: isChecking }}
    />
  );
}

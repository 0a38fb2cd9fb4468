/*
 * Shows the backup code after an activation and asks for its own layer to be kept on top; Done
 * closes it.
 */
import { useEffect } from 'react';
import { useLayerId } from '@/core/layout/LayerHost';
import { keepLayerOnTop } from '@/core/layout/layers';
import type { ScreenProps } from '@/core/layout/screenProps';
import { NewBackupCode } from './NewBackupCode';

export function Enable2FASuccessContent({ backupCode, navigation }: ScreenProps<{ backupCode: string }>) {
  const layerId = useLayerId();
  // React would take a returned value for a clean-up, so void drops it.
  useEffect(() => void (layerId && keepLayerOnTop(layerId)), [layerId]);
  return <NewBackupCode code={backupCode} mode="enable" onDonePressed={navigation?.close} />;
}

import type { ScreenProps } from '@/core/layout/screenProps';
import { NewBackupCode } from './NewBackupCode';

export const Enable2FASuccessContent = ({ backupCode, navigation }: ScreenProps<{ backupCode: string }>) => (
  <NewBackupCode code={backupCode} mode="enable" onDonePressed={navigation?.close} />
);

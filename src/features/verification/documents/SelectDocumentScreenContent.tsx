/*
 * Wraps the selector next to it as a screen that can also start from a file chosen earlier, passes
 * a retry on to the caller, and closes once a file is accepted.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import type { CustomerDocumentConfig } from '@/core/schemas/activationState';
import type { DocumentFile, DocumentOwner } from '../documentFiles';
import { DocumentSelector } from './DocumentSelector';

type Props = ScreenProps<{
  config: CustomerDocumentConfig;
  owner: DocumentOwner;
  side?: 'FRONT' | 'BACK';
  /**
   * Chosen earlier and offered again; without it the selector starts empty.
   */
  file?: DocumentFile;
  onDone: (file: DocumentFile) => void;
  onRetry?: () => void;
}>;

export const SelectDocumentScreenContent = ({ config, owner, side, file, onDone, onRetry, navigation }: Props) => (
  <DocumentSelector
    owner={owner}
    format={config.format}
    specificSideRequired={side}
    file={file}
    onRetry={onRetry}
    onDone={(file) => {
      // This is the file just accepted, which shadows the prop of the same name.
      onDone(file);
      navigation?.close();
    }}
  />
);

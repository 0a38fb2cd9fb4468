/*
 * Wraps the document selector as a screen for one document, or one side of it, and closes itself
 * once a file is there.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import type { CustomerDocumentConfig } from '@/core/schemas/activationState';
import type { DocumentFile, DocumentOwner } from '../documentFiles';
import { DocumentSelector } from '../DocumentSelector';

type Props = ScreenProps<{
  config: CustomerDocumentConfig;
  owner: DocumentOwner;
  side?: 'FRONT' | 'BACK';
  onDone: (file: DocumentFile) => void;
}>;

export const SelectDocumentScreen = ({ config, owner, side, onDone, navigation }: Props) => (
  <DocumentSelector
    owner={owner}
    format={config.format}
    specificSideRequired={side}
    onDone={(file) => {
      // Handed over before closing, so a caller that waits for the close finds the file already
      // there.
      onDone(file);
      navigation?.close();
    }}
  />
);

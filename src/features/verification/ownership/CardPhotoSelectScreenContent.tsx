/*
 * Lets the customer pick the photo for one side of the card. The result goes into the shared
 * store, where the page with both photos reads it; a retry empties that side again.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import { DocumentSelector } from '../documents/DocumentSelector';
import { setCardPhoto, useVerifyCardOwnershipStore } from './cardPhotos';

export function CardPhotoSelectScreenContent({ side, navigation }: ScreenProps<{ side: 'front' | 'back' }>) {
  const photo = useVerifyCardOwnershipStore((state) => state[side]);
  return (
    <DocumentSelector
      owner="card-ownership"
      format="card"
      specificSideRequired={side === 'front' ? 'FRONT' : 'BACK'}
      file={photo}
      onDone={(file) => {
        // Stored before going back, so the page underneath already has the photo when it
        // reappears.
        setCardPhoto(side, file);
        navigation?.goBack();
      }}
      onRetry={() => setCardPhoto(side)}
    />
  );
}

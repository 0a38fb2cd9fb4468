import { PrivateFiles } from '@/core/storage/privateFiles';
import { reportError } from '@/core/util/reportError';
import { createAccountStore } from '@/core/util/stores';
import type { DocumentFile } from '../documentFiles';

type State = { front?: DocumentFile; back?: DocumentFile };

/** Of the one card whose owner is being proven. */
export const useVerifyCardOwnershipStore = createAccountStore<State>(() => ({}));

export const setCardPhoto = (side: keyof State, photo?: DocumentFile): void => useVerifyCardOwnershipStore.setState({ [side]: photo });

/** They show whole card numbers: nothing of them stays. */
export function discardCardPhotos(): void {
  useVerifyCardOwnershipStore.setState({}, true);
  PrivateFiles.deleteAll('card-ownership').catch((error) => reportError(error, 'Deleting photos of a card'));
}

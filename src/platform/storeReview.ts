import { isAvailableAsync, requestReview } from 'expo-store-review';

/** Lets the store ask for a review, which it does as often as it likes. False where there is no store that could. */
export async function requestStoreReview(): Promise<boolean> {
  if (!(await isAvailableAsync())) return false;
  await requestReview();
  return true;
}

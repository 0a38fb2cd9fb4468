import { initLocalStorage } from '@/core/storage/localStorageClient';
import { loadAppFont } from '@/platform/appFont';

// The entry imports this first: the device reads while the rest of the code is still being evaluated.

void initLocalStorage();
// Whoever draws text asks again, and hears of a failure there.
loadAppFont().catch(() => {});

import { loadAsync } from 'expo-font';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { fontSources } from '@/core/ui/fonts';

// The entry imports this first: the device reads while the rest of the code is still being evaluated.

void initLocalStorage();
// Whoever draws text asks again, and hears of a failure there.
loadAsync(fontSources).catch(() => {});

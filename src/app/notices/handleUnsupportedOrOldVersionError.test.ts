import { createCentralStore } from '@/core/centralStore/createCentralStore';
import * as localisation from '@/core/l10n/localisation';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { getLayersInOrder } from '@/core/layout/layers';
import { handleDeprecatedVersion } from '@/store/session/customerEvents';
import { heavyLoaderSlice } from '@/store/session/heavyLoader';
import { handleUnsupportedOrOldVersionError } from './handleUnsupportedOrOldVersionError';

test('no link leads past a system that the app no longer works on', async () => {
  jest.spyOn(localisation, 'waitForInitLocalisation').mockResolvedValue();
  createCentralStore({ slices: [heavyLoaderSlice] });
  void handleUnsupportedOrOldVersionError({ type: 'UnsupportedOSVersion', severity: 'UNSUPPORTED' });
  await handleDeprecatedVersion({ type: 'os', severity: 'unsupported' });
  closeModallyPresentedUI();
  expect(getLayersInOrder().map(({ isClosing }) => isClosing)).toEqual([false, false]);
});

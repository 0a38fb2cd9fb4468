/*
 * Checks that the link workflow tries again when loading fails: the features are rejected once,
 * then load, and the single opened link must reach the handler exactly once.
 */
import { waitFor } from '@testing-library/react';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { openAppLink } from '@/core/util/appLinking';
import * as features from '../startUp/loadFeatures';
import { appLinkWorkflow } from './followAppLinks';
import * as links from './handleUniversalUrl';

test('a link that opened the app is followed also when the features can’t be loaded at first', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(features, 'loadFeatures').mockRejectedValueOnce(new TypeError('No network')).mockResolvedValue();
  const followed: string[] = [];
  jest.spyOn(links, 'handleUniversalUrl').mockImplementation(({ payload }) => void followed.push(payload) as never);
  createCentralStore({ workflows: [appLinkWorkflow] });
  openAppLink('zelvio://verify-email?token=abc');
  await waitFor(() => expect(followed).toEqual(['zelvio://verify-email?token=abc']));
});

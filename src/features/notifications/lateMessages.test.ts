/*
 * Checks that the unseen count still arrives when the module that fetches messages can't be loaded
 * at first, and that the reaction to a missing handler isn't called meanwhile.
 */
import { waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { setMissingHandlerReaction } from '@/core/centralStore/createWorkflow';
import { getUnseenNotificationsCount } from '@/store/customer/notificationsSlice';
import { setUpSession } from '@/store/testing';
import { notifications } from './registerNotifications';

/**
 * The prefix `mock` is needed: Jest lifts `jest.mock` above the imports and lets its factory refer
 * only to outer variables named so.
 */
let mockIsLost = true;
const mockAsk = jest.fn();
jest.mock('./centre/notifications', () => {
  mockAsk();
  if (mockIsLost) throw Object.assign(new Error('Loading module /a.js failed'), { name: 'AsyncRequireError' });
  return jest.requireActual('./centre/notifications');
});
jest.spyOn(console, 'error').mockImplementation(() => {});

setUpSession({ features: [notifications] });

test('the bell tells of new messages though its code came late, and nobody hears of that', async () => {
  const explain = jest.fn();
  setMissingHandlerReaction(explain);
  await waitFor(() => expect(mockAsk).toHaveBeenCalled());
  // Changed only after a first attempt was seen, so that the test really passes through the
  // failure.
  mockIsLost = false;
  await waitFor(() => expect(getReduxState(getUnseenNotificationsCount)).toBe(1));
  expect(explain).not.toHaveBeenCalled();
});

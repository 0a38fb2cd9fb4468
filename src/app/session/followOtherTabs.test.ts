import { announceSessionRenewal, onSessionRenewed } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { startSharingRenewals } from './followOtherTabs';

test('a tab tells the others of a new session once, and hears of theirs', async () => {
  const [renewed, heard] = [jest.fn(), jest.fn()];
  const otherTab = new BroadcastChannel('session-renewals');
  otherTab.onmessage = heard;
  startSharingRenewals();
  onSessionRenewed(renewed);
  announceSessionRenewal();
  await delay(50);
  otherTab.postMessage(null);
  await delay(50);
  expect([renewed.mock.calls.length, heard.mock.calls.length]).toEqual([2, 1]);
  otherTab.close();
});

import { waitFor } from '@testing-library/react';
import { getCountryOfResidenceEndpoint } from '@/core/api/sessionCalls';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { FileSystemDirectories, readDirectory } from '@/platform/files';
import { inSessionTurn, readStoredLogIn, startFollowingOtherTabs } from './storedLogIn';

test('a tab that hears of another customer sends and stores nothing more, and starts again', async () => {
  const restart = jest.fn();
  const send = jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('{}'));
  const otherTab = new BroadcastChannel('tabs');
  const tell = async (owner: string) => {
    otherTab.postMessage(owner);
    await new Promise((resolve) => setTimeout(resolve, 50));
  };
  await initLocalStorage();
  startFollowingOtherTabs(restart);
  expect(await readStoredLogIn()).toBeNull();
  await tell('nobody');
  expect(restart).not.toHaveBeenCalled();
  expect(await inSessionTurn(async () => 'done')).toBe('done');

  await tell('1 101 GBP');
  await waitFor(() => expect(restart).toHaveBeenCalledTimes(1));
  expect(await getCountryOfResidenceEndpoint.execute({})).toMatchObject({ error: { type: 'overtaken' } });
  expect(send).not.toHaveBeenCalled();
  await appLocalStorage.set('lastLogInEmail', 'ada@example.com');
  expect(await readDirectory(`${FileSystemDirectories.document}storage/`)).toEqual([]);
});

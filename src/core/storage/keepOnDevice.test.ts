/*
 * Checks that a store's field and its stored entry stay equal, in whichever order the store, the
 * client and the engine's loading come. The scenario runs through three starts on one disk, so
 * each part relies on what the one before has written. Changes go in from both sides, and a change
 * of account closes the test.
 */
import { z } from 'zod';
import { changeSession } from '@/core/util/session';
import { createAccountStore } from '@/core/util/stores';
import { openSecureStore } from '@/platform/secureStore';
import { keepOnDevice } from './keepOnDevice';
import { LocalStorageClient, createLocalStorageEntry } from './localStorageClient';
import { LocalStorageEngine } from './localStorageEngine';
import { createDisk, removeDisks } from './testing';

afterAll(removeDisks);

/** A module with a store, loaded by an app that has just started on `disk`. */
function loadModule(disk: ReturnType<typeof createDisk>, engine = new LocalStorageEngine(disk)) {
  // Passing an engine that has already loaded makes the client and the store come late.
  const widths = createLocalStorageEntry({ location: 'document-dir', schema: z.record(z.string(), z.number()), defaultValue: {} });
  const client = new LocalStorageClient({ widths }, engine);
  const store = createAccountStore(() => ({ byTable: {} as Record<string, number>, isOpen: false }));
  keepOnDevice(store, 'byTable', client, 'widths');
  return { engine, client, store };
}

test('a store and its entry follow each other, whichever comes first', async () => {
  const disk = createDisk(openSecureStore);
  const first = loadModule(disk);
  await first.engine.init();
  first.store.setState({ byTable: { orders: 1, gone: 1 } });
  await first.client.update('widths', (draft) => {
    draft.value.pies = 2;
  });
  expect(first.store.getState().byTable).toEqual({ orders: 1, gone: 1, pies: 2 });

  const early = loadModule(disk);
  // Set before loading, when the store still has an empty map. Only `orders` differs from that
  // map, so it alone is laid over the stored values, and `gone` and `pies` survive.
  early.store.setState({ byTable: { orders: 5 } });
  await early.engine.init();
  expect(early.store.getState().byTable).toEqual({ orders: 5, gone: 1, pies: 2 });
  // Awaited, so that the deletion is on the disk before the next engine reads it.
  await early.client.update('widths', (draft) => {
    delete draft.value.gone;
  });

  const engine = new LocalStorageEngine(disk);
  await engine.init();
  // No event will follow here: the store must take the loaded values while the module is being set
  // up.
  const late = loadModule(disk, engine);
  expect(late.store.getState().byTable).toEqual({ orders: 5, pies: 2 });

  // The reset puts the store back to its initial, empty map. That must load the entry again
  // instead of storing the empty map over it.
  changeSession({ customerId: 1, accountId: 2 });
  expect(late.store.getState().byTable).toEqual({ orders: 5, pies: 2 });
  expect(late.client.get('widths')).toEqual({ orders: 5, pies: 2 });
});

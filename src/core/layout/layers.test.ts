/*
 * Checks the order, focus, closing and scheduling of layers through the store, without drawing
 * any. Layers are told apart by the name in their properties, and the root, which has none, reads
 * as "root". The store and the queue are module state that outlives a test, so each test ends by
 * emptying both; only the root stays.
 */
import {
  addLayer,
  addRootLayer,
  admitNext,
  closeLayers,
  getIsTopmostLayer,
  getLayersInOrder,
  removeAllLayersExcept,
  removeAllScheduledLayers,
  ROOT_LAYER_ID,
  setIsCustomerFree,
  type LayerDescriptor,
} from './layers';

const component = () => null;
const add = (name: string, descriptor: Partial<LayerDescriptor> = {}) => addLayer({ component, props: { name }, ...descriptor });
const names = () => getLayersInOrder().map(({ props }) => (props as { name: string } | undefined)?.name ?? 'root');
const focused = () =>
  getLayersInOrder()
    .filter((layer) => layer.isFocused)
    .map(({ props }) => (props as { name: string } | undefined)?.name ?? 'root');

beforeEach(() => {
  jest.useFakeTimers();
  addRootLayer(component);
});
afterEach(() => {
  // The queue goes first: removing layers admits the next one that waits, which would then be left
  // for the following test.
  removeAllScheduledLayers();
  removeAllLayersExcept(ROOT_LAYER_ID, { andPasscodeLock: true });
});

test('stacks by z-index and order, and closes up to a z-index but never the root', () => {
  add('alert', { zIndex: 'max' });
  add('lock', { zIndex: 9 });
  add('modal');
  add('flyout');
  expect(names()).toEqual(['root', 'modal', 'flyout', 'lock', 'alert']);
  // An animated closing removes its layer by a timer, hence the run of all timers; without
  // animation it is gone at once.
  closeLayers({ maxZIndex: 0 });
  jest.runAllTimers();
  expect(names()).toEqual(['root', 'lock', 'alert']);
  closeLayers({ animated: false });
  expect(names()).toEqual(['root']);
});

test('a page that opens late lies beneath a message that must be read first', () => {
  const close = add('message', { staysOnTop: true });
  add('page');
  add('toast', { touchPassthrough: true });
  expect(names()).toEqual(['root', 'page', 'message', 'toast']);
  // The message is still listed while it closes, but no longer holds pages beneath it, so the next
  // page goes to the end.
  close();
  add('next page');
  expect(names()).toEqual(['root', 'page', 'message', 'toast', 'next page']);
});

test('what covers takes the focus, a toast never does, and a closing layer gives it back at once', () => {
  const close = add('modal', { shouldLayerStealFocusIfTopmost: true });
  add('toast', { touchPassthrough: true, shouldLayerStealFocusIfTopmost: true });
  add('question');
  // The modal takes the focus from the root alone. The question lies above it and doesn't steal,
  // so all three keep theirs.
  expect(focused()).toEqual(['modal', 'toast', 'question']);
  expect(getIsTopmostLayer(getLayersInOrder().at(-1)?.id ?? '')).toBe(true);
  close();
  // A second call while the layer is closing is ignored.
  close();
  expect(focused()).toEqual(['root', 'toast', 'question']);
});

test('scheduled layers come one at a time, important ones first, and each only once', () => {
  const removed: string[] = [];
  const prompt = (id: string, importance?: 'high') =>
    add(id, { priority: { id, schedule: true, importance }, onRemoved: () => removed.push(id) });
  const closeFlow = add('flow', { priority: { schedule: false, importance: 'high' } });
  const cancelIsa = prompt('isa');
  prompt('ready');
  prompt('device', 'high');
  // This one is turned away since "ready" waits already, and its onRemoved runs at once.
  prompt('ready');
  expect([names(), removed]).toEqual([['root', 'flow'], ['ready']]);
  cancelIsa();
  // The flow's high importance held the queue back. Its removal admits "device", which goes before
  // the earlier "ready" by importance.
  closeFlow(false);
  expect([names(), removed]).toEqual([
    ['root', 'device'],
    ['ready', 'isa'],
  ]);
  // Removing "device" admits "ready" in the middle of the loop. It stays, because the loop walks
  // the list as it was at the start.
  closeLayers({ animated: false });
  expect(names()).toEqual(['root', 'ready']);
});

test('what comes by itself lets others pass until the customer is free', () => {
  let isFree = false;
  setIsCustomerFree(() => isFree);
  add('news', { priority: { schedule: 'when-free' } });
  const closeAnswer = add('answer', { priority: { schedule: true } });
  expect(names()).toEqual(['root', 'answer']);
  closeAnswer(false);
  expect(names()).toEqual(['root']);
  // Nothing watches this answer, so admitNext must be called after it changes.
  isFree = true;
  admitNext();
  expect(names()).toEqual(['root', 'news']);
});

test('the passcode lock stays when a renewed session drops the layers', () => {
  add('modal');
  add('lock', { zIndex: 9, priority: { id: 'requiredPasscodeLayer', schedule: false, importance: 'high' } });
  // The lock is recognised by its priority id, not by its z-index.
  removeAllLayersExcept(ROOT_LAYER_ID);
  expect(names()).toEqual(['root', 'lock']);
  removeAllLayersExcept(ROOT_LAYER_ID, { andPasscodeLock: true });
  expect(names()).toEqual(['root']);
});

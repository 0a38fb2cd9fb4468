import { showAlert } from '@/core/ui/components/alerts';
import { err, ok } from '@/core/util/result';
import { Time } from '@/core/util/time';

type Fate = {
  /** Null: none. */
  status?: number | null;
  answer?: string;
  type?: string;
  reason?: string;
  answersAfter?: number;
  /** Never, when absent. */
  books?: { after?: number; parts?: number[]; /** The record says when that was. */ isDated?: true };
  /** A page that tells its end, for as long as that is there. */
  isFollowedBy?: () => boolean;
  /** An earlier step may have done it. */
  unsentIs?: 'unclear';
  /** What is done is a beginning. */
  isOnlyBegun?: true;
};
type Gift = { amount: number };

type Alert = {
  title: string;
  message: string;
  buttons?: { onPress: () => void }[];
  about?: { isThere: () => boolean };
  onWillClose?: () => void;
};
const mockTold: string[] = [];
let mockAlert: Alert;
jest.mock('@/core/ui/components/alerts', () => {
  const mock = {
    /** Of this tab. */
    isClosed: false,
    showAlert(alert: Alert) {
      if (mock.isClosed) return;
      mockTold.push(`${alert.title}: ${alert.message}`);
      mockAlert = alert;
    },
    catchAlert(show: () => void) {
      show();
      mockTold.pop();
      return mockAlert;
    },
  };
  return mock;
});
let tabs: { isClosed: boolean }[] = [];
/** The device, which outlives a run of the app. */
const mockFiles = new Map<string, string>();
let mockIsDeviceSilent = false;
jest.mock('@/platform/files', () => ({
  ...jest.requireActual('@/platform/files'),
  getFileInfo: async (uri: string) => ({ exists: mockFiles.has(uri) }),
  mkdir: async () => {},
  readDirectory: async (uri: string) =>
    [...mockFiles].flatMap(([name, text]) =>
      name.startsWith(uri) && !name.slice(uri.length).includes('/') ? [[name.slice(uri.length), text]] : [],
    ),
  readFileAsString: async (uri: string) => mockFiles.get(uri),
  writeFileAsString: async (uri: string, text: string) => (mockIsDeviceSilent ? new Promise(() => {}) : void mockFiles.set(uri, text)),
  moveFile: async ({ from, to }: { from: string; to: string }) => void (mockFiles.set(to, mockFiles.get(from)!), mockFiles.delete(from)),
  deleteFile: async (uri: string) => void mockFiles.delete(uri),
}));

jest.mock('@/platform/secureStore', () => ({
  openSecureStore: async () => ({ seal: async (text: string) => text, unseal: async (text: string) => text }),
}));

/** Of a browser, whose tabs see each other's. */
const held = new Set<string>();
const releases = new Map<string, () => void>();
const queues = new Map<string, Promise<unknown>>();
const locks = {
  request(name: string, work: () => Promise<unknown>) {
    const turn = (queues.get(name) ?? Promise.resolve()).then(async () => {
      held.add(name);
      const release = new Promise<void>((resolve) => void releases.set(name, resolve));
      return Promise.race([work(), release]).finally(() => held.delete(name));
    });
    queues.set(
      name,
      turn.catch(() => {}),
    );
    return turn;
  },
  query: async () => ({ held: [...held].map((name) => ({ name })) }),
};

const channels: BroadcastChannel[] = [];
global.BroadcastChannel = class extends BroadcastChannel {
  constructor(name: string) {
    super(name);
    channels.push(this);
  }
};

/** The service: what it has booked, and how often it was asked to. */
let booked: { id: number; amount: number; at?: number }[] = [];
let sent = 0;

const later = (work: () => void, ms = 0) => (ms ? void setTimeout(work, ms) : work());
const send = (
  { amount }: Gift,
  { status = 200, answer: data = 'receipt', type = 'unknown', reason: title = 'Too much.', answersAfter, books }: Fate,
) => {
  sent += 1;
  const book = (part: number) => booked.push({ id: booked.length, amount: part, at: books?.isDated && Date.now() });
  if (books) later(() => (books.parts ?? [amount]).forEach(book), books.after);
  const answer = status === 200 ? ok(data) : err({ type, statusCode: status, info: {}, handle: () => showAlert({ title }) });
  return new Promise<typeof answer>((resolve) => later(() => resolve(answer), answersAfter));
};

/** The app as it has just been started, with what an earlier run has left on the device. */
async function startApp(
  more: {
    /** The one before goes on. */
    isOtherTab?: true;
    readingTakes?: number;
    hasWaitingPage?: true;
  } & Pick<Fate, 'isOnlyBegun'> = {},
) {
  if (!more.isOtherTab) {
    held.clear();
    queues.clear();
    for (const channel of channels.splice(0)) channel.onmessage = null;
    for (const tab of tabs) tab.isClosed = true;
    tabs = [];
  }
  Object.assign(navigator, { locks });
  jest.resetModules();
  const [{ createIntent }, { createSetting }, { settleIntents }, { changeSession }, { initLocalStorage }, { ServerTime }] =
    await Promise.all([
      import('./createIntent'),
      import('./createSetting'),
      import('./followIntent'),
      import('@/core/util/session'),
      import('@/core/storage/localStorageClient'),
      import('@/core/util/serverTime'),
    ]);
  const tab = (await import('@/core/ui/components/alerts')) as unknown as (typeof tabs)[number];
  tabs.push(tab);
  await initLocalStorage();
  ServerTime.adjust(Date.now());
  const logIn = (accountId: number) => {
    changeSession({ customerId: 1, accountId });
    return settleIntents();
  };
  const { readingTakes = 100, hasWaitingPage, isOnlyBegun = false } = more;
  const gifts = createIntent<Gift, { id: number; amount: number }>({
    name: 'gift',
    describe: ({ amount }) => `Gift of £${amount}`,
    async findTraces({ amount }, { earlierIds }) {
      await new Promise((resolve) => setTimeout(resolve, readingTakes));
      const fresh = booked.filter(({ id }) => !earlierIds.includes(String(id)));
      const isAll = fresh.reduce((sum, each) => sum + each.amount, 0) === amount;
      return booked.map((found) => ({
        id: String(found.id),
        says: found.amount === amount || isAll ? 'done' : 'perhaps',
        found,
        at: found.at,
      }));
    },
    readAnswer(answer: string) {
      if (answer === 'question') return { state: 'pressed' };
      if (answer === 'no') return { state: 'not-done', reason: 'Not with this card.' };
      return { state: answer === 'promise' ? 'on-its-way' : 'done' };
    },
    hasWaitingPage,
    isOnlyBegun: () => isOnlyBegun,
  });
  /** From the press on. Gives what the page shows. */
  type Press = Parameters<Parameters<typeof gifts.attempt>[2]>[0];
  const give = (gift: Gift, fate: Fate = {}, isHere = () => true, read: (press: Press) => Promise<void> = async () => {}) =>
    gifts.attempt(gift, isHere, async (press) => {
      await read(press);
      let result = await press.send(() => send(gift, fate), fate.unsentIs);
      const isOpen = result && !result.ok && 'awaitEnd' in result.error && result.error.awaitEnd;
      if (isOpen && fate.isFollowedBy) result = await isOpen(fate.isFollowedBy);
      return result && (result.ok ? 'done' : String(result.error.type).replace('unknown', 'refused'));
    });
  const settings = createSetting<Gift>({
    ...{ name: 'setting', getSubject: () => 'one', describe: ({ amount }) => `Gift of £${amount}` },
    isSo: async ({ amount }) => booked.some((each) => each.amount === amount),
  });
  const set = async (gift: Gift, fate: Fate, read?: () => Promise<void>) =>
    (
      await settings.save(
        gift,
        () => true,
        () => send(gift, fate),
        read && (() => read().then(() => gift)),
      )
    )?.ok;
  const getUnanswered = () => settings.getUnanswered('one')?.amount;
  await logIn(1);
  const { thisRun } = await import('@/platform/appRuns');
  const closeTab = () => {
    tab.isClosed = true;
    releases.get(`run ${thisRun}`)?.();
  };
  return { closeTab, set, getUnanswered, logIn, logOut: () => changeSession({ customerId: null, accountId: null }), give };
}

const wait = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * Time.SECOND);
const messages = {
  done: 'It went through.',
  'not-done': 'It wasn’t done, and nothing was booked. You can try again.',
  'not-there-yet': 'No answer yet, so don’t count on it. We’ll tell you as soon as we know, and you can set it again meanwhile.',
  another: 'Another one was sent while this was open, so nothing was sent now. Look at your account before you press again.',
  replaced: 'A later change has taken its place. Set it again if you still want it.',
  undone: 'An earlier change came in late and undid this. Please set it again.',
  elsewhere: 'It’s still open in another tab of your browser. Finish or close it there first.',
  open: 'No answer yet. It may still go through: we’ll tell you as soon as we know. Until then it isn’t sent again.',
  'on-its-way': 'It’s on its way: your bank hasn’t confirmed it yet.',
  unclear: 'We couldn’t find out whether it went through. Look at your account before you do it again.',
};
const takeTold = () => mockTold.splice(0).map((text) => Object.entries(messages).find(([, message]) => text.endsWith(message))?.[0]);

beforeEach(() => {
  jest.useFakeTimers();
  mockFiles.clear();
  [booked, sent, mockIsDeviceSilent] = [[{ id: 0, amount: 20 }], 0, false];
  mockTold.splice(0);
});
afterEach(() => jest.useRealTimers());

const sessionEnded = 'Your session had ended, so this wasn’t done. Please try again.';
const lost = { status: null, answersAfter: 2 * Time.SECOND };

test.each<[what: string, fate: Fate, shown: string, told: string[]]>([
  ['answered', { books: {} }, 'done', []],
  ['refused', { status: 409 }, 'refused', []],
  ['refused by a declared 500', { status: 500, type: 'Limit' }, 'Limit', []],
  ['booked and answered with 500', { status: 500, books: {} }, 'done', []],
  ['answered with 500', { status: 500 }, 'not-done', []],
  ['booked, its answer lost', { ...lost, books: {} }, 'done', []],
  ['filled in parts, its answer lost', { ...lost, books: { parts: [5, 15] } }, 'done', []],
  ['booked after 40 seconds', { ...lost, books: { after: 40 * Time.SECOND } }, 'done', ['open']],
  ['lost', lost, 'not-done', ['open']],
  ['answered after 25 seconds', { books: {}, answersAfter: 25 * Time.SECOND }, 'done', ['open']],
  ['booked at once, as its record says', { ...lost, books: { isDated: true } }, 'done', []],
  [
    'lost, and done from another device 20 seconds later',
    { ...lost, books: { after: 20 * Time.SECOND, isDated: true } },
    'unclear',
    ['open'],
  ],
  ['lost while something else is booked', { ...lost, books: { parts: [7] } }, 'unclear', ['open']],
])('what was %s is told as that', async (_, fate, shown, told) => {
  const { give } = await startApp();
  const result = give({ amount: 20 }, fate);
  await wait(80);
  expect([await result, takeTold(), sent]).toEqual([shown, told, 1]);
});

test.each<[what: string, isThere: () => boolean, shown: string | undefined, told: string[]]>([
  ['stays tells the end itself', () => true, 'done', []],
  ['has gone leaves that to a message', () => false, undefined, ['done']],
])('a page that %s', async (_, isFollowedBy, shown, told) => {
  const { give } = await startApp({ hasWaitingPage: true });
  const result = give({ amount: 20 }, { ...lost, books: { after: 40 * Time.SECOND }, isFollowedBy });
  await wait(80);
  expect([await result, takeTold()]).toEqual([shown, told]);
});

test.each<[what: string, fate: Fate, told: string]>([
  ['that it isn’t done yet', { answer: 'promise' }, messages['on-its-way']],
  ['of a beginning that it isn’t the end', { isOnlyBegun: true }, 'It was submitted. You can follow it in your account.'],
  ['why it was refused', { status: 400 }, 'It wasn’t done, and nothing was booked. Too much.'],
  ['once that it wasn’t done', { status: 401, reason: sessionEnded }, sessionEnded],
  ['why the answer says no', { answer: 'no' }, 'Not with this card.'],
])('who has left hears %s', async (_, fate, told) => {
  const { give } = await startApp(fate);
  let isHere = true;
  const result = give({ amount: 20 }, { ...fate, answersAfter: 2 * Time.SECOND }, () => isHere);
  await wait(1);
  isHere = false;
  await wait(2);
  expect([await result, mockTold]).toEqual([undefined, [`Gift of £20: ${told}`]]);
});

test('a message that goes with the account before is shown again in the next one', async () => {
  const { give, logIn } = await startApp();
  let isHere = true;
  void give({ amount: 20 }, { answersAfter: 2 * Time.SECOND }, () => isHere);
  await wait(1);
  isHere = false;
  await wait(2);
  await logIn(2);
  mockAlert.onWillClose?.();
  expect(takeTold()).toEqual(['done', 'done']);
  // It fades out while they go on to the next account.
  mockAlert.buttons?.[0]?.onPress();
  await logIn(1);
  mockAlert.onWillClose?.();
  expect(takeTold()).toEqual([]);
});

test.each<[what: string, fate: Fate, told: string]>([
  ['was refused meanwhile', { status: 400, answersAfter: 2 * Time.SECOND }, 'not-done'],
  ['is on its way, though no record tells', { answer: 'promise', answersAfter: 2 * Time.SECOND }, 'on-its-way'],
  ['was booked, though no answer has come', { answersAfter: 25 * Time.SECOND, books: {} }, 'done'],
])('who has logged out hears at the next log-in what %s', async (_, fate, told) => {
  const { give, logIn, logOut } = await startApp();
  void give({ amount: 20 }, fate);
  await wait(1);
  logOut();
  await wait(4);
  await logIn(1);
  await wait(25);
  expect(takeTold()).toEqual([told]);
  await wait(90);
  expect(takeTold()).toEqual([]);
});

test.each(['log-out', 'restart'])('a message that nobody has read before a %s is shown again after it', async (event) => {
  const { give, logIn, logOut } = await startApp();
  let isHere = true;
  void give({ amount: 20 }, { answer: 'promise', answersAfter: 2 * Time.SECOND }, () => isHere);
  await wait(1);
  isHere = false;
  await wait(2);
  if (event === 'restart') await startApp();
  else {
    logOut();
    mockAlert.onWillClose?.();
    await logIn(1);
  }
  await wait(1);
  expect(takeTold()).toEqual(['on-its-way', 'on-its-way']);
  mockAlert.buttons?.[0]?.onPress();
  await wait(1);
  await startApp();
  expect(takeTold()).toEqual([]);
});

test('who has left before it was sent sends nothing, and is told so', async () => {
  const { give, logIn, logOut } = await startApp();
  expect(await give({ amount: 20 }, {}, () => false)).toBeUndefined();
  const leave = async (goOn: () => unknown) => {
    let isHere = true;
    const result = give({ amount: 20 }, {}, () => isHere);
    await wait(0.05);
    isHere = false;
    await goOn();
    await wait(5);
    expect([await result, sent]).toEqual([undefined, 0]);
  };
  await leave(() => {});
  expect(takeTold()).toEqual(['not-done']);
  mockAlert.onWillClose?.();
  await leave(() => logIn(2));
  expect(takeTold()).toEqual(['not-done']);
  mockAlert.onWillClose?.();
  await logIn(1);
  await leave(logOut);
  expect(takeTold()).toEqual([]);
  await logIn(1);
  await wait(1);
  expect(takeTold()).toEqual(['not-done']);
});

test('who leaves, comes back and presses again hears of the first', async () => {
  const { give, logIn } = await startApp();
  let isHere = true;
  const first = give({ amount: 20 }, { answersAfter: 8 * Time.SECOND, books: { after: 7 * Time.SECOND } }, () => isHere);
  await wait(1);
  isHere = false;
  await logIn(2);
  await logIn(1);
  const second = give({ amount: 20 });
  await wait(9);
  expect([await first, await second, sent, takeTold()]).toEqual([undefined, undefined, 1, ['open', 'done']]);
  const third = give({ amount: 20 });
  await wait(1);
  expect(await third).toBe('done');
});

test.each([
  ['was booked while the customer was still reading isn’t it', 15, ['books'], undefined, 'not-done'],
  ['was booked since the last look at the records isn’t taken for it', 4, ['books', 'reads'], undefined, 'unclear'],
  ['was booked before a first step isn’t it either', 15, ['books', 'sends'], 'unclear', 'not-done'],
  ['was booked between two steps is it', 15, ['sends', 'books'], 'unclear', 'done'],
] as const)('what %s', async (_, seconds, events, unsentIs, shown) => {
  const { give } = await startApp();
  const result = give({ amount: 20 }, { status: 500, unsentIs }, undefined, async (press) => {
    for (const event of events) {
      await new Promise((resolve) => setTimeout(resolve, seconds * Time.SECOND));
      if (event === 'books') booked.push({ id: 9, amount: 20, at: Date.now() });
      if (event === 'sends') await press?.send(async () => ok('promise'));
    }
  });
  await wait(45);
  expect(await result).toBe(shown);
});

test.each([
  ['reads', true, 'Another one was sent while this was open'],
  ['has left', false, 'Your earlier press wasn’t sent'],
])('who %s while another one comes and goes hears that nothing was sent', async (_, staysHere, told) => {
  const { give } = await startApp();
  let isHere = true;
  const read = async () => {
    await new Promise<void>((resolve) => setTimeout(resolve, 5 * Time.SECOND));
    isHere = staysHere;
  };
  const results = Promise.all([give({ amount: 20 }, {}, () => isHere, read), give({ amount: 30 }, { books: {} })]);
  await wait(6);
  expect([await results, sent]).toEqual([[undefined, 'done'], 1]);
  expect(mockTold).toEqual([expect.stringContaining(`Gift of £20: ${told}`)]);
  // Unread, it is told again by the next run: "try again" would pay twice.
  await startApp();
  await wait(1);
  expect(mockTold.slice(1)).toEqual(staysHere ? [] : [mockTold[0]]);
});

test('of two presses at once one is sent', async () => {
  const { give } = await startApp();
  const results = Promise.all([give({ amount: 20 }), give({ amount: 20 })]);
  await wait(5);
  expect([await results, sent]).toEqual([['done', undefined], 1]);
});

test.each([
  ['arrived', { books: {} }, 'done'],
  ['never arrived', {}, 'not-done'],
])('what %s is told after a restart, and a press before that sends nothing', async (_, fate, told) => {
  const before = await startApp();
  let isRunning = true;
  void before.give({ amount: 20 }, { ...fate, answersAfter: Time.HOUR }, () => isRunning);
  await wait(3);
  isRunning = false;
  const { give } = await startApp();
  const second = give({ amount: 20 });
  await wait(130);
  expect([await second, sent]).toEqual([undefined, 1]);
  expect(takeTold().at(-1)).toBe(told);
});

test('a device that never says that it has stored something holds nothing up', async () => {
  const { give } = await startApp();
  mockIsDeviceSilent = true;
  const result = give({ amount: 20 });
  await wait(8);
  expect([await result, sent]).toEqual(['done', 1]);
});

test('what another tab has settled meanwhile isn’t told again', async () => {
  const one = await startApp();
  const other = await startApp({ isOtherTab: true });
  await other.logIn(2);
  const first = one.give({ amount: 20 }, { books: {}, answersAfter: 8 * Time.SECOND });
  await wait(2);
  const second = other.give({ amount: 30 }, { books: {}, answersAfter: 8 * Time.SECOND });
  await wait(12);
  const third = one.give({ amount: 20 }, { books: {} });
  await wait(5);
  expect([await first, await second, await third, sent, takeTold()]).toEqual(['done', 'done', 'done', 3, []]);
});

test('what another tab has an answer to isn’t called not done, though nothing is booked yet', async () => {
  const one = await startApp();
  const other = await startApp({ isOtherTab: true });
  const first = one.give({ amount: 20 }, { answersAfter: 6 * Time.SECOND });
  await wait(1);
  void other.give({ amount: 20 });
  await wait(90);
  // The message goes with what it is about.
  mockAlert.onWillClose?.();
  expect([await first, sent, takeTold()]).toEqual(['done', 1, ['elsewhere', 'another']]);
});

test('what another tab has sent while the customer was reading holds this one back', async () => {
  const one = await startApp();
  const other = await startApp({ isOtherTab: true });
  const read = () => new Promise<void>((resolve) => setTimeout(resolve, 5 * Time.SECOND));
  const result = one.give({ amount: 20 }, {}, undefined, read);
  await wait(1);
  void other.give({ amount: 20 }, { answersAfter: Time.MINUTE });
  await wait(9);
  expect([await result, sent, takeTold()]).toEqual([undefined, 1, ['elsewhere']]);
});

test('after a restart a code that was asked for doesn’t shorten the wait', async () => {
  const before = await startApp();
  void before.give({ amount: 20 }, { answersAfter: Time.HOUR, books: { after: 5 * Time.MINUTE + 20 * Time.SECOND } });
  await wait(5 * 60);
  takeTold();
  await startApp();
  await wait(90);
  expect(takeTold()).toEqual(['done']);
});

const readForLong = () => new Promise<void>((resolve) => setTimeout(resolve, 5 * Time.SECOND));

test('of two tabs the one that reads slowly sends nothing while the first one’s is out, nor after it', async () => {
  const one = await startApp();
  const other = await startApp({ isOtherTab: true, readingTakes: 3500 });
  const first = one.give({ amount: 20 }, { answersAfter: 2 * Time.SECOND, books: {} }, undefined, readForLong);
  const second = other.give({ amount: 20 }, {}, undefined, readForLong);
  await wait(5.2);
  const third = other.give({ amount: 20 });
  await wait(20);
  expect([await first, await second, await third, sent]).toEqual(['done', undefined, undefined, 1]);
});

test('of two tabs that were pressed at once the second sends nothing after the first has ended', async () => {
  const one = await startApp();
  const other = await startApp({ isOtherTab: true });
  const results = Promise.all([one.give({ amount: 20 }, { books: {} }), other.give({ amount: 20 }, { books: {} }, undefined, readForLong)]);
  await wait(10);
  expect([await results, sent, takeTold()]).toEqual([['done', undefined], 1, ['another']]);
});

test('what a living tab still asks a code for is nobody else’s to end', async () => {
  const one = await startApp();
  const first = one.give({ amount: 20 }, { answersAfter: 5 * Time.MINUTE, books: { after: 5 * Time.MINUTE } });
  await wait(5);
  await startApp({ isOtherTab: true });
  await wait(4 * 60);
  expect(takeTold()).toEqual(['open']);
  await wait(60);
  expect([await first, takeTold()]).toEqual(['done', []]);
});

test('what a tab was sending when it was closed is told by another one', async () => {
  const other = await startApp();
  const one = await startApp({ isOtherTab: true });
  let isRunning = true;
  void one.give({ amount: 20 }, { answersAfter: Time.HOUR, books: {} }, () => isRunning);
  await wait(5);
  isRunning = false;
  one.closeTab();
  await wait(5);
  expect([takeTold(), sent, await other.give({ amount: 20 }, {}, () => false)]).toEqual([['done'], 1, undefined]);
});

test('what a reloaded tab had sent is told in it and in the others, until it is read in one', async () => {
  await startApp();
  const one = await startApp({ isOtherTab: true });
  void one.give({ amount: 20 }, { answersAfter: Time.HOUR, books: {} });
  await wait(3);
  one.closeTab();
  await wait(3);
  const elsewhere = mockAlert;
  await startApp({ isOtherTab: true });
  await wait(1);
  expect([takeTold(), elsewhere.about?.isThere()]).toEqual([['done', 'done'], true]);
  mockAlert.buttons?.[0]?.onPress();
  await wait(1);
  expect([takeTold(), elsewhere.about?.isThere()]).toEqual([[], false]);
});

test('a script that can’t be loaded at first holds nothing up for good', async () => {
  const { logIn } = await startApp();
  const { localStorageEngine } = await import('@/core/storage/localStorageEngine');
  const { declareKind, registerIntent } = await import('./intentKinds');
  let isOnline = false;
  registerIntent('parcel', async () => {
    if (!isOnline) throw new Error('Failed to fetch');
    declareKind({ name: 'parcel', describe: () => '', findTraces: async () => [] });
  });
  const record = { id: 'a', kind: 'parcel', subject: '', customerId: 1, accountId: 1, accountName: '', what: 'Parcel', run: 'ended' };
  await localStorageEngine.set('intents', [{ ...record, state: 'sent', at: Date.now(), earlierIds: [] }]);
  await logIn(1);
  await wait(10);
  isOnline = true;
  await wait(60);
  expect(takeTold()).toEqual(['not-done']);
});

test('who comes back after a day hears that nothing was done, until they have read it', async () => {
  const { give } = await startApp();
  let isRunning = true;
  void give({ amount: 20 }, { answersAfter: Time.HOUR }, () => isRunning);
  await wait(3);
  isRunning = false;
  for (const days of [1, 3]) {
    jest.setSystemTime(Date.now() + days * Time.DAY);
    await startApp();
    await wait(5);
    expect(takeTold()).toEqual(['not-done']);
  }
  mockAlert.buttons?.[0]?.onPress();
  await wait(1);
  await startApp();
  await wait(5);
  expect(takeTold()).toEqual([]);
});

test('a press that ends with the app, before anything has left, is told of', async () => {
  const { give } = await startApp();
  void give({ amount: 20 }, {}, undefined, readForLong);
  await wait(2);
  await startApp();
  await wait(1);
  expect([takeTold(), sent]).toEqual([['not-done'], 0]);
});

test('what was sent and asked its customer for something may have gone through without the app', async () => {
  const { give } = await startApp();
  void give({ amount: 20 }, {}, undefined, async (press) => {
    await press.send(async () => ok('question'));
    booked.push({ id: 9, amount: 20 });
    await readForLong();
  });
  await wait(2);
  await startApp();
  await wait(5);
  expect(takeTold()).toEqual(['done']);
});

test('a second factor that was asked for when the app ended holds nothing up', async () => {
  const context = { authenticationType: 'otp', isSelfieVerificationAllowed: false, devices: [], verificationProvider: 'ONFIDO' };
  const demand = err({ type: 'demand', statusCode: 403, info: { code: 'BusinessException', context }, handle: () => {} });
  const { give } = await startApp();
  void give({ amount: 20 }, {}, undefined, async (press) => {
    await press.send(async () => demand);
    await readForLong();
  });
  await wait(2);
  const next = await startApp();
  await wait(1);
  expect([takeTold(), sent]).toEqual([['not-done'], 0]);
  const result = next.give({ amount: 20 }, {}, undefined, async (press) => void (await press.send(async () => demand)));
  await wait(5);
  expect([await result, sent, takeTold()]).toEqual(['done', 1, []]);
});

test('what an app of before this list has left without an end is told once, as unclear', async () => {
  await startApp();
  const { localStorageEngine } = await import('@/core/storage/localStorageEngine');
  const session = { customerId: 1, accountId: 1, accountName: 'Invest' };
  const times = { since: Date.now() - Time.HOUR, sentAt: Date.now() };
  await localStorageEngine.set('sentIntents', [
    { id: 'a', key: '1/1/gift/', name: 'gift', ...session, what: 'Gift of £20', sent: { amount: 20 }, ...times, earlierIds: ['0'] },
  ]);
  for (const told of [['unclear'], []]) {
    await startApp();
    await wait(1);
    expect(takeTold()).toEqual(told);
    mockAlert.buttons?.[0]?.onPress();
    await wait(1);
  }
});

describe('what says how something is to be', () => {
  /** The last one that has arrived is there. */
  const arrive = (amount: number, after = 0) => later(() => (booked = [{ id: amount, amount }]), after);

  test('goes again at once, begins with what has no answer, and is told of if that one undoes it', async () => {
    const { set, getUnanswered } = await startApp();
    arrive(0);
    void set({ amount: 20 }, lost);
    await wait(3);
    expect(getUnanswered()).toBe(20);
    arrive(30, 100);
    const second = set({ amount: 30 }, {});
    await wait(1);
    expect([await second, sent, getUnanswered(), takeTold()]).toEqual([true, 2, undefined, []]);
    arrive(20, 20 * Time.SECOND);
    await wait(30);
    expect(takeTold()).toEqual(['undone']);
  });

  test('stays what a form begins with when the one before is answered late', async () => {
    const { set, getUnanswered } = await startApp();
    arrive(0);
    void set({ amount: 20 }, lost);
    await wait(1);
    void set({ amount: 30 }, { answersAfter: 2 * Time.SECOND });
    await wait(1);
    void set({ amount: 40 }, { answersAfter: 9 * Time.SECOND });
    await wait(2);
    expect(getUnanswered()).toBe(40);
  });

  test('replaces also what was pressed before and has yet to leave', async () => {
    const { set } = await startApp();
    arrive(0);
    void set({ amount: 20 }, lost, readForLong);
    await wait(1);
    arrive(30, 7 * Time.SECOND);
    const second = set({ amount: 30 }, { answersAfter: 2 * Time.SECOND }, readForLong);
    await wait(90);
    expect([await second, sent, takeTold()]).toEqual([true, 2, []]);
  });

  test('is told of when it never arrives, or late', async () => {
    const { set } = await startApp();
    void set({ amount: 25 }, lost);
    await wait(80);
    expect(takeTold()).toEqual(['not-there-yet', 'not-done']);
    void set({ amount: 20 }, { answersAfter: 25 * Time.SECOND });
    await wait(12);
    expect(takeTold()).toEqual(['not-there-yet']);
    await wait(20);
    expect(takeTold()).toEqual(['done']);
  });
});

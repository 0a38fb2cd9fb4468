import { readFileSync, readdirSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { Script } from 'node:vm';
import { type Hand, type Name, createEye } from '../hand';
import { startNetwork } from '../network';
import { startService } from '../service';
import { consentAnswer } from '../storedFiles';
import { findCovered } from './keyboard';
import { SCREEN, type View, getText, isField, isScrollView, isText } from './layout';
import type { System } from './nativeModules';
import { type Phone, createPhone } from './phone';
import { takePicture } from './picture';

/** What the animation library's stand-in for tests lacks, and a phone has. */
const inOneEngine: Record<string, string> = {
  createShareable: 'return { value: arguments[1] }',
  getUIRuntimeHolder: 'return {}',
  getUISchedulerHolder: 'return {}',
  runOnUISync: 'return arguments[0](...[].slice.call(arguments, 1))',
  executeOnUIRuntimeSync: 'const worklet = arguments[0]; return (...args) => worklet(...args)',
};

/** In milliseconds. */
const PATIENCE = 120_000;

function readBundle(system: System): Script {
  const folder = `dist/phones/_expo/static/js/${system}`;
  const [file = ''] = readdirSync(folder).filter((name) => name.endsWith('.js'));
  let worklets = 0;
  const code = readFileSync(`${folder}/${file}`, 'utf8')
    .replace(
      /throw new Error\('\[Worklets\] `(\w+)` is not supported on web\.'\)/g,
      (refusal, name: string) => inOneEngine[name] ?? refusal,
    )
    .replace(/(\w+)\.__initData = _worklet_\w+_init_data;/g, (assignment, worklet: string) => {
      worklets++;
      return `${assignment} globalThis.checkWorklet(${worklet});`;
    });
  if (worklets === 0) throw new Error('The bundle has no worklets to check');
  return new Script(code, { filename: file });
}

type Play = { system: System; name: string; serviceFile: string; journey: (hand: Hand) => Promise<void> };

/** Plays one journey on a phone of its own, against a service of its own. */
export async function playOnPhone({ system, name, serviceFile, journey }: Play): Promise<void> {
  const service = await startService(serviceFile);
  const network = await startNetwork(() => service.port);
  const faults: string[] = [];
  const onFault = (text: string) => void faults.push(text);
  for (const event of ['uncaughtException', 'unhandledRejection'])
    process.on(event, (error: unknown) => onFault(String((error as Error | undefined)?.stack ?? error)));
  const bundle = readBundle(system);
  let phone: Phone;
  const start = (kept: Phone['kept']) => {
    phone = createPhone({ system, port: network.port, kept, onFault });
    phone.run(bundle);
  };

  const isNamed = (view: View, what: Name) => {
    const { testID, accessibilityLabel, 'aria-label': label } = view.props;
    const fits = (text: unknown) => (what instanceof RegExp ? what.test(String(text ?? '')) : text === what);
    return [testID, accessibilityLabel, label].some(fits) || (isText(view) && fits(getText(view)));
  };
  /** Or something around it has that name. */
  const isWithin = (view: View | undefined, what: Name): boolean =>
    view !== undefined && (isNamed(view, what) || isWithin(phone.getFrame(view).parent, what));
  /** What only belongs to the picture: "£" beside an amount is a field, too. */
  const isHidden = (view?: View): boolean =>
    view !== undefined &&
    (view.props.accessibilityElementsHidden === true ||
      view.props.importantForAccessibility === 'no-hide-descendants' ||
      isHidden(phone.getFrame(view).parent));
  const findTop = (fits: (view: View) => boolean): View | undefined => {
    const found = phone.getViews().filter((view) => fits(view) && phone.getFrame(view).width > 0);
    return found.findLast(phone.isInReach) ?? found.findLast(phone.isSeen) ?? found.at(-1);
  };
  const find = (what: Name, within?: Name) => findTop((view) => isNamed(view, what) && (!within || isWithin(view, within)));
  const waitUntil = async <Value>(look: () => Value | undefined | false | Promise<Value>, describe: () => string): Promise<Value> => {
    // Ten seconds in which nothing is on its way any more. A busy machine takes its time.
    const startedAt = Date.now();
    for (let tries = 0; tries < 200 && Date.now() - startedAt < PATIENCE; network.pending.length === 0 && tries++) {
      await sleep(50);
      if (faults.length > 0) throw new Error(faults.join('\n'));
      const value = await look();
      if (value) return value;
    }
    throw new Error(describe());
  };
  const waitFor = (what: Name, within?: Name) =>
    waitUntil(
      () => find(what, within),
      () => `There is no ${what}. What is there:\n${describeScreen()}`,
    );
  const describeScreen = () =>
    phone
      .getViews()
      .filter((view) => isText(view) && phone.isSeen(view))
      .map(getText)
      .join(' | ');

  /** As a finger would: by moving what holds it. */
  const scrollTo = async (view: View) => {
    for (let { parent } = phone.getFrame(view); parent; { parent } = phone.getFrame(parent)) {
      if (!isScrollView(parent) || parent.props.scrollEnabled === false) continue;
      const [own, around] = [phone.getFrame(view), phone.getFrame(parent)];
      const at = phone.drawn.scrolls.get(parent.tag) ?? { x: 0, y: 0 };
      const isAcross = parent.name.includes('Horizontal') || parent.props.horizontal === true;
      const [from, to, start, end] = isAcross
        ? [own.pageX, own.pageX + own.width, around.pageX, around.pageX + around.width]
        : [own.pageY, own.pageY + own.height, around.pageY, around.pageY + around.height - 120];
      const by = to > end ? to - end : from < start ? from - start : 0;
      if (by === 0) continue;
      phone.scrollTo(parent, isAcross ? { x: at.x + by, y: 0 } : { x: 0, y: at.y + by });
      await sleep(300);
    }
  };
  const waitUntilClear = () =>
    waitUntil(
      () => findCovered(phone).length === 0,
      () => `Under the keyboard or the phone's own bar: ${findCovered(phone).join(', ')}`,
    );
  const look = createEye();
  const press: Hand['press'] = async (what, within) => {
    await waitFor(what, within);
    await sleep(900);
    await waitUntilClear();
    let view: View | undefined;
    await waitUntil(
      async () => {
        view = find(what, within);
        if (!view) return false;
        await scrollTo(view);
        const { pageY, height } = phone.getFrame(view);
        if (pageY + height / 2 > SCREEN.height - phone.getKeyboard()) {
          phone.hideKeyboard();
          await sleep(900);
        }
        // A message that lies above it goes by itself.
        return phone.isInReach(view);
      },
      () => `${view ? `${phone.describeTouched(view)} lies above` : 'There is no'} ${what}. What is there:\n${describeScreen()}`,
    );
    const { pageX, pageY, width, height } = phone.getFrame(view!);
    await sleep(look({ x: pageX + width / 2, y: pageY + height / 2 }));
    await phone.press(find(what, within) ?? view!);
  };

  /** Amounts have keys of the app's own. */
  const typeWithDrawnKeys = async (field: View, text: string) => {
    await sleep(900);
    const typed = String(field.props.text ?? '').replace(/[^\d.]/g, '');
    const keys = [...[...typed].map(() => 'delete'), ...text].map((key) => `numpad-button-${key === '.' ? 'custom' : key}`);
    for (const key of keys) {
      await phone.press(await waitFor(key));
      await sleep(50);
    }
  };
  const hand: Hand = {
    press,
    async type(field, text) {
      const view = await waitUntil(
        () => findTop((found) => isField(found) && isWithin(found, field) && !isHidden(found)),
        () => `There is no field ${field}`,
      );
      await scrollTo(view);
      if (view.props.editable === false) return typeWithDrawnKeys(view, text);
      phone.focus(view);
      // What makes room for the keyboard takes a moment.
      await sleep(500);
      await waitUntilClear();
      phone.type(view, text);
      await sleep(50);
    },
    see: async (what) => void (await waitFor(what)),
    seeNoMore: async (what) =>
      void (await waitUntil(
        () => !find(what),
        () => `${what} is still there`,
      )),
    async read(what) {
      const view = await waitFor(what);
      return isField(view) ? String(view.props.text ?? '') : getText(view);
    },
    async goBack() {
      if (system === 'ios') return press(/^(?:Back|Close)$/);
      await sleep(900);
      phone.emit('hardwareBackPress', undefined);
    },
    async logIn(email = 'ada@example.com') {
      await press('Log in');
      await hand.type('E-mail', email);
      await hand.type('Password', 'Practice-1');
      await press('Log in');
      await hand.see('screen-home');
    },
    confirmIdentity: async () => {},
    photographDocument: () => press('Choose a photo'),
    async startAnew() {
      // Nobody ends it in the middle of what they have just asked for.
      await waitUntil(
        () => network.pending.length === 0,
        () => `Still under way: ${network.pending.join(', ')}`,
      );
      await sleep(1000);
      phone.end();
      start({ disk: new Map(phone.kept.disk), keychain: new Map(phone.kept.keychain) });
    },
    async takePicture(picture) {
      // What has just opened is still on its way.
      await sleep(500);
      takePicture(phone, `${name}-${system}-${picture}`);
    },
    network,
  };
  try {
    start({ disk: new Map([[consentAnswer.uri, Buffer.from(consentAnswer.text)]]), keychain: new Map() });
    await journey(hand);
    if (faults.length > 0) throw new Error(faults.join('\n'));
  } catch (error) {
    await hand.takePicture('failed').catch(() => {});
    throw error;
  } finally {
    phone!.end();
    network.close();
    service.process.removeAllListeners('exit');
    service.process.kill();
  }
}

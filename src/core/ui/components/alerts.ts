import { translate } from '@/core/l10n/translate';
import { type LayerSubject, type LayerZIndex, addLayer } from '@/core/layout/layers';
import { createArch } from '@/core/util/arch';
import { getIsPressTooLate } from '@/core/util/unansweredPresses';
import { dismissKeyboard, isKeyboardVisible, listenToKeyboard } from '@/platform/keyboard';
import { AlertLayerContent } from './AlertLayerContent';

export type AlertButtonConfig = {
  /** A button without a text isn't drawn, and keeps its number. */
  text?: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => unknown;
  /** Unless false, the alert closes after the press. */
  closeAlertOnPress?: boolean;
  isDisabled?: boolean;
};

export type AlertProps = {
  title?: string;
  message?: string;
  /** A hook, for a message whose figures move. */
  useMessage?: () => string | undefined;
  /** In the order in which they are shown. "OK" when absent; an empty list shows none. */
  buttons?: readonly AlertButtonConfig[];
  forceVerticalButtons?: boolean;
  /** "max" for an error that must cover everything, the passcode lock too. */
  zIndex?: LayerZIndex;
  /** What opens later lies beneath it: for what comes by itself and must be read before anything else is done. */
  staysOnTop?: boolean;
  /** The back button, or Escape, presses the button that cancels or the only one there is. True: it also closes any other alert; false: none. */
  androidCloseOnBackPress?: boolean;
  /** The alert closes with it, as if the customer had pressed nothing. */
  about?: LayerSubject;
  /** Once, however the alert goes. */
  onWillClose?: () => void;
};

const arch = createArch<{ alertDidShow: void; alertDidClose: void }>();

/** Tell of every alert on display, once when it comes and once when it goes. */
export const registerOnAlertDidShowListener = (listener: () => void) => arch.on('alertDidShow', listener);
export const registerOnAlertDidCloseListener = (listener: () => void) => arch.on('alertDidClose', listener);

const closers = new Map<() => void, AlertProps>();

function showAlertLayer(alert: AlertProps): void {
  let isShown = false;
  const close = addLayer({
    component: AlertLayerContent,
    props: alert,
    zIndex: alert.zIndex,
    about: alert.about,
    staysOnTop: alert.staysOnTop,
    onAdded() {
      isShown = true;
      arch.emit('alertDidShow');
    },
    onRemoved() {
      closers.delete(close);
      alert.onWillClose?.();
      if (isShown) arch.emit('alertDidClose');
    },
  });
  closers.set(close, alert);
}

let queue: AlertProps[] = [];
let stopWaiting = () => {};

/** A keyboard that doesn't say that it has gone must not hold back an error. */
const LONGEST_WAIT = 1000;

function addToAlertQueue(alert: AlertProps): void {
  queue.push(alert);
  if (queue.length > 1) return;
  const release = () => takeAlertQueue().forEach(showAlertLayer);
  const removeListener = listenToKeyboard('keyboardDidHide', release);
  const timer = setTimeout(release, LONGEST_WAIT);
  stopWaiting = () => {
    removeListener();
    clearTimeout(timer);
  };
}

function takeAlertQueue(): AlertProps[] {
  const alerts = queue;
  queue = [];
  stopWaiting();
  return alerts;
}

let caught: AlertProps[] | undefined;

/** What `show` would say, for whoever says it in another place. */
export function catchAlert(show: () => void): AlertProps | undefined {
  const alerts: AlertProps[] = [];
  caught = alerts;
  try {
    show();
  } finally {
    caught = undefined;
  }
  for (const { onWillClose } of alerts) onWillClose?.();
  return alerts[0];
}

/** Shows a message with its buttons, after the keyboard has gone. */
export function showAlert(alert: string | AlertProps): void {
  const props = typeof alert === 'string' ? { title: alert } : alert;
  if (caught) return void caught.push(props);
  if (getIsPressTooLate()) return props.onWillClose?.();
  if (!isKeyboardVisible()) return showAlertLayer(props);
  addToAlertQueue(props);
  dismissKeyboard();
}

/** Names what has failed, where that comes late: its customer may be doing something else by then. */
export function showNamedAlert(title: string, show: () => void): void {
  const alert = catchAlert(show);
  if (alert) showAlert({ title, message: alert.title });
}

/** Also those that wait for the keyboard. `leavesUnread`: but for what must be read first. */
export function closeAllAlerts({ leavesUnread = false } = {}): void {
  const isLeft = ({ staysOnTop }: AlertProps) => leavesUnread && staysOnTop;
  for (const [close, alert] of [...closers]) if (!isLeft(alert)) close();
  for (const alert of takeAlertQueue()) {
    if (isLeft(alert)) showAlertLayer(alert);
    else alert.onWillClose?.();
  }
}

export const showNoConnectionAlert = (): void => showAlert({ title: translate('ApplicationManager.noConnectionTitle'), zIndex: 'max' });

export const showSomethingWentWrongAlert = (options?: AlertProps): void =>
  showAlert({ title: translate('social.error.unknown'), zIndex: 'max', ...options });

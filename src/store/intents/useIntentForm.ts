import { useEffect, useRef, useState } from 'react';
import { translate } from '@/core/l10n/translate';
import { useBusy, useIsMounted, useValueDidUpdate } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { type Intent, useIntents } from './intentRecords';

/** Most answers have come by then. */
const USUAL = 3 * Time.SECOND;

/** For forms: what is open or was told of that kind, in whichever tab it was pressed. */
export function createIntentHooks(kind: string) {
  const select = (subject: string | number = '') => {
    const { customerId, accountId } = getSessionStamp();
    return (intent: Intent) =>
      intent.kind === kind && intent.subject === String(subject) && intent.customerId === customerId && intent.accountId === accountId;
  };
  const useOpen = (subject?: string | number): Intent | undefined =>
    useIntents((intents) => intents.filter(select(subject)).find(({ state }) => state === 'sent'));

  const hooks = {
    /** For the button of a page that was left and opened again. */
    useIsUnderWay: (subject?: string | number): boolean => useOpen(subject) !== undefined,
    /** For a form that may hold the same again, such as in another tab: `clear` is called where a message tells that it went through. */
    useClearing(clear: () => void, subject?: string | number): void {
      const toldId = useIntents(
        (intents) => intents.filter(select(subject)).findLast(({ unread, state }) => unread && state !== 'not-done')?.id,
      );
      useValueDidUpdate(toldId, (id) => void (id && clear()));
    },
    /** For the line above that button, once it has been busy for longer than usual. */
    useWaitingText(subject?: string | number): string | undefined {
      const intent = useOpen(subject);
      const [lateId, setLateId] = useState<string>();
      const { id, at = 0 } = intent ?? {};
      useEffect(() => {
        if (!id) return undefined;
        const timer = setTimeout(() => setLateId(id), Math.min(USUAL, at + USUAL - ServerTime.now()));
        return () => clearTimeout(timer);
      }, [id, at]);
      return intent && id === lateId ? translate('payments.sent.waiting', { what: intent.what }) : undefined;
    },
  };
  return {
    ...hooks,
    /** All that the button of a form needs that sends it. */
    useForm({ submit, describe, clear, subject }: Form) {
      const isHere = useIsMounted();
      const [isSubmitting, send] = useBusy(() => submit(isHere));
      const isUnderWay = hooks.useIsUnderWay(subject);
      const waitingText = hooks.useWaitingText(subject);
      hooks.useClearing(clear, subject);
      const isSending = isSubmitting || isUnderWay;
      const before = useRef<FormState>(undefined);
      useEffect(() => {
        if (!isSending) before.current = describe();
      });
      const getBottomActions = (button: { text: string; testID: string }) => {
        const { problem, hint, isReady } = (isSending && before.current) || describe();
        return {
          description: waitingText ?? problem ?? hint,
          descriptionColor: problem && !waitingText ? ('warning' as const) : undefined,
          primaryButton: { ...button, faded: !isReady, loading: isSending, onPress: send },
        };
      };
      return { isSending, getBottomActions };
    },
  };
}

/** How a form stands: what is wrong with it, else what it comes to. */
type FormState = { problem?: string; hint?: string; isReady: boolean };
type Form = {
  /** One at a time. `isHere`: the form is still on display. */
  submit: (isHere: () => boolean) => Promise<unknown>;
  /** While it is sent that stays as it was: a payment lowers the balance that it needs long before it is answered. */
  describe: () => FormState;
  /** A message below which it stands has told that the same went through, perhaps from another tab. */
  clear: () => void;
  subject?: string | number;
};

import { z } from 'zod';
import { LocalStorageClient } from '@/core/storage/localStorageClient';
import { type SessionStamp, getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { createAppStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';

/** What became of an older one has long been seen. */
const WORTH_TELLING = Time.DAY;

/**
 * For money that is sent once, and one sum after the other. What was sent is kept on the device until its sender knows what became of it,
 * since the app may end before the answer comes.
 */
export function createSentWrites<Sent>(name: string, schema: z.ZodType<Sent>, sender: keyof SessionStamp) {
  type SentById = Record<string, { sentAt: number; sent: Sent }>;
  const SentByIdSchema = z.record(z.string(), z.object({ sentAt: z.number(), sent: schema })) as unknown as z.ZodType<SentById>;
  const storage = new LocalStorageClient<Record<string, SentById>>({
    [name]: { location: 'document-dir', schema: SentByIdSchema, defaultValue: {} },
  });
  const read = () => storage.get(name) ?? {};
  const useStore = createAppStore('Money that was sent goes on, whoever is logged in', () => ({ isUnderWay: false }));

  return {
    remember: (session: SessionStamp, sent: Sent): Promise<void> =>
      storage.set(name, { ...read(), [session[sender] ?? '']: { sentAt: Date.now(), sent } }).catch(() => {}),
    /** Of the current sender. */
    getEarlier(): Sent | undefined {
      const earlier = read()[getSessionStamp()[sender] ?? ''];
      return earlier && Date.now() - earlier.sentAt < WORTH_TELLING ? earlier.sent : undefined;
    },
    /** Another one meanwhile isn't made, and gives nothing. What `work` calls `tellLater` for is still there after the next log-in. */
    async makeAlone<Outcome>(work: (session: SessionStamp, tellLater: () => void) => Promise<Outcome>): Promise<Outcome | undefined> {
      if (useStore.getState().isUnderWay) return undefined;
      const session = getSessionStamp();
      useStore.setState({ isUnderWay: true });
      let isToldLater = false;
      try {
        return await work(session, () => (isToldLater = true));
      } finally {
        useStore.setState({ isUnderWay: false });
        const { [session[sender] ?? '']: own, ...others } = read();
        // Who has logged out is told when they are back.
        if (own && !isToldLater && isCurrentCustomer(session)) void storage.set(name, others);
      }
    },
    /** From the press until it is known what became of it. */
    getIsUnderWay: (): boolean => useStore.getState().isUnderWay,
    useIsUnderWay: (): boolean => useStore(({ isUnderWay }) => isUnderWay),
  };
}

import { startTiming } from '@/core/util/elapsed';
import { Time, delay } from '@/core/util/time';
import { Cards } from '@/platform/phoneWalletCards';

/** The wallet doesn't know a card yet that has just been added. */
const NOT_KNOWN_YET = '15004';
const LONGEST_TRY = 5 * Time.SECOND;
const PAUSE = Time.SECOND / 2;

/** Asks the phone's wallet to pay with this card from now on. Says nothing when it doesn't want to. */
export async function promptToSetCardAsDefault({ lastFour }: { lastFour: string }): Promise<void> {
  const getElapsed = startTiming();
  for (;;) {
    const result = await Cards.setGoogleWalletCardAsDefault(lastFour);
    if (result.ok) return Cards.setGoogleWalletAsDefaultPaymentApp();
    if (!result.error.error.includes(NOT_KNOWN_YET) || getElapsed() >= LONGEST_TRY) return;
    await delay(PAUSE);
  }
}

import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { ask, registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { useGetComplexInstrumentSubclasses } from '@/features/account-setup/complexInstrumentSubclasses';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getCustomerState } from '@/store/customer/customer';
import { useGetNonAppropriatenessTestAwarenessStatus, useLogNonAppropriatenessTestAwarenessShown } from './nonAppropriatenessTestEndpoints';

/** Ask it: it answers true when the customer goes on. */
export const nonAppropriatenessTestAwarenessFlyout = registerFlyout<{}, boolean>({
  id: 'nonAppropriatenessTestAwarenessFlyout',
  header: {},
  layout: { type: 'modal' },
  content: lazy(() =>
    import('./risk-warnings/NonAppropriatenessTestAwarenessFlyoutContent').then(
      (module) => module.NonAppropriatenessTestAwarenessFlyoutContent,
    ),
  ),
  getLabel: (translate) => translate('non-complex-awareness.title'),
  onDidOpen() {
    AmplitudeLogger.logEvent('non-complex-awareness-shown');
    void useLogNonAppropriatenessTestAwarenessShown.execute({});
  },
});

/** A caller's own sign that it is busy. */
type Loader = { start: () => void; stop: () => void };
const LOADER_DELAY = 500;

/**
 * Whether orders for these may go on: German customers are told that nobody checks whether a simple instrument suits them. Who has left
 * isn't asked.
 */
export async function checkNonAppropriatenessTestAwareness(
  tickers: readonly string[],
  loader?: Loader,
  isWanted = () => true,
): Promise<boolean> {
  const { currentAccount, dealer } = getCustomerState();
  if (currentAccount?.type !== 'LIVE' || currentAccount.tradingType !== 'EQUITY' || dealer !== 'ZELVDE') return true;
  const timer = setTimeout(() => loader?.start(), LOADER_DELAY);
  const stopLoader = () => {
    clearTimeout(timer);
    loader?.stop();
  };
  try {
    if (!(await isDue()) || !(await hasSimpleOne(tickers))) return true;
    stopLoader();
    return isWanted() && (await ask(nonAppropriatenessTestAwarenessFlyout)) === true;
  } finally {
    stopLoader();
  }
}

async function isDue(): Promise<boolean> {
  if (useGetNonAppropriatenessTestAwarenessStatus.getData({})?.shouldShow === false) return false;
  const status = await useGetNonAppropriatenessTestAwarenessStatus.execute({}, { staleAfterMs: 0 });
  return status.ok && status.data.shouldShow;
}

async function hasSimpleOne(tickers: readonly string[]): Promise<boolean> {
  const complex = await useGetComplexInstrumentSubclasses.execute({});
  const subclasses = complex.ok ? complex.data : [];
  return tickers.some((ticker) => {
    const instrument = getInstrument(ticker);
    return instrument?.category === 'EQUITY' && !instrument.subclasses?.some((subclass) => subclasses.includes(subclass));
  });
}

import { Keyboard } from 'react-native';
import { translate } from '@/core/l10n/translate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { showToast } from '@/core/ui/components/showToast';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import type { EtfHolding } from './etfFundamentals';
import { isExternalHolding } from './etfHoldings';
import { getInstrument } from './instrumentsStore';

type Options = { sourceUI: string; onInstrumentPress?: (ticker: string) => void; shakeable: ShakeableHandle | null };

/** What isn't in the catalogue can't be opened, and says so. */
export function openEtfHolding(holding: EtfHolding, { sourceUI, onInstrumentPress, shakeable }: Options): void {
  const { ticker } = holding;
  if (isExternalHolding(holding) || !getInstrument(ticker)) {
    shakeable?.shake();
    showToast(translate('etf-fundamentals.asset-allocation.unavailable-holding'));
    return;
  }
  Keyboard.dismiss();
  if (onInstrumentPress) onInstrumentPress(ticker);
  else void instrumentScreen.open({ ticker, sourceUI, mode: 'trading', shouldShowEnjoyingTheApp: true });
}

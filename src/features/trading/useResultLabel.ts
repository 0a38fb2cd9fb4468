import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFiguresAreOldSince } from '@/store/account/accountTradingData';

/** "Result now", unless it may have changed unseen since. */
export function useResultLabel(): string {
  const translate = useTranslate();
  const asOf = useAsOf(useFiguresAreOldSince());
  return asOf ? `${translate('UIControls.resultNoColon')} • ${asOf}` : translate('cfd-trade.result-now');
}

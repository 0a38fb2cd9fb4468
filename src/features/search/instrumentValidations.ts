import { dispatch } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getInstrumentIsTradable } from '@/features/instruments/instrumentFacts';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getMayInstrumentBeBought } from '@/features/instruments/viewOnly';

/** Refuses a pick by giving what tells the customer why. */
export type ValidateInstrument = (ticker: string) => (() => void) | undefined;

export const SearchCommonValidateInstrumentFn = {
  /** Refuses what can't be bought in the current account. */
  isInstrumentViewOnly: (ticker: string) =>
    getMayInstrumentBeBought(getInstrument(ticker))
      ? undefined
      : () => dispatch(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout(ticker)),
  /** Refuses what isn't traded at all, with the text of the key. */
  isInstrumentTradable:
    (messageKey: string): ValidateInstrument =>
    (ticker) =>
      getInstrumentIsTradable(getInstrument(ticker)) ? undefined : () => showAlert(translate(messageKey) ?? ''),
} satisfies Record<string, ValidateInstrument | ((messageKey: string) => ValidateInstrument)>;

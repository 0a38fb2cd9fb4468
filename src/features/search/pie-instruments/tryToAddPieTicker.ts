import { call, put, select } from '@/core/centralStore/effects';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getInstrumentIsTradable, isInstrumentFractional } from '@/features/instruments/instrumentFacts';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getMaxInstrumentsPerPie } from '@/features/instruments/pieCreationLimits';
import { getMayInstrumentBeBought } from '@/features/instruments/viewOnly';
import { handleError } from '@/store/customer/handleError';
import { selectPieTickers, searchSlice } from '../searchSlice';

const { tryToAddPieTicker, addPieTicker } = searchSlice.actions.global;

export function* onTryToAddPieTicker({ payload }: ReturnType<typeof tryToAddPieTicker>) {
  const { ticker } = payload;
  // The hosted search may know it before the catalogue does.
  const found = yield* call(fetchInstrumentsByTickers, [ticker]);
  if (!found.ok) return handleError(found.error);
  // Others may have been added meanwhile.
  const { length } = yield* select(selectPieTickers);
  const most = getMaxInstrumentsPerPie();
  if (length >= most) {
    return showAlert({ title: translate('AutoInvest.create.selectedInstruments.limitReached', { count: String(most) }) });
  }
  const instrument = getInstrument(ticker);
  if (!instrument) return;
  if (!isInstrumentFractional(instrument)) {
    return showAlert({ title: translate('AutoInvest.create.selectedInstruments.nonFractionalInstrument') });
  }
  if (!getInstrumentIsTradable(instrument) || !getMayInstrumentBeBought(instrument)) {
    return showAlert({ title: translate('AutoInvest.create.selectedInstruments.nonTradableInstrument') });
  }
  yield* put(addPieTicker(payload));
}

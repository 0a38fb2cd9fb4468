import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import { noteSocialPieCopy } from '../copy-social/startCopyingSocialPie';
import { CreatePieStateManagerActions, getCreatePieFlowNumber } from '../createPieState';
import { getCreatePieValue } from './createPieStore';

type NewPie = {
  name: string;
  /** Where it was put together, and what can't be changed in it. */
  making?: { flow: number; terms: string };
  /** The community's pie that it is a copy of. */
  original?: { id: string; lastUpdated?: number };
};

/** Whatever makes a pie goes through here. None has money in it at first. */
export const newPies = createIntent({
  name: 'new-pie',
  describe: ({ name }: NewPie) => translate('create-pie.sent', { pieName: name }),
  async findTraces({ name }) {
    const pies = await fetchAllPies(true);
    if (!pies.ok) return undefined;
    return pies.data
      .filter(({ settings }) => settings.name === name)
      .map((pie): Trace<{ id: PieId }> => ({ id: String(pie.id), says: 'done', found: pie }));
  },
  onDone({ name, making, original }, { id }) {
    if (original) noteSocialPieCopy(original.id, id, original.lastUpdated);
    // Who has left it and puts it together once more goes on with this one.
    const isStillMade = making && (making.flow === getCreatePieFlowNumber() || name === getCreatePieValue('name')?.trim());
    if (isStillMade) CreatePieStateManagerActions.setCreatedPie(id, making.terms);
  },
});

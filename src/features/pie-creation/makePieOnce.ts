import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import type { Pie, PieId } from '@/core/schemas/pies';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchAllPies } from '@/features/pies/fetchPies';

type Making = {
  /** Of the new pie. */
  name: string;
  send: () => Promise<Result<Pie, EndpointError>>;
  /** The pies from before a request that was never answered. */
  idsBeforeUnanswered: readonly PieId[] | undefined;
  setIdsBeforeUnanswered: (ids: readonly PieId[] | undefined) => void;
};

/** "error" has been told; after "abort" there is nobody to go on for. */
export type MadePie = PieId | 'error' | 'abort';

const tell = (error: { handle: () => void }): MadePie => {
  error.handle();
  return 'error';
};

/** Makes one pie, however often it is asked to. Where no answer came, the list of pies says whether it is there, before another is made. */
export async function makePieOnce({ name, send, idsBeforeUnanswered, setIdsBeforeUnanswered }: Making): Promise<MadePie> {
  const findNew = (pies: readonly Pie[], knownIds: readonly PieId[]) =>
    pies.find(({ id, settings }) => !knownIds.includes(id) && settings.name === name.trim())?.id;
  const session = getSessionStamp();

  const before = await fetchAllPies(idsBeforeUnanswered !== undefined);
  if (!isCurrentSession(session)) return 'abort';
  if (!before.ok) return tell(before.error);
  const late = idsBeforeUnanswered && findNew(before.data, idsBeforeUnanswered);
  if (late !== undefined) return late;

  const knownIds = before.data.map(({ id }) => id);
  const result = await send();
  if (!isCurrentSession(session)) return 'abort';
  if (result.ok) return result.data.id;
  if (!isOutcomeUnknown(result.error)) {
    setIdsBeforeUnanswered(undefined);
    return tell(result.error);
  }
  setIdsBeforeUnanswered(knownIds);
  const after = await fetchAllPies(true);
  if (!isCurrentSession(session)) return 'abort';
  return (after.ok ? findNew(after.data, knownIds) : undefined) ?? tell(result.error);
}

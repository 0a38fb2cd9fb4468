import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import type { Pie, PieId } from '@/core/schemas/pies';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { getAllPies } from '@/features/pies/pieStore';

/** A request to make a pie that was never answered: what it is called, and who was there before. */
export type UnansweredPie = { name: string; knownIds: readonly PieId[] };

type Making = {
  /** Of the new pie. */
  name: string;
  send: () => Promise<Result<Pie, EndpointError>>;
  unanswered: UnansweredPie | undefined;
  setUnanswered: (unanswered: UnansweredPie | undefined) => void;
};

/** "error" has been told; after "abort" there is nobody to go on for. */
export type MadePie = PieId | 'error' | 'abort';

const tell = (error: { handle: () => void }): MadePie => {
  error.handle();
  return 'error';
};

const find = (pies: readonly Pie[], { name, knownIds }: UnansweredPie) =>
  pies.find(({ id, settings }) => !knownIds.includes(id) && settings.name === name)?.id;

/**
 * Makes one pie, however often it is asked to. Where no answer came, the list of pies says whether it is there, before another is
 * made: then it is as it was first asked for.
 */
export async function makePieOnce({ name, send, unanswered, setUnanswered }: Making): Promise<MadePie> {
  const session = getSessionStamp();
  const before = await fetchAllPies(unanswered !== undefined);
  if (!isCurrentSession(session)) return 'abort';
  if (!before.ok) return tell(before.error);
  const late = unanswered && find(before.data, unanswered);
  if (late !== undefined) return late;

  // The store also knows those that were made since that answer.
  const asked = { name: name.trim(), knownIds: [...before.data, ...getAllPies()].map(({ id }) => id) };
  const result = await send();
  if (!isCurrentSession(session)) return 'abort';
  if (result.ok) return result.data.id;
  if (!isOutcomeUnknown(result.error)) {
    setUnanswered(undefined);
    return tell(result.error);
  }
  setUnanswered(asked);
  const after = await fetchAllPies(true);
  if (!isCurrentSession(session)) return 'abort';
  return (after.ok ? find(after.data, asked) : undefined) ?? tell(result.error);
}

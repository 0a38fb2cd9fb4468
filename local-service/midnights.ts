import { Time } from '@/core/util/time';
import type { Service } from './service';

export const getMidnight = (at: number): number => Math.floor(at / Time.DAY) * Time.DAY;

/** What each day brings by itself, also those that a sleeping machine has missed. */
export function onMidnight({ now }: Pick<Service, 'now'>, work: (midnight: number) => void): void {
  let last = getMidnight(now());
  setInterval(() => {
    while (last + Time.DAY <= now()) work((last += Time.DAY));
  }, Time.SECOND).unref?.();
}

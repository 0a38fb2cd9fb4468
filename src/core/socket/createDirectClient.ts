import { type EventSchemas, createEventClient } from './createEventClient';

/**
 * Events that the service sends to the customer's connection unasked. Declare a client while its module loads:
 * `createDirectClient({ events: { incoming: { 'price-alert': { schema } } } })`.
 */
export function createDirectClient<Events extends EventSchemas>({ events }: { events: { incoming: Events } }) {
  return { ...createEventClient(events.incoming), events };
}

import { randomUUID } from 'node:crypto';
import type { z } from 'zod';
import { getNotifications } from '@/core/api/notificationCalls';
import type { BackendNotificationSchema } from '@/core/schemas/notifications';
import type { Customer } from '../customers';
import type { Service } from '../service';

type Message = z.input<typeof BackendNotificationSchema>;
const messages = new WeakMap<Customer, Message[]>();

/** Writes a customer what became of something, by the key of the text and what is put in there. */
export function sendMessage(service: Service, customer: Customer, key: string, keyContext: Message['keyContext']): void {
  const message: Message = { id: randomUUID(), timestamp: new Date(service.now()).toISOString(), key, keyContext };
  messages.set(customer, [message, ...(messages.get(customer) ?? [])]);
}

export const answerMessages = (service: Service): void => service.answer(getNotifications, ({ customer }) => messages.get(customer) ?? []);

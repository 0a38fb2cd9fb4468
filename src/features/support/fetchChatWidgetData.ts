import { notBuilt } from '@/core/util/notBuilt';

/** Whether the chat has something new for the customer. */
export const fetchChatWidgetData = (): Promise<void> => notBuilt('the support chat', Promise.resolve());
